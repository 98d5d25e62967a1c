#pragma once

#include "player/configuration/records/Rewards.h"

/// Rewards that grow with what the player spends until a day.
struct TieredSpender
{
	struct Tier
	{
		int64_t triggerValue = 0;									// from this `playerValue` on
		Rewards rewards;
		std::string featureIconGroup, subIconGroup;					// of the main reward and of the others
		DESCRIBE(Tier, triggerValue, rewards, featureIconGroup, subIconGroup)
	};

	int64_t expires = 0;											// seconds of the server's clock
	std::vector<Tier> tiers;										// rising
	int64_t playerValue = 0;										// spent so far
	int tierIndexUnlocked = 0;										// the highest one

	DESCRIBE(TieredSpender, expires, tiers, playerValue, tierIndexUnlocked)
};
