#include "economy/purchases/IAPStoreModel.h"

#include "framework/log/KDebug.h"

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
