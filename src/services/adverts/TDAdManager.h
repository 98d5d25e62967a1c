#pragma once

#include "services/adverts/iAds.h"

#include <memory>

/// The networks of adverts by name, for screens that want a certain one. None is registered in this build: whoever asks is
/// told `AdFailedToLoad`. Adverts that are shown come from `AdLogic`.
class TDAdManager
{
public:
	static void		Init();											// anew
	static TDAdManager* Instance();									// none before `Init`
	static bool		pIsReady()										{ return false; }
	static const char* pVideoRewardsText()							{ return "thanks_for_watching"; }		// key
	static Event<const RewardHandler&>& OnRewardingFromOfferwall();

	/// Registers the configured networks when there is a connection.
	static void		InitializeAdsProvider();
	/// The first one of a name stays.
	static void		RegisterManager(AdsProvider inKey, std::shared_ptr<iAds> inAdMediator);
	static void		OnApplicationPause(bool inPause);
	static void		FetchAds();

	/// Whether there is a connection, a manager and that network; the log says what is missing.
	static bool		CanShow(AdsProvider inProvider, std::string& outKey);
	static void		ShowBannerAd(AdsProvider inProvider, AdStateHandler inHandler, Ref<SceneObject> inObject = {});
	static void		ShowInterstitialAd(AdsProvider inProvider, AdStateHandler inHandler, Ref<SceneObject> inObject = {});
	static void		ShowVideoAd(AdsProvider inProvider, AdStateHandler inHandler);
	static void		ShowRewardAd(AdsProvider inProvider, AdStateHandler inHandler, RewardHandler inRewardHandler, bool inShowNativeRewardMsg, const std::string& inLocation);
	static void		ShowOfferwall(const std::string& inCurrencyName, AdsProvider inProvider, AdStateHandler inHandler, RewardHandler inRewardHandler);
	static void		ShowUnConditionalInterstitialAd(AdsProvider inProvider, AdStateHandler inHandler);	// also without a connection

	static void		HideBannedAd(AdsProvider inProvider);
	static void		DestroyBannerAd(AdsProvider inProvider);
	static void		DestroyInterstatialAd(AdsProvider inProvider);

	static bool		IsAdLoaded(AdsProvider inProvider, AdType inType);
	static bool		IsAdsAvailable(AdsProvider inProvider, AdType inType);
	static bool		IsAnyAvailable(AdType inType);					// at any network
	static bool		IsOfferwallEnabled(const std::string&)			{ return false; }
	static Routine	HideLoadingCursor();							// waits, and that is all

private:
	static iAds*	Find(AdsProvider inProvider);

	OrderedMap<std::string, std::shared_ptr<iAds>> mAdsManager;		// by the provider's name
};
