#include "economy/purchases/StoreRedirector.h"

#include "framework/assets/ProductSettings.h"
#include "platform/device/Device.h"

void StoreRedirector::RedirectUserToRespectedStore()
{
	const Ref<ProductSettings> settings = ProductSettings::pInstance();
	if (settings && !settings->_StorePage.empty())
		Device::Get().OpenAddress(settings->_StorePage);
	else
		Log::Warning("The product's settings name no page in the store");
}
