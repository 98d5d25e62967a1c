#pragma once

#include "economy/PurchaseTypes.h"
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

/// Something that the game sells.
struct MarketItemData
{
	std::string id;													// the game's own
	std::string productID;											// in the platform's store
	std::string iconPath;
	float actualPrice = 0.0f;										// without the discount; shown while the store tells no price
	float discountPercentage = 0.0f;
	bool isOnSale = false;
	std::optional<RewardData::Reward> reward;
	PurchasableType purchasableType = PurchasableType::None;
	std::string titleKey;

	bool HasRewards() const											{ return reward.has_value(); }

	DESCRIBE(MarketItemData, id, productID, iconPath, actualPrice, discountPercentage, isOnSale, reward, purchasableType, titleKey)
};

/// The file "store_data_Plumvane.json".
struct StoreData
{
	std::vector<MarketItemData> marketItems;

	DESCRIBE(StoreData, marketItems)
};
