#include "match/hud/PostMatchFailPanel.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "economy/energy/LivesRefillPanel.h"
#include "economy/stores/UiMiniStore.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/SinglePlayerLogic.h"
#include "match/StageManager.h"
#include "match/hud/LifeCountPanel.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "player/configuration/CommonData.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/PaidAhead.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(PostMatchFailPanel)
REGISTER(OutOfKicksPanel)
REGISTER(UiRoundFail)
REGISTER(PostMatchFailLogic)

namespace
{
	struct Choices { Event<> mOnTryAgainPressed; };

	void ChangeState(const char* inState)
	{
		if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
			machine->ChangeState(inState);
	}
}

Event<>& PostMatchFailPanel::OnTryAgainPressed()					{ return State<Choices>().mOnTryAgainPressed; }

void PostMatchFailPanel::Started()
{
	for (const Ref<TDWidget>& button : {mCloseBtn, mTryAgainBtn, _VideoBtn, _GemsBtn})
		if (button)
			UiListener::Of(*button).OnClick.AddOnce(*this, &PostMatchFailPanel::OnClick);
}

void PostMatchFailPanel::OnShown()
{
	GuiPanel::OnShown();
	mIsInterstitialsTriggered = false;
	WriteText(mTryAgainBtn, Localization::Text(_TryAgainText));
	WriteText(mLevelFailedWidget, Localization::Text(_LevelFailedText));
	WriteText(mDontGiveUpWidget, Localization::Text(_DontGiveUpText));
	WriteText(mGoalsWidget, Localization::Text(_TitleText));
	WriteText(mLevelNumber, Format("{0:00}", StageManager::currentMatch() + 1));
	WriteText(_TryAgainLivesWidget, std::to_string(SinglePlayerLogic::EnergyCost()));
	const bool isUnlimited = EnergyManager::GetInstance()->pIsUnlimitedEnergyOn();
	ShowPart(_TryAgainLivesWidget, SinglePlayerLogic::EnergyCost() > 0 && !isUnlimited);
	ShowPart(_UnlimitedLivesWidget, isUnlimited);

	OfferMore();

	const Ref<QuestManager> quests = QuestManager::Instance();
	WriteText(mScore, Format("{0:0000}", quests ? quests->GetTotalScenarioScore() : 0));
	const TDQuestData* level = quests ? quests->GetXMLQuestData() : nullptr;
	if (!level || _RoundUIData.empty())
		return;
	const ObjectiveIcons icons{_GoalSpriteName, _ScoreSpriteName, _StartsSpriteName};
	if (!_ShowJustRoundData)
		RoundObjectives::ShowAll(_RoundUIData, level->_RoundData, icons, true);
	else if (const RoundData* round = quests->GetRoundData())
		RoundObjectives::ShowAll(_RoundUIData, {*round}, icons, true);
	if (const Ref<Grid> blocks = Below<Grid>())
		blocks->LayOutNow();
}

void PostMatchFailPanel::OnAnimInComplete()
{
	if (_Type == FailPanelType::LevelFail && !std::exchange(mIsInterstitialsTriggered, true))
		AdLogic::ShowInterstitials(AdsPlacementType::LevelCompleted);
}

void PostMatchFailPanel::OnClick(SceneObject& inButton)
{
	const auto is = [&](const Ref<TDWidget>& inWhich) { return inWhich && &inWhich->pObject() == &inButton; };
	if (is(mCloseBtn))
		ChangeState(States::CareerMap);
	else if (is(mTryAgainBtn))
		TryAgain();
	else if (is(_VideoBtn))
		return WatchVideo();
	else if (is(_GemsBtn))
		TakeForGems();
	UiLoadingCursor::Show(false);
}

void PostMatchFailPanel::TryAgain()
{
	if (!EnergyManager::GetInstance()->HasEnergy(SinglePlayerLogic::EnergyCost()))
		return LivesRefillPanel::ShowEnergyPanel();
	const StageManager::Match match = StageManager::GetMatch();
	if (TDQuestData* level = match ? match->_QuestData.Get() : nullptr)
		level->ShuffleScenarios();
	OnDidHide.AddOnce(*this, &PostMatchFailPanel::HiddenOnTryAgainClick);
	Hide(true);
}

void PostMatchFailPanel::HiddenOnTryAgainClick(GuiPanel&)
{
	OnDidHide.Remove(*this, &PostMatchFailPanel::HiddenOnTryAgainClick);
	OnTryAgainPressed()();
}

// On with the round --------------------------------------------------------------------------------------------------

/// How many kicks or seconds there are for a video, and for gems.
static int MoreFor(bool inVideo)
{
	if (QuestManager::Instance()->IsKickQuest())
		return inVideo ? CommonData::GetInt("LvlContinueExtraKickWithAd", 1) : CommonData::GetInt("LvlContinueExtraKickWithHC", 3);
	return inVideo ? CommonData::GetInt("LvlContinueExtraTimeWithAd", 5) : CommonData::GetInt("LvlContinueExtraTimeWithHC", 15);
}

static int GemsForMore()											{ return CommonData::GetInt("LvlContinueCost", 2); }

/// How many kicks that is, with a clock at most.
static int KicksFor(bool inVideo)
{
	constexpr float cKick = 1.7f;									// seconds from one to the next, for the quickest
	const int more = MoreFor(inVideo);
	return QuestManager::Instance()->IsKickQuest() ? more : 1 + static_cast<int>(static_cast<float>(more) / cKick);
}

/// Whether so many more kicks can bring what is missing, each of them close to a post.
static bool CanWinWith(int inKicks)
{
	constexpr int cBest = 3;										// the zone, and its stars
	const RoundData* round = QuestManager::Instance()->GetRoundData();
	if (!round)
		return true;
	ScoringSystem combo = PowerupManager::pScenarioLogic()->pScoringSystem();
	int score = round->GetRoundScore();
	for (int kick = 0; kick < inKicks; ++kick)
		score += combo.OnGoal(cBest) * ScenarioScoreRecord::ZoneValue(cBest).mPoints;
	return round->GetRoundGoals() + inKicks >= round->_Goals() && round->pCollecedtStarsCount() + inKicks * cBest >= round->_CollectStarsCount() && score >= round->_Score();
}

void PostMatchFailPanel::OfferMore()
{
	const bool mayGoOn = mMayGoOn && QuestManager::Instance(), isKicks = mayGoOn && QuestManager::Instance()->IsKickQuest();
	const int videos = CommonData::GetInt("MaxWatchVideoPerMatch", 2) - mVideosWatched;
	ShowPart(_VideoBtn, mayGoOn && videos > 0 && CanWinWith(videos * KicksFor(true)));
	ShowPart(_GemsBtn, mayGoOn && CanWinWith(KicksFor(false)));
	if (!mayGoOn)
		return;
	WriteText(_VideoBtn, "+" + std::to_string(MoreFor(true)));
	WriteText(_GemsBtn, "+" + std::to_string(MoreFor(false)));
	WriteText(_GemsPrice, std::to_string(GemsForMore()));
	for (const auto& [icons, isShown] : {std::pair{&_KickIcons, isKicks}, {&_TimeIcons, !isKicks}})
		for (const Ref<SceneObject>& icon : *icons)
			ShowPart(icon, isShown);
}

void PostMatchFailPanel::WatchVideo()
{
	if (!CheckNetwork())
		return;
	UiLoadingCursor::Show(true);
	AdLogic::ShowRewardAds(VideoRewardTypes::ExtraKickOrTimeAsPerRound, CallbackTo<&PostMatchFailPanel::HandleOnVideo>(*this));
}

void PostMatchFailPanel::HandleOnVideo(AdState inState)
{
	UiLoadingCursor::Show(false);
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		ShowNotice("no_ads_available");
	else if (inState == AdState::AdRewardValid && isShown)			// not for who has left meanwhile
	{
		++mVideosWatched;
		GoOn(MoreFor(true));
	}
}

void PostMatchFailPanel::TakeForGems()
{
	if (!UserData::pInstance()->SubtractHardCurrency(GemsForMore()))
		return UiMiniStore::ShowUi(StoreType::HARDCURRENCY);
	PaidAhead{.gems = GemsForMore()}.Note();
	GoOn(MoreFor(false));
}

void PostMatchFailPanel::GoOn(int inMore)
{
	SetKicks(QuestManager::Instance()->IsKickQuest(), inMore);
	Hide(true);
	OnGoOn();
}

PostMatchFailPanel::Scenarios PostMatchFailPanel::GetScenarios(const Scenarios& inList, int inCount)
{
	const size_t count = static_cast<size_t>(std::max(inCount, 0));
	Scenarios result;
	for (size_t i = static_cast<size_t>(std::max(StageManager::pCurrentScenarioCount(), 0)); i < inList.size() && result.size() < count; ++i)
		result.push_back(inList[i]);
	const Ref<QuestManager> quests = QuestManager::Instance();
	if (RoundData* round = quests ? quests->GetRoundData() : nullptr)
		for (Scenarios* played : {&round->pFailedScenarios, &round->pSuccessfulScenarios})
			while (result.size() < count && !played->empty())
			{
				result.push_back(played->front());
				played->erase(played->begin());
			}
	return result;
}

void PostMatchFailPanel::SetKicks(bool inIsKickTypeQuest, int inValue)
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	RoundData* round = quests ? quests->GetRoundData() : nullptr;
	if (!round)
		return;
	if (!inIsKickTypeQuest)
		return quests->OnTimerCollected(inValue, true);
	if (_LifeCountPanel)
		_LifeCountPanel->OnExtraKicks(inValue);

	const Scenarios more = GetScenarios(round->GetScenarios(), inValue);
	StageManager::pCurrentScenarioCount() += inValue;
	MatchStateData& match = StageManager::matchStateData();
	match.currentScenario(round->_NumberOfShots() - inValue - 1);
	Scenarios& played = round->pScenariosData;
	for (size_t i = 0; i < more.size(); ++i)
	{
		const size_t place = std::min(static_cast<size_t>(match.currentScenario() + 1) + i, played.size());
		played.insert(played.begin() + static_cast<std::ptrdiff_t>(place), more[i]);
	}
}

void PostMatchFailLogic::OnAwake()
{
	PostMatchFailPanel::OnTryAgainPressed().AddOnce(*this, &PostMatchFailLogic::HandleOnTryAgainPressed);
}

void PostMatchFailLogic::Init()
{
	StateBase::Init();
	if (postMatchFailPanel)
		postMatchFailPanel->Show(true);
	AudioController::PlayVO(Sounds::MatchLoseVOs, "VO", {});
}

void PostMatchFailLogic::DeInit()
{
	StateBase::DeInit();
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer())
		player->ShowBlobShadow(false);
	if (postMatchFailPanel && postMatchFailPanel->isShown)
		postMatchFailPanel->Hide(true);
}

void PostMatchFailLogic::HandleOnTryAgainPressed()
{
	StageManager::shouldIntroduceStage(true);
	StageManager::pCurrentRound(0);
	if (postMatchFailPanel && postMatchFailPanel->isShown)
		postMatchFailPanel->Hide(true);
	ChangeState(States::SinglePlayer);
}

void PostMatchFailLogic::ExitMatch()
{
	ChangeState(States::Home);
}
