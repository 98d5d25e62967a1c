// What a kick of a level means: it counts, or the attempt is over.

#include "modes/levels/CareerModeMatch.h"

#include "avatar/figure/Mannequin.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/StrikoraPowerUpManager.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "modes/levels/TargetRule.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "player/reports/TDAnalyticsManager.h"
#include "presentation/sound/CrowdAudioController.h"

static constexpr float cCheckDelay = 0.1f, cFailDelay = 0.5f;		// seconds

void CareerModeMatch::Listen(bool inListens)
{
	if (std::exchange(isOnGoalSubscribed, inListens) == inListens)
		return;
	const Listening each{*this, inListens};
	each(Goal::OnGoal(), &CareerModeMatch::OnGoal);
	each(Goal::OnMiss(), &CareerModeMatch::OnGoalMiss);
	each(ScenarioLogic::OnKick(), &CareerModeMatch::Onkick);
	each(ScenarioLogic::OnScenarioStart(), &CareerModeMatch::OnScenarioStart);
	each(mMatchLogic->scenarioLogic->OnScenarioComplete, &CareerModeMatch::OnScenarioCompleted);
	each(Mannequin::Instance().OnBallEquipped, &CareerModeMatch::OnBallEquipped);
	if (inListens)
		SetStats();
}

void CareerModeMatch::OnScenarioStart(const std::string&, bool)
{
	SetStats();
	StrikoraPowerUpManager::OnScenarioStart();
}

void CareerModeMatch::Onkick()
{
	++CurrentRound::Kicks();
	if (float& began = CareerModeUtility::mLevelBegan(); began == 0.0f)
		began = Time::pGame();
	checkDoRevive = true;
	mHasHit = false;
	if (const Ref<Goal> goal = mMatchLogic->scenarioLogic->goal)
		goal->pCounts(!CurrentRound::AsksForTargets());
}

void CareerModeMatch::OnGoal(Ref<Body>)
{
	if (!CurrentRound::AsksForTargets())
		SwazzleGamePlayHud::OnGoal();
	if (!MatchLogic::pIsMatchOngoing())								// a skipped shot is worth nothing
		return;
	CareerModeUtility::_LastLevelScore() += StageManager::matchStateData().GetLastShotScore();
	Praise();
}

void CareerModeMatch::OnGoalMiss()
{
	if (mHasHit)
		return Praise();											// it counts without the goal, too
	if (mMatchLogic->shotFeedbackPanel)
		mMatchLogic->shotFeedbackPanel->HandleOnMiss();
	if (CurrentRound::AsksForTargets())
	{
		TellResult(false);
		if (mMatchLogic->matchCrowdAudio)
			mMatchLogic->matchCrowdAudio->AddMiss();
	}
	OnSwazzleFailed();
}

void CareerModeMatch::Praise() const
{
	const CollectibleType target = CurrentRound::AsksForTargets() ? CurrentRound::Data()._CollectibleType : CollectibleType::NONE;
	if (mMatchLogic->shotFeedbackPanel)
		mMatchLogic->shotFeedbackPanel->HandleOnGoal(target == CollectibleType::NONE ? ShotFeedbackPanel::GetStreakText() : target == CollectibleType::CollectableRing ? "ring_hit" :
			target == CollectibleType::CollectableColor ? "color_hit" : "target_hit");
}

// Targets ------------------------------------------------------------------------------------------------------------

void CareerModeMatch::OnCollectablesCollected(int inCount)
{
	if (!CurrentRound::AsksForTargets())
		return;
	const Ref<Goal> goal = mMatchLogic->scenarioLogic->goal;
	switch (JudgeTarget(inCount, CurrentRound::Kicks(), mIsLevelFailed, mHasHit))
	{
		case TargetVerdict::Wrong:
			return goal->TriggerMiss();
		case TargetVerdict::TooLate:
			--mCareerModeRoundHandler->pTracker().pTotalCollectiblesCollected;
			return;
		case TargetVerdict::Known:
			return;
		case TargetVerdict::Hit:
			mHasHit = true;
			TellResult(true);
			SwazzleGamePlayHud::OnGoal();
			if (mMatchLogic->matchCrowdAudio)
				mMatchLogic->matchCrowdAudio->AddGoal(true);
			goal->pCounts(true);
			CancelFailInvokes();
	}
}

void CareerModeMatch::TellResult(bool inHit) const
{
	const ScenarioData* scenario = mMatchLogic->scenarioLogic->pScenarioData();
	TDAnalyticsManager::SendCustomEvent("CollectableResult", {{scenario ? scenario->pName() : "", inHit}});
}

// A miss -------------------------------------------------------------------------------------------------------------

void CareerModeMatch::OnSwazzleFailed()
{
	const bool isFirst = CurrentRound::Kicks() == 1;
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
	StrikoraPowerUpManager::OnShotTakenBack();
	OnLevelRevive()();
	mMatchLogic->LoadScenario(0);
	CurrentRound::Kicks() = 0;
}

void CareerModeMatch::OnSwazzleRevive()
{
	if (!std::exchange(checkDoRevive, false))
		return;
	StrikoraPowerUpManager::OnShotTakenBack();
	--CurrentRound::Kicks();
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
	scenario->TakeBackVerdict();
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
	if (mCareerModeRoundHandler && mCareerModeRoundHandler->MeetsAllObjectives())
		State<MatchFlags>().mPhase = MatchPhase::LastKickCounted;	// it counts in a moment: until then nobody gives it up
	StartRoutine(CheckObjectives());
}

Routine CareerModeMatch::CheckObjectives()
{
	co_await Seconds{cCheckDelay};
	CheckObjectiveCompleted();
}
