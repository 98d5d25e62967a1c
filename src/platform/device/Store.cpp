#include "platform/device/Store.h"

#include <algorithm>

void Store::Open(const OrderedMap<std::string, ProductKind>& inProducts)
{
	Answers::Later([] { Get().OnFailed(StoreFailure::PurchasingUnavailable); });
}

const std::vector<StoreProduct>& Store::pProducts() const
{
	static const std::vector<StoreProduct> cNone;
	return cNone;
}

const StoreProduct* Store::Find(const std::string& inId) const
{
	const auto found = std::ranges::find(pProducts(), inId, &StoreProduct::mId);
	return found == pProducts().end() ? nullptr : &*found;
}

void Store::Buy(const std::string& inId)
{
	Answers::Later([inId] { Get().OnPurchaseFailed(inId, PurchaseFailure::PurchasingUnavailable); });
}

void ScriptedStore::Open(const OrderedMap<std::string, ProductKind>& inProducts)
{
	Answers::Later([this, inProducts] {
		if (mOpenFails)
			return OnFailed(*mOpenFails);
		std::vector<StoreProduct> products;
		for (const auto& [id, kind] : inProducts)
		{
			const auto known = std::find_if(mProducts.begin(), mProducts.end(), [&](const StoreProduct& p) { return p.mId == id; });
			products.push_back(known == mProducts.end() ? StoreProduct{.mId = id, .mTitle = "Test purchase", .mPriceText = "TEST"} : *known);
			products.back().mKind = kind;
		}
		mProducts = std::move(products);
		OnOpened();
	});
}

void ScriptedStore::Buy(const std::string& inId)
{
	Answers::Later([this, inId] {
		if (mPurchaseFails)
			return OnPurchaseFailed(inId, *mPurchaseFails);
		if (mDefers)
			return OnDeferred(inId);
		mUnconfirmed.push_back(inId);
		OnPurchased(inId);
	});
}
