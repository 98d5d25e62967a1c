#pragma once

#include "platform/core/Describe.h"

#include <optional>
#include <string>
#include <vector>

/// An amount of money: the level mode's coins, or the menu's gems.
struct CurrencyData
{
	enum class CurrencyType { SoftCurrency, HardCurrency };

	CurrencyType currencyType{};
	int value = 0;

	DESCRIBE(CurrencyData, currencyType, value)
};

/// Rewards as files list them.
struct RewardData
{
	/// Money, lives, and what else is sold for real money.
	struct Reward
	{
		std::string id;
		std::optional<CurrencyData> currencyData;
		std::optional<int> lives;
		std::optional<int> energy, unlimitedEnergy;					// points, and seconds without limit
		std::optional<std::string> good;							// the id of one of the catalogue: all that it holds
		bool noAds = false;

		int GetRewardCount() const;									// how much money, or how many lives

		DESCRIBE(Reward, id, SKIP_UNSET(currencyData), SKIP_UNSET(lives), SKIP_UNSET(energy), SKIP_UNSET(unlimitedEnergy), SKIP_UNSET(good), noAds)
	};
	struct GameItemReward
	{
		std::string gameItemKey;
		int levelToRewardAt = 0;

		DESCRIBE(GameItemReward, gameItemKey, levelToRewardAt)
	};

	std::vector<Reward> rewards;
	OrderedMap<std::string, GameItemReward> gameItemRewards;

	DESCRIBE(RewardData, rewards, gameItemRewards)
};
