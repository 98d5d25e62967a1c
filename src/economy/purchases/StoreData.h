#pragma once

#include "economy/purchases/PurchaseTypes.h"
#include "economy/purchases/RewardData.h"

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
