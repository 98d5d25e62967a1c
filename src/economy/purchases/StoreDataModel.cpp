#include "economy/purchases/StoreDataModel.h"

#include "framework/log/KDebug.h"

const MarketItemData* StoreDataModel::Find(std::string MarketItemData::* inField, const std::string& inText) const
{
	if (_StoreData)
		for (const MarketItemData& item : _StoreData->marketItems)
			if (item.*inField == inText)
				return &item;
	KDebug::LogError("Could not find product for " + inText, KDebug::Mask::Purchasing);
	return nullptr;
}
