#pragma once

#include "gameplay/targets/CareerModeRoundData.h"
#include "modes/levels/CareerModeObjectiveTracker.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/Routine.h"

/// Judges a round of a career level: compares what was achieved with what it asks for, and runs its clock.
class CareerModeRoundHandler : public Tracked
{
public:
	CareerModeRoundHandler(CareerModeRoundData inRoundData, ScenarioLogic& inScenarioLogic);

	void	DeInit();
	bool	MeetsAllObjectives() const;
	/// Ends the round when all are met. From when it has enough targets on, its free kicks place none.
	bool	CheckForAllObjectives();
	void	ExtendRound(int inNumberOfShotOrTimeToExtend);			// kicks or seconds
	void	ForceRoundFail();

	Event<bool> OnRoundCompleted;									// won
	Event<Objective::ObjectiveType, float, float> OnObjectiveProgress;		// 0 to 1, and what was reached

	const CareerModeRoundData& pRoundData() const					{ return mRoundData; }
	CareerModeObjectiveTracker& pTracker()							{ return mCareerModeLevelObjectiveTracker; }
	bool	pPauseTimer() const										{ return pauseTimer; }
	void	pPauseTimer(bool inPause)								{ pauseTimer = inPause; }

	OrderedMap<Objective::ObjectiveType, float> _ObjectiveProgress;	// 0 to 1
	int remainingTime = 0;											// seconds
	int mTotalShotsAllowed = 0;

private:
	void	Init();
	void	TrackProgress(Objective::ObjectiveType inType, float inFraction, float)	{ _ObjectiveProgress[inType] = inFraction; }
	void	ResetObjectiveProgress();
	void	OnKick();
	void	OnScenarioCompleted(ScenarioLogic&, bool, bool)			{ mIsBallKicked = false; }
	int		Reached(Objective::ObjectiveType inType) const;
	void	StartClock(int inSeconds);
	void	StopClock();
	Routine	TimeBasedRoundEndAt(int inSeconds);

	CareerModeRoundData mRoundData;
	Ref<ScenarioLogic> mScenarioLogic;
	CareerModeObjectiveTracker mCareerModeLevelObjectiveTracker;
	RoutineHandle mTimeBasedRoundCoroutine;
	bool mIsBallKicked = false;										// and its free kick isn't over
	bool pauseTimer = true;											// until the first kick
};
