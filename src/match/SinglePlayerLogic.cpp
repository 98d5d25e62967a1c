#include "match/SinglePlayerLogic.h"

#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/OfflineServerCalculations.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/hud/HeaderTextManager.h"
#include "match/hud/LifeCountPanel.h"
#include "match/hud/PostMatchFailPanel.h"
#include "match/hud/PowerUpPanel.h"
#include "match/hud/ScoreParticles3D.h"
#include "match/quests/CareerRounds.h"
#include "match/quests/QuestManager.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutSceneWarmup.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/panels/ScreenParts.h"

REGISTER(SinglePlayerLogic)

namespace
{
	constexpr Vec3 cAside{100.0f, 100.0f, 100.0f};					// during the warm-up
	constexpr float cEndDelay = 0.75f;								// seconds
	constexpr float cCameraDone = 0.2f;								// part of its last clip

	struct Career
	{
		Event<> mOnEnded;
		uint32_t mPrevHighScore = 0;
	};
}

static void PlaceFigure(PositionMode inMode)
{
	if (PlayerModelAligner::HasInstance())
		PlayerModelAligner::Instance().SetPositionMode(inMode);
}

Event<>&	SinglePlayerLogic::OnSinglePlayerMatchEnded()			{ return State<Career>().mOnEnded; }
uint32_t&	SinglePlayerLogic::mPrevHighScore()						{ return State<Career>().mPrevHighScore; }

void SinglePlayerLogic::OnAwake()
{
	StateBase::OnAwake();
	WayOut::Set(States::SinglePlayer, CallbackTo<&SinglePlayerLogic::Leave>(*this));
	MatchLogic::OnMatchEnded().AddOnce(*this, &SinglePlayerLogic::HandleOnMatchEnded);
	MatchLogic::OnShowOutOfKicks().AddOnce(*this, &SinglePlayerLogic::HandleOnLost);
	MatchLogic::OnShowRoundFailUI().AddOnce(*this, &SinglePlayerLogic::HandleOnLost);
	if (failPanel)
		failPanel->OnGoOn.AddOnce(*this, &SinglePlayerLogic::HandleOnGoOn);
	if (fsm)
		fsm->OnStateChange.AddOnce(*this, &SinglePlayerLogic::HandleOnStateChange);
}

void SinglePlayerLogic::Init()
{
	StateBase::Init();
	StageManager::CurrentMatchType(MatchType::Career);
	const Ref<ScenarioLogic> scenario = match ? match->scenarioLogic : Ref<ScenarioLogic>();
	if (!scenario)
		return;
	if (const std::string fault = FaultOf(StageManager::GetMatch()); !fault.empty())
	{
		TDDebug::LogError(Format("Match {0} of the career can't be played: {1}", StageManager::currentMatch() + 1, fault));
		return WayOut::TakeForMissingFile();
	}
	ShowHud(true);													// it hears how the match begins
	StageManager::matchStateData().currentScenario(0);
	if (StageManager::pCurrentRound() == 0)
		ScenarioLogic::OnKick().AddOnce(*this, &SinglePlayerLogic::HandleOnFirstKick);
	if (StageManager::pCurrentRound() != 0)
		match->Initialize(StageManager::GetMatch(), "", true);
	else
	{
		mMovieForceStopped = false;
		if (!std::exchange(mInitialized, true))
		{
			CutsceneManager::OnMovieFinished().AddOnce(*this, &SinglePlayerLogic::HandleOnMovieFinished);
			CutsceneManager::OnMovieStart().AddOnce(*this, &SinglePlayerLogic::HandleOnMovieStart);
			match->Initialize(StageManager::GetMatch(), _CutscenePath, true);
		}
		if (CutsceneManager::pEnabled())
		{
			match->DisableNPCnPlayer(true);
			scenario->AcceptingSwipes(false);
			if (scenario->player)
				scenario->player->pTransform().pPosition(cAside);
		}
	}
	mRound = StageManager::pCurrentRound();
	mPrevHighScore() = StageManager::GetMatchHighScore(StageManager::currentMatch());
}

/// A match costs its energy once, however many rounds it has. Who leaves before the first kick pays nothing.
void SinglePlayerLogic::HandleOnFirstKick()
{
	ScenarioLogic::OnKick().Remove(*this, &SinglePlayerLogic::HandleOnFirstKick);
	OfflineServerCalculations::Prize() = {};
	if (failPanel)
		failPanel->BeginMatch();
	PlayerIOManager::UserData().SubtractCurrency(CurrencyType::Energy, EnergyCost());
}

int SinglePlayerLogic::EnergyCost()
{
	const std::optional<CampaignLevel> level = StageManager::GetLivesForAllRounds(StageManager::currentMatch());
	return level ? level->energyCost : 0;
}

void SinglePlayerLogic::DeInit()
{
	StateBase::DeInit();
	ScenarioLogic::OnKick().Remove(*this, &SinglePlayerLogic::HandleOnFirstKick);
	mInitialized = false;
	mCameraController = {};
	ShowHud(false);
	if (StageManager::pCurrentRound() == 0)
		CutsceneManager::OnMovieStart().Remove(*this, &SinglePlayerLogic::HandleOnMovieStart);
	if (match)
		match->DeInitialize(StageManager::pCurrentRound() > mRound);	// the next one is played here, too
	if (failPanel && failPanel->isShown)
		failPanel->Hide(false);
}

/// Kicks or time left, and what helps.
void SinglePlayerLogic::ShowHud(bool inShow)
{
	ShowPart(lifeCountPanel, inShow);
	if (_PowerUpPanel && _PowerUpPanel->isShown != inShow)
		inShow ? _PowerUpPanel->Show(false) : _PowerUpPanel->Hide(false);
}

/// Why a match can't be played or won, or nothing.
std::string SinglePlayerLogic::FaultOf(const AssetOf<MatchData>& inMatch)
{
	if (!inMatch)
		return "there is none";
	return inMatch->_QuestData ? ::FaultOf(*inMatch->_QuestData.Get()) : "it has no rounds";
}

/// Who gives up loses, unless he has won already.
void SinglePlayerLogic::Leave()
{
	if (match->IsWon())
		match->EndWonMatch();
	else
		HandleFail();
}

void SinglePlayerLogic::DestroyStage()								{ match->DestroyStage(nullptr); }

void SinglePlayerLogic::HandleOnStateChange()
{
	if (TarrowFSM::pCurrentStateName() == States::SinglePlayer)
		ResetCollectableUses(StageManager::pCurrentRound());
}

void SinglePlayerLogic::ResetCollectableUses(int inCurrentRound)
{
	TDQuestData* quests = QuestManager::Instance() ? QuestManager::Instance()->GetXMLQuestData() : nullptr;
	if (!quests)
		return;
	for (size_t i = static_cast<size_t>(std::max(inCurrentRound, 0)); i < quests->_RoundData.size(); ++i)
	{
		RoundData& round = quests->_RoundData[i];
		if (!round.mQuestdata || round.mQuestdata->collectData.empty())
			continue;
		for (QuestCollectData& item : round.mQuestdata->collectData)
			item.Reset();
		round.mCollectedStarsCount = 0;
	}
}

// The warm-up --------------------------------------------------------------------------------------------------------

void SinglePlayerLogic::HandleOnMovieStart(CutSceneBase& inCutScene)
{
	if (dynamic_cast<CutSceneWarmup*>(&inCutScene))
		mCameraController = inCutScene.Below<AnimationController>();
	else if (const Ref<SceneObject> platform = match->scenarioLogic->pPlayerPlatformParent())
		platform->pActive(false);									// at sea and on the cliff it would stand in the winner's
}

void SinglePlayerLogic::Frame()
{
	if (isRunning && CutsceneManager::IsSkipped())
	{
		mMovieForceStopped = true;
		mCameraController = {};
		return CutsceneManager::StopMovie();
	}
	if (StageManager::pCurrentRound() != 0 || !mCameraController)
		return;
	if (mCameraController->Get<int>("Stages") != static_cast<int>(StageManager::currentStage()) || mCameraController->State().mNormalisedTime < cCameraDone)
		return;
	mCameraController = {};
	CutsceneManager::StopMovie();
}

void SinglePlayerLogic::HandleOnMovieFinished()
{
	const bool isWarmup = static_cast<bool>(CutsceneManager::GetCurrentMovie<CutSceneWarmup>()), isMissing = !CutsceneManager::GetCurrentMovie();
	if (!CutsceneManager::pEnabled() || isWarmup || isMissing || mMovieForceStopped)
		MovieStopped();
}

void SinglePlayerLogic::MovieStopped()
{
	CutsceneManager::OnMovieFinished().Remove(*this, &SinglePlayerLogic::HandleOnMovieFinished);
	PlaceFigure(PositionMode::SinglePlayer);
	HeaderTextManager::HideUi();
	match->OnCutsceneFinished();
	match->ShowCountDown(true, false);
}

// The end ------------------------------------------------------------------------------------------------------------

bool SinglePlayerLogic::DidFail()									{ return !QuestManager::Instance() || !QuestManager::Instance()->GetCurrentQuestStatus(); }

/// The kicks or the time have run out. The round stays as it is until the player has chosen.
void SinglePlayerLogic::HandleOnLost()								{ OnShowFail(true); }

void SinglePlayerLogic::HandleOnGoOn()
{
	PlaceFigure(PositionMode::SinglePlayer);
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->StopBackgroundMusic();
	match->StartKicks();
}

void SinglePlayerLogic::OnShowFail(bool inMayGoOn)
{
	if (failPanel)
	{
		failPanel->MayGoOn(inMayGoOn);
		failPanel->Show(true);
	}
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();								// the crowd has gone with the match
}

void SinglePlayerLogic::HandleOnMatchEnded()
{
	if (!isRunning)
		return;
	TDDebug::LogWarning("SinglePlayerLogic.HandleOnMatchEnded - isRunning = true", TDDebug::Mask::None, TDDebug::Priority::Mid);
	if (DidFail())
		HandleFail();
	else
		StartRoutine(HandleExitGame());
}

static void EndMatch()
{
	if (TDQuestData* quests = QuestManager::Instance() ? QuestManager::Instance()->GetXMLQuestData() : nullptr)
		quests->RestoreScenarios();
	SinglePlayerLogic::OnSinglePlayerMatchEnded()();
}

void SinglePlayerLogic::HandleFail()
{
	AimControlManager::DisableControlsAndCurveCone();
	match->scenarioLogic->AcceptingSwipes(false);
	EndMatch();
	match->DisableNPCnPlayer(true);
	PlaceFigure(PositionMode::FailMatch);
	ResetCollectableUses(StageManager::pCurrentRound() + 1);
	StageManager::pCurrentRound(0);
	StartRoutine(HandleFailGame());
}

void SinglePlayerLogic::DisablePowerUps()							{ match->DisablePowerUps(); }

Routine SinglePlayerLogic::HandleExitGame()
{
	co_await Seconds{cEndDelay};
	if (!isRunning)
		co_return;
	if (!CutsceneManager::pEnabled())
		co_return ShowResult();
	match->DisableNPCnPlayer(true);
	for (const Ref<ScoreParticles3D>& points : Scenes::All<ScoreParticles3D>())
		points->pObject().Destroy();								// they would hang beside the winner
	CutsceneManager::OnMovieFinished().AddOnce(*this, &SinglePlayerLogic::ShowResult);
	CutsceneManager::StartMovie("cutscenes/PfPlayer_PostMatch", {}, {.mStage = StageManager::currentStage()});
}

void SinglePlayerLogic::ShowResult()
{
	CutsceneManager::OnMovieFinished().Remove(*this, &SinglePlayerLogic::ShowResult);
	EndMatch();
	if (fsm)
		fsm->ChangeState(States::PostMatch);
	DisablePowerUps();
}

Routine SinglePlayerLogic::HandleFailGame()
{
	match->RecordData();
	co_await Seconds{cEndDelay};
	if (!isRunning)
		co_return;
	OnShowFail(false);
	AudioController::PlayVO(Sounds::MatchLoseVOs, "VO", {});
}
