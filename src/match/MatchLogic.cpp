#include "match/MatchLogic.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/util/Utilities.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/boosters/BoosterShop.h"
#include "match/hud/Banners.h"
#include "match/hud/CountDown.h"
#include "match/hud/PauseMenu.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "match/quests/QuestManager.h"
#include "match/quests/TrainingRound.h"
#include "match/quests/UiObjectivePanel.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PaidAhead.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "presentation/cutscene/CutscenePostMatch.h"
#include "presentation/lights/LightMapUtilities.h"
#include "presentation/sound/AudioToolkitAnimationEvents.h"
#include "presentation/sound/CrowdAudioController.h"
#include "presentation/stadium/CrowdManager.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/messages/UiTransitionPanel.h"
#include "ui/panels/GuiManager.h"

REGISTER(MatchLogic)

namespace
{
	constexpr const char* cPlayerWorld = "playerworld";
	constexpr const char* cBundleEnding = ".vantor3d";

	/// What is heard of the player's figure.
	Ref<AudioToolkitAnimationEvents> AnimationAudio()
	{
		const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
		return player ? player->Get<AudioToolkitAnimationEvents>() : Ref<AudioToolkitAnimationEvents>();
	}

	struct Matches
	{
		Event<> mOnStageAboutToLoad, mOnFirstScenarioInit, mOnShotTakenBack, mOnShowOutOfKicks, mOnShowRoundFailUI;
		Event<bool> mOnClimaxActivated;
	};
}

Event<>&	MatchLogic::OnStageAboutToLoad()						{ return State<Matches>().mOnStageAboutToLoad; }
Event<>&	MatchLogic::StageLoaded()								{ return Occasion::Now().mOnStageLoaded; }
Event<>&	MatchLogic::OnFirstScenarioInit()						{ return State<Matches>().mOnFirstScenarioInit; }
Event<>&	MatchLogic::OnMatchEnded()								{ return Occasion::Now().mOnEnded; }
Event<>&	MatchLogic::OnDeinit()									{ return Occasion::Now().mOnLeft; }
Event<>&	MatchLogic::OnShotTakenBack()							{ return State<Matches>().mOnShotTakenBack; }
Event<>&	MatchLogic::OnShowOutOfKicks()							{ return State<Matches>().mOnShowOutOfKicks; }
Event<>&	MatchLogic::OnShowRoundFailUI()							{ return State<Matches>().mOnShowRoundFailUI; }
Event<bool>& MatchLogic::OnClimaxActivated()						{ return State<Matches>().mOnClimaxActivated; }

void MatchLogic::AddStageLoadedEvent(const Callback<>& inCall)
{
	if (pIsMatchOngoing())
		inCall();
	else if (inCall)
		StageLoaded().Add(inCall);
}

void MatchLogic::Created()
{
	BaseBehaviour::Created();
	cachenextSequenceDelay = nextSequenceDelay;
	ScenarioLogic::OnGoal().Add(*this, &MatchLogic::HandleOnGoal);
	ScenarioLogic::OnMiss().Add(*this, &MatchLogic::HandleOnMiss);
	ScenarioLogic::OnKick().Add(*this, &MatchLogic::HandleOnKick);
	if (scenarioLogic)
	{
		scenarioLogic->OnScenarioComplete.Add(*this, &MatchLogic::HandleOnScenarioComplete);
		scenarioLogic->IsCountingDown = [this] { return _Countdown && _Countdown->IsCountingDown(); };
		UiObjectivePanel::OnObjectiveUIClosed().Add(*scenarioLogic, &ScenarioLogic::StartPlayerApproach);
	}
	ScenarioLogic::OnScenarioStart().Add(*this, [](const std::string&, bool) {
		const MatchStateData& match = StageManager::matchStateData();
		CrowdManager::Instance().ScenarioInitialized(match.ScenariosPerMatch(), match.currentScenario() - match.misses(), match.goalStreak());
	});
	ScenarioLogic::OnAcceptingSwipes().Add(*this, [this](bool inAccepts) {
		if (inAccepts && mStartClimaxShot && !PowerupManager::PowerupIsActive(PowerupType::BonusShot))
			scenarioLogic->DoSetItemPowerups({"BonusShot"});		// it glows
	});
	ScenarioLogic::OnBallIn().Add(*this, [](Vec3 inPlace) { ShotFeedbackPanel::ShowScoreParticleAtPosition(inPlace); });
	CutsceneManager::OnMovieStart().Add(*this, &MatchLogic::OnCutsceneMovieStarted);
	if (mainCamera)
		mainCamera->pObject().pActive(false);
}

void MatchLogic::Started()
{
	if (!mMatchData && scenarioLogic)								// single free kicks have a dressed wall, too
		LoadOutfit(PickDefenderOutfit(), false);
}

// Set-up -------------------------------------------------------------------------------------------------------------

void MatchLogic::Initialize(AssetOf<MatchData> inMatch, const std::string& inCutSceneName, bool inDestroyStage)
{
	TDDebug::Log("Loading Match : " + (inMatch ? inMatch.pName() : ""));
	mMatchData = std::move(inMatch);
	mCutSceneName = inCutSceneName;
	if (!mMatchData.Get())
		return;
	nextSequenceDelay = cachenextSequenceDelay;						// the last match may have ended in a hurry
	if (shotFeedbackPanel)
		shotFeedbackPanel->Deinit();
	if (inDestroyStage)
		DestroyStage(mMatchData.Get());
	if (!Stands(*mMatchData.Get()) && mMatchData->type != MatchType::FREEKICK)			// its screen stands before the pitch
		Cover(true);
	StageManager::CurrentMatchType(mMatchData->type);
	StageManager::currentStage(mMatchData->stage);
	Listen(true);
	const bool isNextRound = mMatchData->type == MatchType::Career && StageManager::pCurrentRound() > 0 && mOpponents;
	LoadOutfit(isNextRound ? mOpponents->outfitData : PickDefenderOutfit(), true);
}

/// Else an empty sky would be seen.
void MatchLogic::Cover(bool inCover)
{
	if (std::exchange(mIsCovered, inCover) != inCover)
		UiTransitionScreen::Cover(inCover);
}

void MatchLogic::Listen(bool inListens)
{
	const Listening each{*this, inListens};
	each(QuestTimer::OnTimerStarted(), &MatchLogic::OnQuestTimerStarted);
	each(QuestTimer::OnTimerFinished(), &MatchLogic::OnQuesTimerFinished);
	each(QuestTimer::OnTimerUpdate(), &MatchLogic::OnQuestTimerUpdated);
	each(PauseMenu::OnRestarting(), &MatchLogic::HandleOnContinueRound);
	each(PauseMenu::OnGivingUp(), &MatchLogic::HandleOnGivingUp);
	each(ScenarioLogic::OnScenarioStart(), &MatchLogic::HandleOnScenarioStart);
}

/// Whether somebody in this shirt could be taken for the player.
static bool LooksLikePlayer(const Shirt& inShirt)
{
	const Ref<Shirt> mine = Mannequin::Instance().shirt();
	return mine && mine->LooksLike(inShirt);
}

/// Any of the kits that don't look like the player's own; without kits whatever the catalogue puts together.
OutfitData MatchLogic::PickDefenderOutfit() const
{
	std::vector<OutfitData> outfits;
	for (const Kit& kit : _DefenderOutfitdata)
		if (const OutfitData outfit(kit); outfit.shirt && !LooksLikePlayer(*outfit.shirt))
			outfits.push_back(outfit);
	return outfits.empty() ? GetRandomOutfitFromDefaultSet() : Random::AnyOf(outfits);
}

OutfitData MatchLogic::GetRandomOutfitFromDefaultSet()
{
	OutfitData outfit;
	outfit._Gender = AvatarManager::GetCurrentGender();
	if (ArticleCatalogue::pIsReady())
		for (const Ref<AbstractArticle>& article : CatalogueManager::GetRandomAvatarSet(outfit._Gender == Gender::_Male, SwazzleManager::DefendersExcludeItems()))
			if (article && article->slot() != ArticleType::Skin)	// each defender has a skin of his own
				outfit.Set(article->slot(), article);
	return outfit;
}

/// Before his first kick the player may put on what the wall wears.
void MatchLogic::KeepKitsApart()
{
	const auto wall = defenderOutfit ? defenderOutfit->Outfit() : nullptr;
	if (!wall || !wall->mReady || !wall->outfitData.shirt || !LooksLikePlayer(*wall->outfitData.shirt))
		return;
	LoadOutfit(PickDefenderOutfit(), false);
	scenarioLogic->DressDefenders();
}

/// One kit for all, and a few skins, hair styles and glasses, of which each defender draws his own. The stage may follow, when
/// every one of them has come or failed.
void MatchLogic::LoadOutfit(const OutfitData& inOutfit, bool inStageFollows)
{
	if (defenderOutfit)
		defenderOutfit->pObject().Destroy();
	defenderOutfit = SceneObject::Create("DefenderOutfit").Add<DefenderOutfit>();
	const std::shared_ptr<DefenderOutfitData>& outfit = defenderOutfit->Outfit();
	mOpponents = outfit;
	outfit->outfitData = inOutfit;
	outfit->hairs = _DefenderHairIds;
	outfit->_Gender = Gender::_Male;
	scenarioLogic->InitDefenderOutfit(outfit);

	const auto left = std::make_shared<int>(1);						// answers still to come, and this call
	const auto answered = [this, left, outfit, inStageFollows] {
		if (--*left > 0)
			return;
		outfit->mReady = true;
		if (inStageFollows && defenderOutfit && outfit == defenderOutfit->Outfit())
			LoadStage();
	};
	const auto loadGarment = [&](ArticleType inType, Ref<SkinnedRenderer> DefenderOutfitData::* outLook) {
		const Ref<AbstractArticle> article = inOutfit[inType];
		if (!article)
			return;
		++*left;
		ResourceManager::Load(article->maleAssetPath, {*this, [=](ResourceEvent inEvent, const std::string&, const Asset& inGarment) {
			if (inEvent == ResourceEvent::PROGRESS)
				return;
			(*outfit).*outLook = LookOf(inGarment);
			outfit->mGarments.push_back(inGarment);
			answered();
		}});
	};
	loadGarment(ArticleType::Shirt, &DefenderOutfitData::shirt);
	loadGarment(ArticleType::Shorts, &DefenderOutfitData::shorts);
	loadGarment(ArticleType::Socks, &DefenderOutfitData::socks);
	loadGarment(ArticleType::Shoes, &DefenderOutfitData::shoes);

	if (const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get())
		for (int i = 0; i < defenderVariationSize; ++i)
		{
			const auto prepare = [&]<class T>(const std::vector<Ref<T>>& inArticles, void (T::*inPrepare)(Callback<T&>), std::vector<Ref<T>> DefenderOutfitData::* outList) {
				if (inArticles.empty())
					return;
				++*left;
				const Ref<T> article = Random::AnyOf(inArticles);
				((*article).*inPrepare)({*this, [=](T& inReady) {
					((*outfit).*outList).push_back(inReady);
					answered();
				}});
			};
			prepare(catalogue->skins, &Skin::PrepareSkinInCache, &DefenderOutfitData::skins);
			prepare(catalogue->defenderHair, &Hair::PrepareHeadGearInCache, &DefenderOutfitData::headGears);
			prepare(catalogue->eyewears, &Eyewear::PrepareEyewearInCache, &DefenderOutfitData::eyeWears);
		}
	answered();
}

void MatchLogic::LoadStage()
{
	const MatchType type = StageManager::CurrentMatchType();
	if (const Ref<BoosterShop> boosters = BoosterShop::Instance())
	{
		boosters->FreePowerUps(mMatchData->powerupList, true);
		boosters->FetchBoosters();
	}
	StageManager::matchStateData(std::make_unique<MatchStateData>(StageManager::currentMatch(), type));
	if (const Ref<QuestManager> quests = QuestManager::Instance())
		type == MatchType::Career ? quests->UpdateCurrentQuestList() : quests->DropQuest();

	if (Stands(*mMatchData.Get()))
	{
		mLoadedStage->pActive(true);
		return OnStageReady();
	}
	if (mLoadedStage)
	{
		mLoadedStage->DestroyNow();
		mIsLoadingStage = false;
		ResourceManager::Unload(mLoadedStagePath);
	}
	mLoadedStagePath = mMatchData->stageModel;
	if (const size_t ending = mLoadedStagePath.find(cBundleEnding); ending != std::string::npos)
		mLoadedStagePath.erase(ending, std::string_view(cBundleEnding).size());
	if (std::exchange(mIsLoadingStage, true))
		return;														// the stage that comes now is no longer the wanted one, which follows
	ResourceManager::Load(cPlayerWorld, {*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset&) {
		if (inEvent == ResourceEvent::COMPLETE)
			ResourceManager::Load(mLoadedStagePath, CallbackTo<&MatchLogic::OnStageLoaded>(*this));
		else if (inEvent == ResourceEvent::ERROR)
			HandleStageFailed(inPath);
	}}, ResourceType::AssetBundle);
	OnStageAboutToLoad()();
}

void MatchLogic::OnStageLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inStage)
{
	if (inEvent == ResourceEvent::PROGRESS || !mIsLoadingStage)
		return;
	if (inPath != mLoadedStagePath)									// another match has begun meanwhile
		return ResourceManager::Load(mLoadedStagePath, CallbackTo<&MatchLogic::OnStageLoaded>(*this));
	mLoadedStage = inStage ? Utilities::AddChild({}, inStage) : nullptr;
	if (!mLoadedStage)
		return HandleStageFailed(inPath);
	mLoadedStage->pName(EnumName(mMatchData->stage));
	OnStageReady();
}

void MatchLogic::HandleStageFailed(const std::string& inPath)
{
	mIsLoadingStage = false;
	TDDebug::LogError("The stadium \"" + inPath + "\" can't be loaded");
	WayOut::TakeForMissingFile();
}

void MatchLogic::StartCrowd()
{
	if (!matchCrowdAudio || !mMatchData)
		return;
	matchCrowdAudio->IsTraining(IsTrainingRound(*mMatchData.Get(), StageManager::pCurrentRound()));
	matchCrowdAudio->Initialize(mMatchData->stage);
}

void MatchLogic::OnStageReady()
{
	const MatchType type = StageManager::CurrentMatchType();
	if (mLoadedStage)
		LightMapUtilities::RestoreAll(*mLoadedStage);
	scenarioComplete = false;
	State<MatchFlags>().mPhase = MatchPhase::Running;
	MulliganInProgress(false);
	StartCrowd();
	if (const Ref<AudioToolkitAnimationEvents> steps = AnimationAudio())
		steps->Init();
	StageManager::matchStateData().ResetVraskTime();
	QuestTimer::pStartTimer() = false;								// clocks wait for the first kick
	if (mainCamera)
		mainCamera->pObject().pActive(true);
	for (const Ref<Body>& body : Scenes::All<Body>())
		body->Sleep();
	if (type != MatchType::FREEKICK)
		StartCutscene();
	if (type != MatchType::Challenge)
		Occasion::Now().mIsOngoing = true;
	Cover(false);
	StageLoaded()();
	OnStageReadyEvent();
}

/// Three of the wall, each with a skin and hair of his own.
static std::vector<CutsceneCast::Outfit> OpponentsOf(const DefenderOutfitData& inWall)
{
	std::vector<CutsceneCast::Outfit> opponents;
	for (size_t i = 0; i < 3; ++i)
	{
		const auto& outfit = opponents.emplace_back(std::make_shared<OutfitData>(inWall.outfitData));
		outfit->_Gender = inWall._Gender;
		if (!inWall.skins.empty())
			outfit->Set(ArticleType::Skin, inWall.skins[i % inWall.skins.size()]);
		if (!inWall.headGears.empty())
			outfit->Set(ArticleType::Hair, inWall.headGears[i % inWall.headGears.size()]);
	}
	return opponents;
}

/// The mode goes on with `OnCutsceneFinished` when the film is over; with films switched off that is at once. Later rounds have none.
void MatchLogic::StartCutscene()
{
	const bool isCareer = StageManager::CurrentMatchType() == MatchType::Career;
	if (mCutSceneName.empty())
	{
		InitialiseFirstScenario();
		if (isCareer)												// after a film its mode does so
			ShowCountDown(true, false);
	}
	else if (!CutsceneManager::pEnabled())
		CutsceneManager::StopMovie();
	else
		StartMovie();
	if (isCareer && _ObjectivePanel)
		_ObjectivePanel->Show(true);
}

void MatchLogic::StartMovie()
{
	if (mCutSceneName != "cutscenes/PfPlayer_Warmup" && mCutSceneName != "cutscenes/PfPlayer_Cutscene")
		return TDDebug::LogError("Cutscene not allowed: " + mCutSceneName);
	const auto worn = std::make_shared<OutfitData>();
	for (const ArticleType type : Mannequin::articleTypes())
		worn->Set(type, Mannequin::Instance()[type]);
	worn->_Gender = AvatarManager::pCurrentPlayer() ? AvatarManager::pCurrentPlayer()->pObject().pTag() : "Male";
	CutsceneCast cast{.mStage = StageManager::currentStage(), .mPlayer = worn, .mTraining = IsTrainingRound(*mMatchData.Get(), StageManager::pCurrentRound())};
	if (defenderOutfit && !cast.mTraining)
		cast.mOpponents = OpponentsOf(*defenderOutfit->Outfit());
	if (scenarioLogic && scenarioLogic->goalieController)
		cast.mGoalkeeper = std::make_shared<OutfitData>(scenarioLogic->goalieController->GetOutfitData());
	cast.mPlayers += static_cast<int>(cast.mOpponents.size());
	CutsceneManager::StartMovie(mCutSceneName, pObject(), std::move(cast));
}

void MatchLogic::OnCutsceneFinished()
{
	if (_ObjectivePanel && _ObjectivePanel->isShown)
		_ObjectivePanel->Close();
	InitialiseFirstScenario();
}

void MatchLogic::OnCutsceneMovieStarted(CutSceneBase& inMovie)
{
	constexpr Vec3 cOutOfView{1000.0f, 1000.0f, 1000.0f};
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player || dynamic_cast<CutscenePostMatch*>(&inMovie))
		return;
	player->pTransform().pPosition(cOutOfView);
	player->ShowBlobShadow(false);
}

void MatchLogic::InitialiseFirstScenario()
{
	if (scenarioLogic->goalieController)
		scenarioLogic->goalieController->pObject().pActive(true);
	OnFirstScenarioInit()();
	SetUpCareerScenarios();
	if (StageManager::CurrentMatchType() != MatchType::TurnBasedMultiplayer)
		scenarioLogic->Initialize(StageManager::GetScenarioData(), defenderOutfit ? defenderOutfit->Outfit() : nullptr, StageManager::CurrentMatchType() == MatchType::NewCareerMode, false);
}

void MatchLogic::SetUpCareerScenarios()
{
	const AssetOf<MatchData> match = StageManager::GetMatch();
	if (StageManager::CurrentMatchType() != MatchType::Career || !match || !match->_QuestData || StageManager::pCurrentRound() >= match->_QuestData->GetNumberOfRounds())
		return;
	RoundData& round = match->_QuestData->_RoundData[static_cast<size_t>(StageManager::pCurrentRound())];
	round.pFailedScenarios.clear();
	round.pSuccessfulScenarios.clear();
	round.pScenariosData = round.GetScenarios();
	StageManager::pCurrentScenarioCount() = round._Type() == Quest_Type::SHOOT ? round._NumberOfShots() : static_cast<int>(round.pScenariosData.size());
}

void MatchLogic::HandleChallengeBegin(bool)
{
	lastChallengeTime = Time::pReal();
	Occasion::Now().mIsOngoing = true;
}

bool MatchLogic::pIsMatchOngoing()									{ return Occasion::Now().mIsOngoing; }
void MatchLogic::OpponentKicks(bool inOpponent)						{ Occasion::Now().mRivalKicks = inOpponent; }
bool MatchLogic::OpponentKicks()									{ return Occasion::Now().mRivalKicks; }

// Tear-down ----------------------------------------------------------------------------------------------------------

bool MatchLogic::Stands(const MatchData& inMatch) const				{ return mLoadedStage && mLoadedStage->pName() == EnumName(inMatch.stage); }

void MatchLogic::SetLoadedStageState(bool inShow)
{
	if (mLoadedStage)
		mLoadedStage->pActive(inShow);
}

void MatchLogic::DestroyStage(const MatchData* inNext)
{
	if (mLoadedStage && !(inNext && Stands(*inNext)))
	{
		mIsLoadingStage = false;
		if (matchCrowdAudio)
			matchCrowdAudio->DeInit();
		mLoadedStage->DestroyNow();
		mLoadedStage = {};
		ResourceManager::Unload(mLoadedStagePath);
		ResourceManager::UnloadUnusedAssets();
	}
	if (mainCamera)
		mainCamera->pObject().pActive(false);
}

void MatchLogic::CancelMatch()
{
	MulliganInProgress(false);
	scenarioLogic->Cancel();
	if (mClimaxEffects)
		mClimaxEffects->Destroy();
	StopAlarm();
}

void MatchLogic::DeInitialize(bool inGoesOn)
{
	Cover(false);
	mQuestTimerStarted = false;
	Occasion::Now().mIsOngoing = false;
	if (defenderOutfit)
		defenderOutfit->pObject().Destroy();
	if (!inGoesOn)
	{
		DestroyStage(nullptr);
		PaidAhead::GiveBack();
	}
	CancelMatch();
	mStartClimaxShot = false;
	StopRoutines();
	if (const Ref<AudioToolkitAnimationEvents> steps = AnimationAudio())
		steps->DeInit();
	OnDeinit()();
	if (AudioController::IsPlayingSound("IceballFreeze"))
		AudioController::Stop("IceballFreeze");
	if (scenarioLogic->goalieController)
		scenarioLogic->goalieController->pObject().pActive(false);
	if (_ObjectivePanel && _ObjectivePanel->isShown)
		_ObjectivePanel->Hide(false);
	if (_ObjectiveCompletePanel)
		_ObjectiveCompletePanel->Hide(false);
	HideCountDown();
	mTimer = 0.0f;
	Listen(false);
}
