#include "economy/StoreDataModel.h"

#include "framework/log/KDebug.h"

int RewardData::Reward::GetRewardCount() const
{
	if (currencyData)
		return currencyData->value;
	if (!lives)
		KDebug::LogError("One of the reward items must have a value");
	return lives.value_or(0);
}

const MarketItemData* StoreDataModel::Find(std::string MarketItemData::* inField, const std::string& inText) const
{
	if (_StoreData)
		for (const MarketItemData& item : _StoreData->marketItems)
			if (item.*inField == inText)
				return &item;
	KDebug::LogError("Could not find product for " + inText, KDebug::Mask::Purchasing);
	return nullptr;
}
