// What a kick of a level means: it counts, or the attempt is over.

#include "career/play/CareerModeMatch.h"

#include "career/play/CareerModeUtility.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/powers/StrikoraPowerUpManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "presentation/sound/CrowdAudioController.h"
#include "services/reports/TDAnalyticsManager.h"

static constexpr float cCheckDelay = 0.1f, cFailDelay = 0.5f;		// seconds

void CareerModeMatch::Listen(bool inListens)
{
	if (std::exchange(isOnGoalSubscribed, inListens) == inListens)
		return;
	const auto each = [this, inListens](auto& ioEvent, auto inMethod) { inListens ? ioEvent.Add(*this, inMethod) : ioEvent.Remove(*this, inMethod); };
	each(Goal::OnGoal(), &CareerModeMatch::OnGoal);
	each(Goal::OnMiss(), &CareerModeMatch::OnGoalMiss);
	each(ScenarioLogic::OnKick(), &CareerModeMatch::Onkick);
	each(ScenarioLogic::OnScenarioStart(), &CareerModeMatch::OnScenarioStart);
	each(mMatchLogic->scenarioLogic->OnScenarioComplete, &CareerModeMatch::OnScenarioCompleted);
	if (inListens)
		SetStats();
}

bool CareerModeMatch::AsksForGoals() const
{
	const auto& objectives = CareerModeUtility::_CurrentRoundData()._Objectives;
	return !objectives.empty() && objectives.front()._Objective == Objective::ObjectiveType::Goals;
}

void CareerModeMatch::OnScenarioStart(const std::string&, bool)
{
	SetStats();
	StrikoraPowerUpManager::OnScenarioStart();
}

void CareerModeMatch::Onkick()
{
	++trackKicks;
	checkCollectiable = checkDoRevive = true;
	isScenarioColorCollected = false;
}

void CareerModeMatch::CountHit()
{
	SwazzleGamePlayHud::OnGoal();
	CareerModeUtility::_LastLevelScore() += StageManager::matchStateData().GetLastShotScore();
}

void CareerModeMatch::OnGoal(Ref<Body>)
{
	if (AsksForGoals())
		CountHit();
	else if (checkCollectiable)
		StartRoutine(CheckCollectible());
}

void CareerModeMatch::OnGoalMiss()
{
	if (AsksForGoals())
		OnSwazzleFailed();
	else if (checkCollectiable)
		StartRoutine(CheckCollectible());
}

// Targets ------------------------------------------------------------------------------------------------------------

/// The ball may reach the target a moment after the goal.
Routine CareerModeMatch::CheckCollectible()
{
	co_await Seconds{cCheckDelay};
	if (!checkCollectiable || !mCareerModeRoundHandler)
		co_return;
	if (mCareerModeRoundHandler->pTracker().pTotalCollectiblesCollected != trackKicks)
	{
		TellResult(false);
		OnSwazzleFailed();
	}
	checkCollectiable = false;
}

void CareerModeMatch::OnCollectablesCollected(int inCount)
{
	if (AsksForGoals())
		return;
	const Ref<CrowdAudioController> crowd = mMatchLogic->matchCrowdAudio;
	if (inCount != trackKicks)
	{
		TellResult(false);
		if (crowd)
			crowd->AddMiss();
		OnSwazzleFailed();
	}
	else if (mIsLevelFailed)										// too late
		--mCareerModeRoundHandler->pTracker().pTotalCollectiblesCollected;
	else if (!std::exchange(isScenarioColorCollected, true))
	{
		TellResult(true);
		CountHit();
		if (crowd)
			crowd->AddGoal(true);
		CancelFailInvokes();
	}
	checkCollectiable = false;
}

void CareerModeMatch::TellResult(bool inHit) const
{
	const ScenarioData* scenario = mMatchLogic->scenarioLogic->pScenarioData();
	TDAnalyticsManager::SendCustomEvent("CollectableResult", {{scenario ? scenario->pName() : "", inHit}});
}

// A miss -------------------------------------------------------------------------------------------------------------

void CareerModeMatch::OnSwazzleFailed()
{
	const bool isFirst = trackKicks == 1;
	mMatchLogic->scenarioLogic->AcceptingSwipes(false);
	mMatchLogic->SwazzleNextScenario(false, 0.0f);
	if (mAutoFirstShotRevive.pRunning() || mShowPostMatchFail.pRunning())
		return;
	if (isFirst)
		mAutoFirstShotRevive = CallLater(cFailDelay, CallbackTo<&CareerModeMatch::AutoFirstShotRevive>(*this));
	else
		mShowPostMatchFail = CallLater(cFailDelay, CallbackTo<&CareerModeMatch::ShowPostMatchFail>(*this));
}

/// The target was hit after all.
void CareerModeMatch::CancelFailInvokes()
{
	CallHandle& pending = mAutoFirstShotRevive.pRunning() ? mAutoFirstShotRevive : mShowPostMatchFail;
	if (!pending.pRunning())
		return;
	pending.Stop();
	if (!CheckObjectiveCompleted())
		mMatchLogic->SwazzleNextScenario(true, cFailDelay);
}

void CareerModeMatch::AutoFirstShotRevive()
{
	mMatchLogic->SwazzleNextScenario(true, 0.0f);
	OnLevelRevive()();
	mMatchLogic->LoadScenario(0);
	trackKicks = 0;
}

void CareerModeMatch::OnSwazzleRevive()
{
	if (!std::exchange(checkDoRevive, false))
		return;
	--trackKicks;
	if (mCareerModeRoundHandler)
		--mCareerModeRoundHandler->pTracker().pNumberOfMiss;
	mMatchLogic->SwazzleNextScenario(true, 0.0f);
	mMatchLogic->SwazzleRevive();
	mIsLevelFailed = false;
}

void CareerModeMatch::SkipShot()
{
	const Ref<ScenarioLogic> scenario = mMatchLogic->scenarioLogic;
	mIsLevelFailed = false;
	scenario->GoalMissHappened(false);
	scenario->goal->TriggerGoalForSkipShot();
	if (mCareerModeRoundHandler)
		mCareerModeRoundHandler->pTracker().CollectCollectiableForSkipShot();
	StartRoutine(GoOnAfterSkip());
}

/// The hub steps to the next free kick by itself for the goal that the skip has made. It does so once only if it rests
/// until that goal has been dealt with.
Routine CareerModeMatch::GoOnAfterSkip()
{
	co_await Seconds{2.0f * cCheckDelay};
	if (mCareerModeRoundHandler)
		mMatchLogic->SwazzleNextScenario(true, 0.0f);
}

// The end of a free kick ---------------------------------------------------------------------------------------------

void CareerModeMatch::OnScenarioCompleted(ScenarioLogic&, bool, bool)
{
	StartRoutine(CheckObjectives());
}

Routine CareerModeMatch::CheckObjectives()
{
	co_await Seconds{cCheckDelay};
	CheckObjectiveCompleted();
}
