#pragma once

#include "platform/scene/SceneObject.h"
#include "player/reports/AdState.h"

/// Networks of adverts.
enum class AdsProvider { IronSource, AppoDeal, Domob, Vungle, Applovin, Mopub };

using AdStateHandler = Callback<AdState, AdType, const std::string&>;	// the last one is the place in the game
using RewardHandler = Callback<const std::string&, int>;			// currency and amount

/// One network, as the game talks to it. What a network can't do does nothing.
class iAds
{
public:
	virtual ~iAds() = default;

	virtual AdsProvider CurrentAdsProvider() const = 0;
	virtual void	Init(const std::string& inAppId, const std::string& inKey)					{ }
	virtual bool	IsAdLoaded(AdType inType)													{ return false; }
	virtual void	ShowBannerAd(Ref<SceneObject> inObject, AdStateHandler inHandler)			{ }
	virtual void	ShowVideoAd(AdStateHandler inHandler)										{ }
	virtual void	ShowInterstitialAd(Ref<SceneObject> inObject, AdStateHandler inHandler)		{ }
	virtual void	ShowRewardVideo(const std::string& inCurrencyName, AdStateHandler inHandler, RewardHandler inRewardHandler, bool inShowNativeRewardMsg)	{ }
	virtual void	ShowOfferwall(const std::string& inCurrencyName, AdStateHandler inHandler, RewardHandler inRewardHandler)	{ }
	virtual void	HideBannerAd()																{ }
	virtual void	DestroyBanner()																{ }
	virtual void	DestroyInterstitial()														{ }
	virtual void	FetchAds(AdType inType)														{ }
	virtual bool	IsAdAvailable(AdType inType)												{ return false; }
	virtual void	OnApplicationPause(bool inPause)											{ }
};

/// Tells one handler what happens to its adverts.
class iAdEvents
{
public:
	virtual ~iAdEvents() = default;
	virtual AdStateHandler&	pCallback() = 0;
};
