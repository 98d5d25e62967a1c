#pragma once

#include "platform/core/Value.h"

/// What a leaderboard tells of a player's result in a match.
struct LBMatchInfo
{
	int highScore = 0;
	std::vector<bool> matchBalls;
	int matchID = 0, stageID = 0, index = 0;

	/// Throws when a member is missing or of another kind.
	static LBMatchInfo FromJson(const Value::Map& inStored);
};
