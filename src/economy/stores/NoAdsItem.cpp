#include "economy/stores/NoAdsItem.h"

#include "platform/core/Text.h"
#include "platform/device/Store.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(NoAdsItem)

void NoAdsItem::Created()
{
	BaseBehaviour::Created();
	if (mSigNoAdsPurchased)
		mSigNoAdsPurchased->AddListener(*this, &NoAdsItem::HandlePurchased);
	UserData::mPlayer().OnAdsPurchased.Add(*this, [this](bool inShowAds) { HandlePurchased(!inShowAds); });		// also without the popup
}

void NoAdsItem::Started()
{
	ShowIfSold();
	Store::Get().OnOpened.AddOnce(*this, &NoAdsItem::ShowIfSold);	// the platform may answer late
}

void NoAdsItem::ShowIfSold()
{
	pObject().pActive(!SwazzleManager::Instance().userData.IsAdsRemoved && Store::Get().Find(_ProductId));
}

void NoAdsItem::HandlePurchased(bool inRemoved)
{
	Log::Info(Format("NoAdsItem : {0}", inRemoved));
	pObject().pActive(!inRemoved);
}
