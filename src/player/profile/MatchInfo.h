#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Value.h"

#include <vector>

/// What the player has reached in a match. The profile keeps them in the order of all matches.
struct MatchInfo
{
	uint32_t highScore = 0;
	std::vector<Value> matchBalls;									// three flags, or none yet
	int matchID = 0, stageID = 0, index = 0;
	bool bagAwarded = false;

	/// Throws when a member is missing or of another kind.
	static MatchInfo FromJson(const Value& inStored);
	int CountBalls() const;

	DESCRIBE(MatchInfo, highScore, matchBalls, matchID, stageID, index, bagAwarded)
};
