#pragma once

#include "platform/device/Adverts.h"
#include "services/adverts/iAds.h"

/// A network that shows interstitials and rewarded videos, over the platform's adverts. It has the next one ready as soon as
/// one is over.
class TDMopub : public Component, public iAds, public iAdEvents
{
public:
	AdsProvider		CurrentAdsProvider() const override				{ return AdsProvider::Mopub; }
	void			Init(const std::string& inAppId, const std::string& inKey) override;
	bool			IsAdLoaded(AdType) override						{ return isAdLoaded; }		// a rewarded video was, once
	void			ShowVideoAd(AdStateHandler inHandler) override;
	void			ShowInterstitialAd(Ref<SceneObject> inObject, AdStateHandler inHandler) override;
	void			ShowRewardVideo(const std::string& inCurrencyName, AdStateHandler inHandler, RewardHandler inRewardHandler, bool inShowNativeRewardMsg) override;
	void			FetchAds(AdType inType) override;
	bool			IsAdAvailable(AdType inType) override;

	AdStateHandler&	pCallback() override							{ return mCallback; }
	void			TriggerCallback(AdState inState, AdType inType)	{ mCallback(inState, inType, {}); }

	void			LoadRewardedAd()								{ Adverts::Get().Request(AdvertKind::Rewarded); }
	void			LoadInterstitialAd()							{ Adverts::Get().Request(AdvertKind::Interstitial); }

	std::string REWARDEDADUNITID, INTERSTITIALADUNITID;				// 32 hexadecimal digits each

	DESCRIBE(TDMopub, REWARDEDADUNITID, INTERSTITIALADUNITID, METHOD(LoadRewardedAd))

private:
	void			HandleNews(AdvertKind inKind, AdvertNews inNews);
	void			HandleRewarded(AdvertNews inNews);
	void			HandleInterstitial(AdvertNews inNews);

	AdStateHandler mCallback;										// of the last advert that was shown
	bool isAdLoaded = false;
};
