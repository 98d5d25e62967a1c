#pragma once

#include "platform/core/Describe.h"

enum class MultiplayerMatchResult { Won, Lost, Tie };

/// One side's live score in a match against another.
struct MultiplayerScoreCard
{
	std::string _Name;
	int _Score = 0;
	int _AttemptedShots = 0, _GoalsScored = 0;
	int _MaxComboAchieved = 0;										// the highest multiplier
	int _Reward = 0;
	MultiplayerMatchResult _MatchStatus = MultiplayerMatchResult::Lost;
	int _Streak = 0;												// goals in a row
	int _CurrentShotScore = 0;
	int mMultiplier = 1;											// of the current shot

	/// Counts one shot: 0 for a miss, or the points of its zone. They double once more goals in a row than allowed have scored.
	void Count(int inScore, int inMaxMultiplierAllowed);

	DESCRIBE(MultiplayerScoreCard, _Name, _Score, _AttemptedShots, _GoalsScored, _MaxComboAchieved, _Reward, AS_NAME(_MatchStatus), _Streak, _CurrentShotScore)
};
