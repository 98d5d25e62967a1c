#include "economy/stores/UiNoAdsStore.h"

#include "platform/device/Device.h"

REGISTER(UiNoAdsStore)

void UiNoAdsStore::InitStore(const std::string& inPurchaseItemId, Callback<> inOnPurchase)
{
	OnPurchaseCallBack = std::move(inOnPurchase);
	if (const MarketItemData* item = mStoreDataModel->GetMarketItemByID(inPurchaseItemId))
		productID = item->productID;
}

void UiNoAdsStore::OnPurchaseComplete(bool inSuccessful)
{
	if (inSuccessful)
		ThankForPurchase();
	UIIAPBase::OnPurchaseComplete(inSuccessful);
}

void UiNoAdsStore::OnHidden()
{
	UIIAPBase::OnHidden();
	std::exchange(OnPurchaseCallBack, {})();
}

void UiNoAdsStore::OnClickPrivacyPolicy()							{ Device::Get().OpenAddress(_PrivacyAddress); }
void UiNoAdsStore::OnClickTermsOfService()							{ Device::Get().OpenAddress(_TosAddress); }
