#include "economy/purchases/IAPStoreModel.h"

#include "framework/log/KDebug.h"
#include "platform/device/Store.h"
#include "platform/ui/Button.h"
#include "platform/ui/Localization.h"
#include "ui/panels/ScreenParts.h"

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

void ShowPriceInStore(Label& ioPrice, const std::string& inProductId)
{
	const auto& products = Store::Get().pProducts();
	const auto product = std::ranges::find(products, inProductId, &StoreProduct::mId);
	const bool isThere = product != products.end();
	ioPrice.pText(isThere ? product->mPriceText : Localization::Text("no_store"));
	if (const Ref<Button> button = ioPrice.Above<Button>())
		Paint(button->pObject(), isThere ? ButtonLook::GoesOn : ButtonLook::Unavailable);
}
