#pragma once

#include "services/adverts/iAds.h"

// Networks without an SDK in this build: they have no adverts.

class TDDomobManager : public iAds
{
public:
	AdsProvider CurrentAdsProvider() const override					{ return AdsProvider::Domob; }
};

class TDVungleAdManager : public iAds
{
public:
	AdsProvider CurrentAdsProvider() const override					{ return AdsProvider::Vungle; }
};

/// Its SDK would call the handlers below.
class TDAppodeal : public iAds
{
public:
	AdsProvider CurrentAdsProvider() const override					{ return AdsProvider::AppoDeal; }

	void onBannerLoaded()											{ Tell("Banner loaded"); }
	void onBannerFailedToLoad()										{ Tell("Banner failed"); }
	void onBannerShown()											{ Tell("Banner opened"); }
	void onBannerClicked()											{ Tell("banner clicked"); }
	void onInterstitialLoaded()										{ Tell("Interstitial loaded"); }
	void onInterstitialFailedToLoad()								{ Tell("Interstitial failed"); }
	void onInterstitialShown()										{ Tell("Interstitial opened"); }
	void onInterstitialClicked()									{ Tell("Interstitial clicked"); }
	void onInterstitialClosed()										{ Tell("Interstitial closed"); AdEventCallback(AdState::AdCloseFinish, AdType::Interstitial); }
	void onSkippableVideoLoaded()									{ Tell("Video loaded"); }
	void onSkippableVideoFailedToLoad()								{ Tell("Skippable Video failed"); }
	void onSkippableVideoShown()									{ Tell("Skippable Video opened"); }
	void onSkippableVideoClosed()									{ Tell("Skippable Video closed"); }
	void onSkippableVideoFinished()									{ Tell("Skippable Video finished"); }
	void onNonSkippableVideoLoaded()								{ Tell("NonSkippable Video loaded"); }
	void onNonSkippableVideoFailedToLoad()							{ Tell("NonSkippable Video failed"); }
	void onNonSkippableVideoShown()									{ Tell("NonSkippable Video opened"); }
	void onNonSkippableVideoClosed()								{ Tell("NonSkippable Video closed"); }
	void onNonSkippableVideoFinished()								{ Tell("NonSkippable Video finished"); }
	void onRewardedVideoLoaded()									{ Tell("Rewarded Video loaded"); }
	void onRewardedVideoFailedToLoad()								{ Tell("Rewarded Video failed"); }
	void onRewardedVideoShown()										{ Tell("Rewarded Video opened"); }
	void onRewardedVideoClosed()									{ Tell("Rewarded Video closed"); AdEventCallback(AdState::AdCloseFinish, AdType::RewardVideo); }
	void onRewardedVideoFinished(int inAmount, const std::string& inName)	{ Tell("RewardVideoFinished"); }

	void AdEventCallback(AdState inState, AdType inType);			// tells the handler, once

	AdStateHandler mAdStateHandler;

private:
	static void Tell(const char* inText);
};
