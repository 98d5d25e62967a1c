#include "modes/levels/CareerModeRoundHandler.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "modes/levels/CareerModeUtility.h"

CareerModeRoundHandler::CareerModeRoundHandler(CareerModeRoundData inRoundData, ScenarioLogic& inScenarioLogic)
	: mRoundData(std::move(inRoundData)), mScenarioLogic(inScenarioLogic)
{
	Init();
}

void CareerModeRoundHandler::Init()
{
	if (mRoundData._MatchType == CareerModeRoundData::MatchType::TimeBased)
		StartClock(mRoundData._MaxTimeAllowed);
	ResetObjectiveProgress();
	OnObjectiveProgress.Add(*this, &CareerModeRoundHandler::TrackProgress);
	mScenarioLogic->OnScenarioComplete.Add(*this, &CareerModeRoundHandler::OnScenarioCompleted);
	ScenarioLogic::OnKick().Add(*this, &CareerModeRoundHandler::OnKick);
	mTotalShotsAllowed = mRoundData._MaxNumberOfShotsAllowed;
}

void CareerModeRoundHandler::DeInit()
{
	StopClock();
	remainingTime = 0;
	if (mScenarioLogic)
		mScenarioLogic->OnScenarioComplete.Remove(*this, &CareerModeRoundHandler::OnScenarioCompleted);
	ScenarioLogic::OnKick().Remove(*this, &CareerModeRoundHandler::OnKick);
	mCareerModeLevelObjectiveTracker.DeInit();
	OnObjectiveProgress.Remove(*this, &CareerModeRoundHandler::TrackProgress);
}

void CareerModeRoundHandler::ResetObjectiveProgress()
{
	using enum Objective::ObjectiveType;
	_ObjectiveProgress.clear();
	for (const Objective::ObjectiveType type : {Collectibles, CollectShields, Goals, Score})
		_ObjectiveProgress[type] = 0.0f;
}

void CareerModeRoundHandler::OnKick()
{
	pauseTimer = false;
	mIsBallKicked = true;
}

int CareerModeRoundHandler::Reached(Objective::ObjectiveType inType) const
{
	const CareerModeObjectiveTracker& tracker = mCareerModeLevelObjectiveTracker;
	switch (inType)
	{
		case Objective::ObjectiveType::Goals:			return tracker.pNumberOfGoals;
		case Objective::ObjectiveType::Score:			return tracker.pTotalScore;
		case Objective::ObjectiveType::Collectibles:	return tracker.pTotalCollectiblesCollected;
		case Objective::ObjectiveType::CollectShields:	return tracker.pShieldsCollected;
	}
	return 0;
}

bool CareerModeRoundHandler::MeetsAllObjectives() const
{
	return std::ranges::all_of(mRoundData._Objectives, [this](const Objective& inObjective) { return Reached(inObjective._Objective) >= inObjective._TargetNumber; });
}

bool CareerModeRoundHandler::CheckForAllObjectives()
{
	const bool all = MeetsAllObjectives();
	bool collectiblesDone = true;
	for (const Objective& objective : mRoundData._Objectives)
	{
		const int reached = Reached(objective._Objective);
		const bool isMet = reached >= objective._TargetNumber;
		collectiblesDone = collectiblesDone && (isMet || objective._Objective != Objective::ObjectiveType::Collectibles);
		const float part = objective._TargetNumber > 0 ? static_cast<float>(reached) / static_cast<float>(objective._TargetNumber) : 1.0f;
		OnObjectiveProgress(objective._Objective, std::clamp(part, 0.0f, 1.0f), static_cast<float>(reached));
	}
	if (collectiblesDone)
		CurrentRound::Placed() = CollectibleType::NONE;
	if (all)
	{
		StopClock();												// a listener may end this handler
		OnRoundCompleted(true);
	}
	return all;
}

void CareerModeRoundHandler::ForceRoundFail()
{
	Log::Error("---------------->ForceRoundFail");
	OnRoundCompleted(false);
}

void CareerModeRoundHandler::ExtendRound(int inNumberOfShotOrTimeToExtend)
{
	mIsBallKicked = false;
	if (mRoundData._MatchType != CareerModeRoundData::MatchType::ShotBased)
		return StartClock(inNumberOfShotOrTimeToExtend);
	mCareerModeLevelObjectiveTracker.pNumberOfMiss = mTotalShotsAllowed - mCareerModeLevelObjectiveTracker.pNumberOfGoals;
	mTotalShotsAllowed += inNumberOfShotOrTimeToExtend;
}

void CareerModeRoundHandler::StartClock(int inSeconds)
{
	StopClock();
	mTimeBasedRoundCoroutine = Routines::Start(*this, TimeBasedRoundEndAt(inSeconds));
}

void CareerModeRoundHandler::StopClock()
{
	mTimeBasedRoundCoroutine.Stop();
}

Routine CareerModeRoundHandler::TimeBasedRoundEndAt(int inSeconds)
{
	remainingTime = inSeconds;
	while (remainingTime >= 0)
	{
		if (pauseTimer)
			co_await Until{[this] { return !pauseTimer; }};
		co_await Seconds{1.0f};
		--remainingTime;
	}
	if (mIsBallKicked)												// a goal in the last second counts
		co_await Until{[this] { return !mIsBallKicked; }};
	if (OnRoundCompleted.pHasListeners() && !CheckForAllObjectives())
		OnRoundCompleted(false);
}
