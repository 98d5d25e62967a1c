#include "economy/purchases/IAPStoreModel.h"

#include "framework/log/KDebug.h"
#include "platform/device/Store.h"
#include "platform/ui/Localization.h"

#include <algorithm>

const IAPStoreData* IAPStoreModel::GetStoreData(const std::string& inProductId) const
{
	if (!_StoreData)
		return nullptr;
	for (const IAPStoreData& product : *_StoreData)
		if (product.productId == inProductId)
			return &product;
	KDebug::LogException("Could not find IAPStoreData for " + inProductId);
	return nullptr;
}

std::string PriceInStore(const std::string& inProductId)
{
	const auto& products = Store::Get().pProducts();
	const auto product = std::ranges::find(products, inProductId, &StoreProduct::mId);
	return product == products.end() ? Localization::Text("no_store") : product->mPriceText;
}
