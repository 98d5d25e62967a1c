#include "economy/stores/NoAdsItem.h"

#include "modes/levels/SwazzleManager.h"
#include "platform/core/Text.h"
#include "platform/device/Adverts.h"

REGISTER(NoAdsItem)

void NoAdsItem::Created()
{
	BaseBehaviour::Created();
	if (mSigNoAdsPurchased)
		mSigNoAdsPurchased->AddListener(*this, &NoAdsItem::HandlePurchased);
}

void NoAdsItem::Started()
{
	pObject().pActive(!SwazzleManager::Instance().userData.IsAdsRemoved);
}

void NoAdsItem::HandlePurchased(bool inRemoved)
{
	SwazzleManager::Instance().userData.IsAdsRemoved = inRemoved;
	Log::Info(Format("NoAdsItem : {0}", inRemoved));
	if (!inRemoved)
		return;
	pObject().pActive(false);
	Adverts::Get().ShowBanner(false);
}
