#pragma once

#include "platform/core/Describe.h"

#include <string>
#include <vector>

/// What the upgrades of a ball cost, step by step.
struct UpgradePath
{
	struct UpgradeRequirements
	{
		int level = 0;												// to which it leads
		int qtyRequired = 0;										// cards
		int softCurrencyCost = 0;
		DESCRIBE(UpgradeRequirements, level, qtyRequired, softCurrencyCost)
	};

	std::string _id;												// "Common"
	std::vector<UpgradeRequirements> levels;						// the first one is level 1 itself, the second leads there from it

	DESCRIBE(UpgradePath, _id, levels)
};

/// What an upgrade to a level is worth, by the ball's rarity.
struct BallXPUpgradeData
{
	int _id = 0;													// the level
	int Common = 0, Rare = 0, Epic = 0;

	DESCRIBE(BallXPUpgradeData, _id, Common, Rare, Epic)
};

struct StatsUpdgradeData
{
	enum class Stats { AllStats, Speed, Curve, Accuracy };

	int _id = 0;
	Stats statsEntry{};
	uint32_t statsValue = 0;

	DESCRIBE(StatsUpdgradeData, _id, AS_NAME(statsEntry), statsValue)
};
