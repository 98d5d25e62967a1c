// From one free kick of a match to the next, and its end.

#include "match/MatchLogic.h"

#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "framework/util/Utilities.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchStateData.h"
#include "match/OfflineServerCalculations.h"
#include "match/OfflineVraskServer.h"
#include "match/StageManager.h"
#include "match/hud/CountDown.h"
#include "match/hud/LifeCountPanel.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "player/profile/PaidAhead.h"
#include "player/profile/UserData.h"
#include "presentation/sound/CrowdAudioController.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/PauseManager.h"

namespace
{
	constexpr float cLastEnd = 2.0f, cFreeKickEnd = 1.0f;			// seconds from the last shot to the end
	constexpr float cCheckDelay = 0.1f, cGoOnDelay = 0.05f;
	constexpr float cGoalSeen = 0.9f;								// seconds until something covers the last goal
	constexpr float cObjectiveDelay = 1.6f;							// seconds for "Round completed!"
	constexpr float cTimesUpSeen = 1.0f;							// seconds until the result of a rush
	constexpr float cLossSeen = 1.5f;								// seconds with the beaten kicker
	constexpr float cAlarmTime = 5.0f;								// seconds left
	constexpr const char* cAlarm = "VraskTimer";
	constexpr Vec3 cOutOfSight{-5000.0f, -5000.0f, -5000.0f};

	MatchStateData& Now()											{ return StageManager::matchStateData(); }
	Ref<QuestManager> Quests()										{ return QuestManager::Instance(); }
	bool IsCareer()													{ return StageManager::CurrentMatchType() == MatchType::Career; }

	MatchPhase& Phase()												{ return State<MatchFlags>().mPhase; }

	void CountLastKick()
	{
		if (Phase() == MatchPhase::Running)							// the match may have been given up with the ball in the air
			Phase() = MatchPhase::LastKickCounted;
	}
}

bool MatchLogic::pIsMatchingEndingNow()								{ return Phase() == MatchPhase::Deciding || Phase() == MatchPhase::Over; }
bool MatchLogic::IsDecided() const									{ return Phase() != MatchPhase::Running || !pIsMatchOngoing(); }

void MatchLogic::Frame()
{
	WaitForAnswer();
	if (!pIsMatchOngoing())
		return;
	WrapUpScenario();
	RunClock();
}

/// A message that comes by itself costs no time, nor the ball that flies.
void MatchLogic::WaitForAnswer()
{
	const Ref<PopupPanel> box = GuiManager::HasInstance() ? GuiManager::Instance().popupPanel : Ref<PopupPanel>();
	const bool waits = pIsMatchOngoing() && box && box->pWantsAnswer() && !GuiManager::pProcessing();		// what covers the box goes in game time
	if (std::exchange(mWaitsForAnswer, waits) != waits)
		waits ? PauseManager::Pause() : PauseManager::Unpause();
}

// The shot -----------------------------------------------------------------------------------------------------------

void MatchLogic::SetScoreBonus(int inScoreBonus)					{ State<MatchFlags>().mScoreBonus = inScoreBonus; }

void MatchLogic::HandleOnKick()
{
	QuestTimer::pStartTimer() = true;								// the clock of a timed round waits for its first kick
	PaidAhead::Spend();
	if (!pIsMatchOngoing())
		return;
	MulliganInProgress(false);
	Now().ResetMulligan();
	scenarioLogic->EndBulletTime();
}

void MatchLogic::HandleOnGoal(ScenarioLogic&, float inMultiplier, Vec2 inPlace, int inZone)
{
	if (!pIsMatchOngoing() || OpponentKicks())
		return;
	const bool hasBonus = mStartClimaxShot && mClimaxShotMultiplier > 0;
	Now().GoalKickResult(hasBonus ? static_cast<float>(mClimaxShotMultiplier) : inMultiplier, inPlace, inZone, std::exchange(State<MatchFlags>().mScoreBonus, 0));
	if (IsCareer() && shotFeedbackPanel)							// other modes say it themselves
		shotFeedbackPanel->HandleOnGoal();
}

void MatchLogic::HandleOnMiss(ScenarioLogic&)
{
	if (!pIsMatchOngoing() || OpponentKicks())
		return;
	TDDebug::Log("MatchLogic.HandleMiss");
	Now().MissedKickResult();
	if (IsCareer() && shotFeedbackPanel)
		shotFeedbackPanel->HandleOnMiss();
}

void MatchLogic::HandleOnScenarioComplete(ScenarioLogic&, bool inClimaxShot, bool inGoal)
{
	if (mClimaxEffects && !inClimaxShot && !inGoal)
		mClimaxEffects->Destroy();
	StartRoutine(CheckScenarioEnd(inClimaxShot));
}

Routine MatchLogic::CheckScenarioEnd(bool inClimaxShot)
{
	co_await Seconds{cCheckDelay};
	if (!IsCareer() || inClimaxShot)
	{
		if (inClimaxShot)
			CountLastKick();										// whatever the clock says
		scenarioComplete = scenarioComplete || StageManager::CurrentMatchType() != MatchType::TurnBasedMultiplayer;
		co_return;
	}
	const bool complete = Quests() && Quests()->IsRoundComplete();
	mStartClimaxShot = false;
	if (complete && Quests()->CanStartNextRound())
	{
		CountLastKick();
		StartRoutine(CompleteObjective());
	}
	else if (complete)
	{
		const bool hasKicks = Quests()->IsKickQuest() && Now().currentScenario() < Now().ScenariosPerMatch() - 1;
		mStartClimaxShot = hasKicks || RoundHalfEven(mTimer) > 1.0;
		RecordData();
		if (mStartClimaxShot)
		{
			OfflineServerCalculations::EnterWin(Now().matchScoreRecord);
			Now().currentScenario(Now().currentScenario() + 1);
		}
		else
		{
			CountLastKick();										// a second may be left
			scenarioComplete = true;
		}
	}
	StartRoutine(CheckClimax(complete ? cGoalSeen : cGoOnDelay));
}

Routine MatchLogic::CheckClimax(float inDelay)
{
	co_await Seconds{inDelay};
	OnClimaxActivated()(mStartClimaxShot);
	if (mStartClimaxShot)
		scenarioLogic->StartRoutine(CountUpClimax());				// it ends with the free kick
	else if (!Quests() || !Quests()->IsRoundComplete())
		scenarioComplete = true;
}

Routine MatchLogic::CompleteObjective()
{
	co_await Seconds{cGoalSeen};
	ShowObjectiveCompletePanel();
	co_await Seconds{cObjectiveDelay};
	Now().currentScenario(Now().ScenariosPerMatch() - 1);
	scenarioComplete = true;
}

void MatchLogic::RecordData()
{
	RoundData* round = Quests() ? Quests()->GetRoundData() : nullptr;
	if (!round)
		return;
	if (round->_Type() == Quest_Type::SHOOT)
		round->_KicksLeft = Now().ScenariosPerMatch() - Now().currentScenario() - 1;
	else
		round->_TimeLeft = mTimer;
}

// The next free kick -------------------------------------------------------------------------------------------------

void MatchLogic::WrapUpScenario()
{
	if (!scenarioComplete || pIsMatchingEndingNow() || mulliganInProgress)
		return;
	scenarioComplete = false;
	if (IsLastKick())
		return EndMatchWithDelay(IsCareer() && Quests() && Quests()->IsQuestCompleted() ? 0.0f : cLastEnd);		// a last miss may be taken back
	TDDebug::Log(Format("HandleScenarioComplete - {0}/{1}", Now().currentScenario(), Now().ScenariosPerMatch()));
	StopRoutine(mNextScenario);
	mNextScenario = StartRoutine(NextScenario());
}

/// With a clock, and against others, the free kicks come again.
bool MatchLogic::Repeats() const									{ return mQuestTimerStarted || StageManager::CurrentMatchType() == MatchType::TurnBasedMultiplayer; }

bool MatchLogic::IsLastKick() const
{
	return Repeats() ? Phase() != MatchPhase::Running : Now().currentScenario() >= Now().ScenariosPerMatch() - 1;
}

Routine MatchLogic::NextScenario()
{
	co_await RealSeconds{std::exchange(nextSequenceDelay, cachenextSequenceDelay)};
	while (PauseManager::PauseCallCount() > 0)						// nothing changes behind a pause
		co_await NextFrame{};
	if (pIsMatchingEndingNow())
		co_return;
	if (mulliganInProgress)
	{
		TDDebug::LogWarning("MulliganInProgress, preventing next scenario load");
		MulliganInProgress(false);
		co_return;
	}
	if (!IsCareer() || (Quests() && Quests()->IsKickQuest()) || Phase() == MatchPhase::Running)
		Advance();
}

void MatchLogic::Advance()
{
	if (Repeats() && Now().currentScenario() >= Now().ScenariosPerMatch() - 1)
	{
		Now().currentScenario(-1);
		if (auto* scenarios = Now().GetScenarios())
			Utilities::ShuffleList(*scenarios);
	}
	Now().currentScenario(Now().currentScenario() + 1);
	AssetOf<ScenarioData> data = mStartClimaxShot ? StageManager::GetClimaxShot() : AssetOf<ScenarioData>();
	if (!data)
		data = StageManager::GetScenarioData();
	scenarioLogic->Initialize(data, nullptr, false, mStartClimaxShot);
}

void MatchLogic::LoadScenario(int inIndex)
{
	Now().currentScenario(inIndex - 1);
	scenarioComplete = true;
	Phase() = MatchPhase::Running;
}

void MatchLogic::SwazzleNextScenario(bool inInit, float inDelay)
{
	nextSequenceDelay = inDelay;
	Occasion::Now().mIsOngoing = inInit;
}

void MatchLogic::SwazzleRevive()									{ Now().currentScenario(Now().currentScenario() - 1); }
void MatchLogic::SwazzleSkipShot()									{ Now().currentScenario(Now().currentScenario() + 1); }

void MatchLogic::StartKicks()
{
	StartCrowd();
	Phase() = MatchPhase::Running;
	MulliganInProgress(false);
	Now().UndoMulligan();											// the last miss is settled: its number is given to another shot
	scenarioComplete = true;
	nextSequenceDelay = 0.0f;										// there is no shot to look back at
	QuestTimer::pStartTimer() = false;								// it waits for a kick again
	if (_LifeCountPanel)
		_LifeCountPanel->ShowingWorldTour(Quests() && !Quests()->IsKickQuest(), true);
}

void MatchLogic::SetClimaxShotWithMultiplier(int inMultiplier)
{
	mStartClimaxShot = true;
	mClimaxShotMultiplier = inMultiplier;
	scenarioLogic->SetClimaxMultiplier(inMultiplier);
}

void MatchLogic::ClimaxEffectComplete()
{
	Now().currentScenario(Now().ScenariosPerMatch() - 2);			// the bonus shot is the last one
	scenarioComplete = true;
}

// Taking a shot back -------------------------------------------------------------------------------------------------

void MatchLogic::MulliganInProgress(bool inRuns)
{
	mulliganInProgress = inRuns;
	if (inRuns)
		Phase() = MatchPhase::Running;
	else
		TDDebug::LogWarning("Mulligan In Progress set to FALSE");
}

bool MatchLogic::CanMulligan() const
{
	if (mStartClimaxShot || Phase() == MatchPhase::LastKickCounted || Phase() == MatchPhase::Over || (Quests() && Quests()->IsRoundComplete()))
		return false;												// there is nothing to make good any more
	const bool kicked = scenarioLogic->Kicked();
	return !(kicked && !Repeats() && Now().currentScenario() + 1 == Now().ScenariosPerMatch()) && Now().CanMulligan(kicked);
}

void MatchLogic::ActivateRetake(bool inPaid)
{
	const bool wasLast = Phase() == MatchPhase::Deciding;
	MulliganInProgress(inPaid);
	if (!inPaid)
		return TDDebug::Log("User didn't purchase mulligan");
	if (wasLast)													// the end has counted on already
		Now().currentScenario(Now().currentScenario() - 1);
	if (Quests())
		Quests()->QuestEventRetry();
	Now().DoMulligan(scenarioLogic->Kicked(), scenarioLogic->GoalMissHappened());
	StopRoutines();
	scenarioComplete = false;
	scenarioLogic->HandleOnRetake();
	if (_LifeCountPanel)
		_LifeCountPanel->HandleOnRetake();
	OnShotTakenBack()();
	scenarioLogic->Initialize(StageManager::GetScenarioData(), defenderOutfit ? defenderOutfit->Outfit() : nullptr, false, false);
	if (matchCrowdAudio)
		matchCrowdAudio->DoRewind();
}

// The end ------------------------------------------------------------------------------------------------------------

void MatchLogic::EndMatchWithDelay(float inSeconds)
{
	scenarioComplete = false;
	StopRoutine(mNextScenario);
	Now().currentScenario(Now().currentScenario() + 1);
	scenarioLogic->AcceptingSwipes(false);
	if (pIsMatchingEndingNow())
		return;
	TDDebug::Log("MATCH END CALLED");
	StopAlarm();
	if (!IsCareer())
		StartRoutine(EndMatch(StageManager::CurrentMatchType() == MatchType::FREEKICK ? cFreeKickEnd : inSeconds));
	else if (Quests() && !Quests()->IsQuestCompleted())
		StartRoutine(FailMatch(inSeconds, !Quests()->IsRoundBasedLevel()));
	else
		GoOnAfterRound(inSeconds);
}

bool MatchLogic::IsWon() const
{
	return IsCareer() && pIsMatchOngoing() && Quests() && Quests()->IsRoundComplete() && !Quests()->CanStartNextRound();
}

void MatchLogic::EndWonMatch()
{
	StopRoutines();
	CancelMatch();
	StartRoutine(EndMatch(0.0f));
}

/// To the next round of the level, or to its result.
void MatchLogic::GoOnAfterRound(float inDelay)
{
	if (!Quests() || !Quests()->CanStartNextRound())
	{
		StartRoutine(EndMatch(inDelay));
		return;
	}
	StageManager::pCurrentRound(StageManager::pCurrentRound() + 1);
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::SinglePlayer);
}

Routine MatchLogic::EndMatch(float inDelay)
{
	Phase() = MatchPhase::Over;
	co_await Seconds{inDelay};
	StopAlarm();
	if (mulliganInProgress)
	{
		TDDebug::Log("Mulligan in progress, canceling any match-fail.");
		Phase() = MatchPhase::Running;
		co_return;
	}
	TDDebug::Log("Now Ending Match -- No mulligan in progress");
	HideCountDown();
	scenarioLogic->OnFinalScenarioOver();
	StageManager::UpdateOldMatchBalls();
	switch (StageManager::CurrentMatchType())
	{
		case MatchType::Career:
			SubmitMatch(Now().matchScoreRecord);
			break;
		case MatchType::Vrask:
			SubmitVrask(Now().matchScoreRecord);
			break;
		case MatchType::Challenge:
		case MatchType::FTUE:
		case MatchType::FREEKICK:
			SharedHandleSubmit(true);
			break;
		default:
			break;
	}
}

void MatchLogic::SubmitMatch(const MatchScoreRecord& inRecord)
{
	TDDebug::Log("Sumbmitting data for stage: " + EnumName(inRecord.stage));
	if (Quests())
	{
		Quests()->QuestEventTotalGoals(Now().goals());
		Quests()->QuestEventTotalScore(inRecord.Score());
	}
	OfflineServerCalculations::MatchFinish(CallbackTo<&MatchLogic::HandleMatchSubmit>(*this), inRecord);
}

void MatchLogic::SubmitVrask(const MatchScoreRecord& inRecord)
{
	OfflineVraskServer::Instance().MatchFinish({*this, [this](bool inSuccess, const std::vector<PostVraskUserData>& inPlayers) {
		StageManager::postVraskUserData() = inPlayers;
		SharedHandleSubmit(inSuccess);
	}}, inRecord);
}

void MatchLogic::HandleMatchSubmit(const std::vector<uint8_t>& inBalls, bool inSuccess)
{
	if (UserData* profile = UserData::pInstance())
		StageManager::CurrentStageMatchInfo(profile->pCareerProgress());
	if (inSuccess)
		StageManager::newMatchBalls() = inBalls;
	SharedHandleSubmit(inSuccess);
}

void MatchLogic::SharedHandleSubmit(bool inSuccess)
{
	if (!inSuccess)
		return;
	TDDebug::Log("User submitted career score to server with status: True");
	mStartClimaxShot = false;
	OnMatchEnded()();
}

void MatchLogic::DisplayFinalUI()
{
	if (Quests() && !Quests()->IsQuestCompleted())
	{
		StartRoutine(FailMatch(endMatchDelay, !Quests()->IsRoundBasedLevel()));
		return;
	}
	GoOnAfterRound(0.0f);
}

Routine MatchLogic::FailMatch(float inDelay, bool inOutOfKicks)
{
	Phase() = Phase() == MatchPhase::Running ? MatchPhase::Deciding : MatchPhase::Over;		// time that is up doesn't come back
	co_await Seconds{inDelay};
	Phase() = MatchPhase::Over;
	if (matchCrowdAudio)
		matchCrowdAudio->DeInit();
	HideCountDown();
	DisableNPCnPlayer(true);
	DisablePowerUps();
	if (PlayerModelAligner::HasInstance())
		PlayerModelAligner::Instance().SetPositionMode(PositionMode::FailMatch);
	if (scenarioLogic->cam)
		scenarioLogic->cam->SetState(MatchCamera::State::PreKickUnlocked);
	AudioController::PlayVO(Sounds::MatchLoseVOs, "VO", {});
	if (inOutOfKicks)
		AudioController::PlaySFX(Sounds::Lose);
	StopAlarm();
	co_await Seconds{cLossSeen};
	(inOutOfKicks ? OnShowOutOfKicks() : OnShowRoundFailUI())();
}

void MatchLogic::OnCloseOutOfKick()
{
	StopRoutines();													// its end may be on the way
	StartRoutine(EndMatch(0.0f));
}

void MatchLogic::DisableNPCnPlayer(bool inDisablePlayer)
{
	scenarioLogic->RemoveDefendersAndTeammates();
	if (PowerupManager::Instance())
		PowerupManager::Instance()->Deinitialize();					// what still glows would burn on where the ball lay
	const Ref<PrototypePlayer> player = scenarioLogic->player;
	if (!player || !player->ballRigidbody || !player->ghostBall || !scenarioLogic->goalieController)
		return;
	player->ballRigidbody->pObject().pActive(!inDisablePlayer);
	player->ghostBall->pActive(false);
	scenarioLogic->goalieController->pTransform().pPosition(cOutOfSight);
}

void MatchLogic::DisablePowerUps()
{
	if (PowerupManager::Instance())
		PowerupManager::Instance()->DisablePurchasing();
}

// Before the first free kick -----------------------------------------------------------------------------------------

void MatchLogic::ShowCountDown(bool inStatus, bool inTimePurchased)
{
	const MatchType type = StageManager::CurrentMatchType();
	const bool countsKicks = Quests() && Quests()->IsKickQuest();
	if (inStatus && _Countdown)
	{
		scenarioLogic->AcceptingSwipes(false);
		_Countdown->OnCountDownDone.AddOnce(*this, &MatchLogic::HandleOnCountDownDone);
		if (type == MatchType::Vrask || (StageManager::currentStage() != Stage::FTUE && !IsCareer() && !countsKicks))
			_Countdown->ShowCountDown();
	}
	if (!IsCareer())
		return;
	if (inStatus)
		scenarioLogic->AcceptingSwipes(scenarioLogic->pApproachComplete());
	if (_LifeCountPanel)
		_LifeCountPanel->ShowingWorldTour(inStatus && !countsKicks, inTimePurchased);
}

void MatchLogic::HandleOnCountDownDone()
{
	if (_Countdown->IsCountingDown())
		return;
	_Countdown->OnCountDownDone.Remove(*this, &MatchLogic::HandleOnCountDownDone);
	scenarioLogic->OpenAfterCountDown();
}

// Clocks -------------------------------------------------------------------------------------------------------------

void MatchLogic::OnQuestTimerUpdated(float inTimeLeft, int, bool, bool inWarning)
{
	mTimer = inTimeLeft;
	if (inWarning && Phase() == MatchPhase::LastKickCounted && Quests() && !Quests()->IsRoundComplete())
		Phase() = MatchPhase::Running;
}

void MatchLogic::OnQuesTimerFinished()
{
	if (Phase() != MatchPhase::Running)
		return;
	Phase() = MatchPhase::LastKickCounted;
	StopAlarm();
	StopRoutine(mNextScenario);
	scenarioLogic->AcceptingSwipes(false);
	const Ref<CountDown> display = _Countdown;
	if (!display || (Quests() && Quests()->IsQuestCompleted()))
		return OnTimesUp();
	display->OnTimesUpDone.AddOnce(*this, &MatchLogic::OnTimesUp);
	display->ShowTimesUp();
}

void MatchLogic::OnTimesUp()
{
	if (_Countdown)
		_Countdown->OnTimesUpDone.Remove(*this, &MatchLogic::OnTimesUp);
	if (!pIsMatchingEndingNow())
		DisplayFinalUI();
}

void MatchLogic::HandleOnGivingUp()
{
	RecordData();
	Phase() = MatchPhase::Over;
	StopAlarm();
	if (scenarioLogic->goal)
		scenarioLogic->goal->Deinitialize();						// a ball in the air isn't judged any more
}

void MatchLogic::HandleOnContinueRound()
{
	if (StageManager::CurrentMatchType() == MatchType::Vrask)
		return ShowCountDown();										// its clock hasn't started yet
	if (!IsCareer())
		return;
	if (RoundData* round = Quests() ? Quests()->GetRoundData() : nullptr)
		round->Clear();
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())		// once all have heard of it: the new round listens as well
		machine->CallLater(0.0f, Callback<>(*machine, [machine] { machine->ChangeState(States::SinglePlayer); }));
}

/// Timed matches: the rush runs in game time and waits for the first kick, a challenge in real time.
void MatchLogic::RunClock()
{
	const MatchType type = StageManager::CurrentMatchType();
	if (type != MatchType::Challenge && (type != MatchType::Vrask || !QuestTimer::pStartTimer()))
		return;
	const double now = Time::pReal();
	const float passed = type == MatchType::Vrask ? Time::pStep() : static_cast<float>(now - std::exchange(lastChallengeTime, now));
	const float left = Now().TimeRemaining();
	if (left <= 0.0f || pIsMatchingEndingNow() || PauseManager::PauseCallCount() > 0)
		StopAlarm();
	else if (left <= cAlarmTime && !std::exchange(lowTimeAlarmActive, true))
	{
		if (type == MatchType::Vrask)
			AudioController::PlaySFX(cAlarm, "SFX", {.mLoop = true});	// a tick a second
		else
			AudioController::PlayMusic(cAlarm, "Music", {true});
	}
	if (pIsMatchingEndingNow() || !Now().DeductVraskTime(passed))
		return;
	if (type == MatchType::Vrask)
		scenarioLogic->AcceptingSwipes(false);
	StartRoutine(EndOnTime());
}

/// The ball that is in the air still counts.
Routine MatchLogic::EndOnTime()
{
	Phase() = MatchPhase::Over;
	if (_Countdown)
		_Countdown->ShowTimesUp();
	co_await Until{[this] { return !scenarioLogic->Kicked() || scenarioLogic->GoalMissHappened(); }};
	StartRoutine(EndMatch(cTimesUpSeen));
}

void MatchLogic::HideCountDown()
{
	if (_Countdown)
		_Countdown->Stop();
}

void MatchLogic::StopAlarm()
{
	lowTimeAlarmActive = false;
	AudioController::Stop(cAlarm);
}
