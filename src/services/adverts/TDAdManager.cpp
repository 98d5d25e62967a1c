#include "services/adverts/TDAdManager.h"

#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"

#include <algorithm>

namespace
{
	struct Slot
	{
		std::unique_ptr<TDAdManager> Instance;
		Event<const RewardHandler&> OnRewardingFromOfferwall;
	};

	std::vector<std::shared_ptr<iAds>> ConfiguredNetworks()			{ return {}; }		// of this build
}

Event<const RewardHandler&>& TDAdManager::OnRewardingFromOfferwall()	{ return State<Slot>().OnRewardingFromOfferwall; }
TDAdManager* TDAdManager::Instance()								{ return State<Slot>().Instance.get(); }

// The networks -------------------------------------------------------------------------------------------------------

void TDAdManager::Init()
{
	State<Slot>().Instance = std::make_unique<TDAdManager>();
	InitializeAdsProvider();
}

void TDAdManager::InitializeAdsProvider()
{
	if (!ConnectivityMonitor::pIsInternetAvailable())
		return;
	for (const std::shared_ptr<iAds>& network : ConfiguredNetworks())
	{
		network->Init({}, {});
		RegisterManager(network->CurrentAdsProvider(), network);
		network->FetchAds(AdType::RewardVideo);
		network->FetchAds(AdType::Interstitial);
	}
}

void TDAdManager::RegisterManager(AdsProvider inKey, std::shared_ptr<iAds> inAdMediator)
{
	TDAdManager* manager = Instance();
	if (!manager)
		return TDDebug::LogError("Ads manager instance is not found ");
	const std::string key = EnumName(inKey);
	if (manager->mAdsManager.contains(key))
		TDDebug::LogError("Ad manager is already in the dictionary , Please check the Key :" + key);
	else
		manager->mAdsManager[key] = std::move(inAdMediator);
}

iAds* TDAdManager::Find(AdsProvider inProvider)
{
	if (!Instance())
		return nullptr;
	const auto& networks = Instance()->mAdsManager;
	const auto found = networks.find(EnumName(inProvider));
	return found == networks.end() ? nullptr : found->second.get();
}

void TDAdManager::OnApplicationPause(bool inPause)
{
	if (Instance())
		for (const auto& [key, network] : Instance()->mAdsManager)
			network->OnApplicationPause(inPause);
}

void TDAdManager::FetchAds()
{
	if (Instance())
		for (const auto& [key, network] : Instance()->mAdsManager)
			network->FetchAds(AdType::RewardVideo);
}

// Showing ------------------------------------------------------------------------------------------------------------

bool TDAdManager::CanShow(AdsProvider inProvider, std::string& outKey)
{
	outKey.clear();
	const auto missing = [](const std::string& inWhat) {
		Log::Info(inWhat);
		return false;
	};
	if (!ConnectivityMonitor::pIsInternetAvailable())
		return missing("No internet connection");
	if (!Instance())
		return missing("Ads manager instance is not found ");
	outKey = EnumName(inProvider);
	return Find(inProvider) || missing(outKey + "Ad provider is not added, please check the key");
}

void TDAdManager::ShowBannerAd(AdsProvider inProvider, AdStateHandler inHandler, Ref<SceneObject> inObject)
{
	if (std::string key; CanShow(inProvider, key))
		Find(inProvider)->ShowBannerAd(inObject, inHandler);
	else
		inHandler(AdState::AdFailedToLoad, AdType::Banner, {});
}

void TDAdManager::ShowInterstitialAd(AdsProvider inProvider, AdStateHandler inHandler, Ref<SceneObject> inObject)
{
	if (std::string key; CanShow(inProvider, key))
		Find(inProvider)->ShowInterstitialAd(inObject, inHandler);
	else
		inHandler(AdState::AdFailedToLoad, AdType::Interstitial, {});
}

void TDAdManager::ShowVideoAd(AdsProvider inProvider, AdStateHandler inHandler)
{
	if (std::string key; CanShow(inProvider, key))
		Find(inProvider)->ShowVideoAd(inHandler);
	else
		inHandler(AdState::AdFailedToLoad, AdType::Video, {});
}

void TDAdManager::ShowRewardAd(AdsProvider inProvider, AdStateHandler inHandler, RewardHandler inRewardHandler, bool inShowNativeRewardMsg, const std::string& inLocation)
{
	std::string key;
	if (!CanShow(inProvider, key))
		return inHandler(AdState::AdFailedToLoad, AdType::RewardVideo, inLocation);
	Find(inProvider)->FetchAds(AdType::RewardVideo);
	Find(inProvider)->ShowRewardVideo({}, inHandler, inRewardHandler, inShowNativeRewardMsg);
}

void TDAdManager::ShowOfferwall(const std::string& inCurrencyName, AdsProvider inProvider, AdStateHandler inHandler, RewardHandler inRewardHandler)
{
	if (std::string key; CanShow(inProvider, key))
		Find(inProvider)->ShowOfferwall(inCurrencyName, inHandler, inRewardHandler);
	else
		inHandler(AdState::AdFailedToLoad, AdType::Offerwall, {});
}

void TDAdManager::ShowUnConditionalInterstitialAd(AdsProvider inProvider, AdStateHandler inHandler)
{
	if (iAds* network = Find(inProvider))
		network->ShowInterstitialAd({}, inHandler);
	else
		inHandler(AdState::AdFailedToLoad, AdType::Interstitial, {});
}

void TDAdManager::HideBannedAd(AdsProvider inProvider)
{
	if (iAds* network = Find(inProvider))
		network->HideBannerAd();
}

void TDAdManager::DestroyBannerAd(AdsProvider inProvider)
{
	if (iAds* network = Find(inProvider))
		network->DestroyBanner();
}

void TDAdManager::DestroyInterstatialAd(AdsProvider inProvider)
{
	if (iAds* network = Find(inProvider))
		network->DestroyInterstitial();
}

// Questions ----------------------------------------------------------------------------------------------------------

bool TDAdManager::IsAdLoaded(AdsProvider inProvider, AdType inType)
{
	iAds* network = Find(inProvider);
	return network && network->IsAdLoaded(inType);
}

bool TDAdManager::IsAdsAvailable(AdsProvider inProvider, AdType inType)
{
	iAds* network = Find(inProvider);
	return network && network->IsAdAvailable(inType);
}

bool TDAdManager::IsAnyAvailable(AdType inType)
{
	return Instance() && std::ranges::any_of(Instance()->mAdsManager, [&](const auto& n) { return n.second->IsAdAvailable(inType); });
}

Routine TDAdManager::HideLoadingCursor()
{
	co_await Seconds{3.0f};
}
