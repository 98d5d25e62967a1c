#pragma once

#include "platform/core/Describe.h"

#include <string>

/// How far the player has got in one challenge.
struct ChallengeData
{
	enum class ChallengeProgress { Expired, InProgress, YetToStart, Completed };

	std::string ChallengeId;
	int TotalMatchesPlayed = 0, TotalLosses = 0;
	ChallengeProgress ChallengeProgressData{};
	int ClaimedReward = 0;											// how many

	DESCRIBE(ChallengeData, ChallengeId, TotalMatchesPlayed, TotalLosses, ChallengeProgressData, ClaimedReward)
};
