#pragma once

#include "economy/purchases/StoreData.h"
#include "framework/core/BaseBehaviour.h"

/// What the game sells, as its own file lists it.
class StoreDataModel : public KVModel
{
public:
	// None, with an error line, when there is no such item.
	const MarketItemData* GetMarketItem(const std::string& inProductId) const	{ return Find(&MarketItemData::productID, inProductId); }
	const MarketItemData* GetMarketItemByID(const std::string& inId) const		{ return Find(&MarketItemData::id, inId); }

	std::optional<StoreData> _StoreData;							// none until the file has been read

	DESCRIBE(StoreDataModel, BASE(KVModel))

private:
	const MarketItemData* Find(std::string MarketItemData::* inField, const std::string& inText) const;
};
