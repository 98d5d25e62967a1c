#pragma once

#include "economy/purchases/PurchaseTypes.h"
#include "framework/core/BaseBehaviour.h"

#include <optional>

/// A product as the platform's store describes it to this player.
struct IAPStoreData
{
	std::string productId;
	std::string localizedPriceString;								// "1,09 €"
	std::string localizedTitle;
	std::string isoCurrencyCode;
	std::string localizedDescription;
	double localizedPrice = 0.0;

	DESCRIBE(IAPStoreData, productId, localizedPriceString, localizedTitle, isoCurrencyCode, localizedDescription, localizedPrice)
};

/// What the platform's store has told.
class IAPStoreModel : public KVModel
{
public:
	bool IsReady() const											{ return _StoreData.has_value(); }
	const IAPStoreData* GetStoreData(const std::string& inProductId) const;		// none for an unknown product, and while the store isn't ready

	std::optional<std::vector<IAPStoreData>> _StoreData;			// none until the store is ready
	IAPInitializationFailureReason InitializationFailure{};

	DESCRIBE(IAPStoreModel, BASE(KVModel))
};
