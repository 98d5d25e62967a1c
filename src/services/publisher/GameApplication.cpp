#include "services/publisher/GameApplication.h"

#include "platform/audio/Mixer.h"
#include "services/publisher/PlumvaneWrapperVantor.h"

REGISTER(GameApplication)

namespace
{
	struct Installed
	{
		std::unique_ptr<PlumvaneWrapperBase> mWrapper;
		std::unique_ptr<PlumvaneNativeBase> mNative;
	};
}

void GameApplication::SetWrapper(std::unique_ptr<PlumvaneWrapperBase> inWrapper)
{
	if (auto& wrapper = State<Installed>().mWrapper; !wrapper)		// adverts go on when the first scene comes again
		wrapper = std::move(inWrapper);
}

void GameApplication::SetNative(std::unique_ptr<PlumvaneNativeBase> inNative)		{ State<Installed>().mNative = std::move(inNative); }

PlumvaneWrapperBase& GameApplication::GetWrapper()
{
	auto& wrapper = State<Installed>().mWrapper;
	if (!wrapper)
		wrapper = std::make_unique<PlumvaneWrapperVantor>(PlumvaneWrapperVantor::SettingsOfBuild());
	return *wrapper;
}

PlumvaneNativeBase& GameApplication::GetNative()
{
	auto& native = State<Installed>().mNative;
	if (!native)
		native = std::make_unique<PlumvaneNativeBase>();
	return *native;
}

void GameApplication::Load()
{
	if (std::exchange(mHasStarted, true))
		return;
	PlumvaneWrapperBase& wrapper = GetWrapper();
	wrapper.CrashReport_Initialize();
	wrapper.Attribution_Connect();
	wrapper.Ads_LoadBannerPluginsForAdUnits();
	wrapper.Ads_LoadInterstitialPluginsForAdUnits();
	wrapper.Ads_LoadRewardedVideoPluginsForAdUnits();
	wrapper.Ads_Setup();
	StartRoutine(LoadServices());
}

Routine GameApplication::LoadServices()
{
	co_await Until{[] { return GetWrapper().Ads_CreatePlatformApi().pLoaded(); }};
	GetWrapper().Tracking_EnableSendingImpressionData();
	OnAdvertOnScreen().Add(*this, [](bool inOnScreen) { Mixer::pMasterVolume(inOnScreen ? 0.0f : 1.0f); });		// it has sounds of its own
	mAdverts.Start(GetWrapper());
	mHasLoaded = true;
}
