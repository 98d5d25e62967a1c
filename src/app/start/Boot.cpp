#include "app/start/Boot.h"

#include "app/start/SplashScreen.h"
#include "framework/assets/ResourceManager.h"
#include "player/levels/SwazzleManager.h"
#include "services/adverts/TDAdManager.h"
#include "services/publisher/GameApplication.h"
#include "services/publisher/PlumvaneNativeAndroid.h"
#include "services/publisher/PlumvaneWrapperVantor.h"

REGISTER(Boot)

void Boot::Created()
{
	GameApplication::SetWrapper(std::make_unique<PlumvaneWrapperVantor>(PlumvaneWrapperVantor::SettingsOfBuild()));
	GameApplication::SetNative(std::make_unique<PlumvaneNativeAndroid>());
	PlumvaneLog::pEnabled(true);
}

void Boot::Started()
{
	TDAdManager::Init();
	StartRoutine(Run());
}

Routine Boot::Run()
{
	if (splash)
		splash->PlayShowAnimation();
	GameApplication& publisher = GameApplication::Instance();
	publisher.Load();
	while (!publisher.HasLoaded())
		co_await NextFrame{};
	if (!SwazzleManager::Instance().userData.IsAdsRemoved)			// who has paid for no adverts sees none
		publisher.ShowBanner();
	co_await Seconds{1.0f};
	while (splash && !ResourceManager::pUiLoadingScreen())			// which shows the same logo
		co_await NextFrame{};
	if (splash)
		splash->PlayHideAnimation();
}
