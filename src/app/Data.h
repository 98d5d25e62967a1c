#pragma once

#include <vector>

/// Settings and counters that are stored beside the profile.
struct PersistentData
{
	bool hardGoalies = false;										// for developers: the keeper plays at its scene's difficulty
	int score = 0;													// of all goals, for this run
	int challengeScore = 0;
	std::vector<int> LevelAttempts, LevelSuccessAttempts, LevelFailedAttempts;		// by match
};

class Data
{
public:
	static PersistentData& Persistent();
	static void Save()												{ }		// kept for this run only
};
