#pragma once

#include "gameplay/powers/PowerupType.h"
#include "platform/core/Describe.h"
#include "player/configuration/records/CurrencyType.h"

#include <string>
#include <vector>

/// What one use of a power-up costs.
struct PowerUpCostDetail
{
	CurrencyType _CurrencyType{};
	int _Cost = 0;
	int _NumberOfCharges = 0;
	float _Duration = 0.0f;

	DESCRIBE(PowerUpCostDetail, NAMED(_CurrencyType, "CurrencyType"), NAMED(_Cost, "Cost"), NAMED(_NumberOfCharges, "NumOfCharges"), NAMED(_Duration, "Duration"))
};

/// How a power-up is sold.
struct PowerUpUsageDetail
{
	PowerupType _Type = PowerupType::Undefined;
	std::string _SpriteName;
	std::string _Description;
	bool _ShowInShop = true;
	bool _IsActiveBooster = true;
	float _PercentageIncreaseInStat = 0.0f;
	std::vector<PowerUpCostDetail> _CostDetail;						// of the first use, the second and so on

	int mUsed = 0;													// in this run

	DESCRIBE(PowerUpUsageDetail, NAMED(_Type, "PowerupType"), NAMED(_SpriteName, "SpriteName"), NAMED(_Description, "Description"), NAMED(_ShowInShop, "ShowInShop"),
			 NAMED(_IsActiveBooster, "IsActiveBooster"), NAMED(_PercentageIncreaseInStat, "PercentageIncreaseInStat"), FLAT(_CostDetail, "PowerUpCostDetail"))
};

/// From which match of the career on a power-up can be bought.
struct PowerUpUnLockData
{
	int _UnlocksAtLevelIdx = 0;
	PowerupType _Type = PowerupType::Undefined;

	DESCRIBE(PowerUpUnLockData, _UnlocksAtLevelIdx, AS_NAME(_Type))
};

/// The file "booster_data.xml".
struct BoosterPricingData
{
	std::vector<PowerUpUsageDetail> _BoosterData;
	float _CountDownHoldTime = 10.0f;

	DESCRIBE(BoosterPricingData, FLAT(_BoosterData, "BoosterData"), NAMED(_CountDownHoldTime, "CountDownHoldTime"))
};
