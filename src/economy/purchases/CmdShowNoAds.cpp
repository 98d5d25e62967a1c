#include "economy/purchases/CmdShowNoAds.h"

#include "economy/stores/UiNoAdsStore.h"
#include "ui/panels/GuiManager.h"

void CmdShowNoAds::Execute()
{
	if (!NoAdsPackName.empty())										// it is open already
		return;
	const MarketItemData* item = mStoreDataModel->GetMarketItemByID("tandstrikorasubscription");
	if (!item)
	{
		mCallback();
		return Release();
	}
	mAnswer = mCallback;
	mItemId = item->id;
	NoAdsPackName = item->productID;
	mSigPurchaseSuccessful->AddListener(*this, &CmdShowNoAds::HandlePurchased);
	mSigLoadAssetFromBundle->Dispatch("strikoraui/Panel - Remove Ads Popup", GuiManager::Instance()._Root, true, CallbackTo<&CmdShowNoAds::HandleLoaded>(*this));
}

void CmdShowNoAds::HandleLoaded(Ref<SceneObject> inPanel)
{
	const Ref<UiNoAdsStore> store = inPanel ? inPanel->Get<UiNoAdsStore>() : Ref<UiNoAdsStore>();
	if (!store)
		return HandleClosed();
	store->InitStore(mItemId, CallbackTo<&CmdShowNoAds::HandleClosed>(*this));
	store->Show(true);
}

void CmdShowNoAds::HandlePurchased(const std::string& inProductId)
{
	if (inProductId == NoAdsPackName)
		mSigNoAdsPurchased->Dispatch(true);
}

void CmdShowNoAds::HandleClosed()
{
	mSigPurchaseSuccessful->RemoveListener(*this, &CmdShowNoAds::HandlePurchased);
	NoAdsPackName.clear();
	std::exchange(mAnswer, {})();
	Release();
}
