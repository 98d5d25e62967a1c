#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/MatchTypes.h"

#include <vector>

/// How often the player tried the matches of a kind.
struct TDUserAttemptsData
{
	std::vector<int> _FirstAttempt, _ReplayAttempt;
	MatchType _MatchType{};

	DESCRIBE(TDUserAttemptsData, _FirstAttempt, _ReplayAttempt, _MatchType)
};
