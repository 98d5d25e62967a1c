#pragma once

#include "platform/core/Describe.h"

#include <optional>
#include <string>
#include <vector>

/// An amount of the level mode's money.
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
	/// Money or lives.
	struct Reward
	{
		std::string id;
		std::optional<CurrencyData> currencyData;
		std::optional<int> lives;

		int GetRewardCount() const;									// how much of either

		DESCRIBE(Reward, id, SKIP_UNSET(currencyData), SKIP_UNSET(lives))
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
