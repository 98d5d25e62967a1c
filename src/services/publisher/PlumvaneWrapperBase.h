#pragma once

#include "platform/device/Adverts.h"

/// One place for adverts, as the network knows it.
struct AdUnit
{
	std::string mId;
	AdvertKind mKind{};
};

/// What the publisher's part wants of the services around it: adverts, attribution and crash reports.
class PlumvaneWrapperBase
{
public:
	using OnUnit = Callback<const std::string&>;					// ad-unit id
	using OnUnitAndText = Callback<const std::string&, const std::string&>;		// with an error, or the name of its format
	using OnHeight = Callback<const std::string&, float>;			// of a banner
	using OnReward = Callback<const std::string&, const std::string&, float>;	// label and amount

	virtual ~PlumvaneWrapperBase() = default;

	virtual void Tracking_EnableSendingImpressionData() = 0;
	virtual void Attribution_Connect() = 0;
	virtual void CrashReport_Initialize() = 0;
	virtual void CrashReport_AddExtraUserId(const std::string& inUserId) = 0;
	virtual void CrashReport_ChangeUserId(const std::string& inUserId) = 0;

	virtual Adverts& Ads_CreatePlatformApi() = 0;
	virtual AdUnit Ads_CreateAdUnit(const std::string& inUnit, AdvertKind inKind) = 0;
	virtual void Ads_Setup() = 0;
	virtual std::string Ads_GetAdapterConfigurationInfo() = 0;
	virtual void Ads_LoadBannerPluginsForAdUnits() = 0;
	virtual void Ads_LoadInterstitialPluginsForAdUnits() = 0;
	virtual void Ads_LoadRewardedVideoPluginsForAdUnits() = 0;
	virtual void Ads_RequestBanner() = 0;
	virtual void Ads_ShowBanner(const std::string& inUnit, bool inShouldShow) = 0;
	virtual void Ads_RequestInterstitialAd() = 0;
	virtual void Ads_ShowInterstitialAd(const std::string& inUnit) = 0;
	virtual bool Ads_IsInterstitialReady(const std::string& inUnit) = 0;
	virtual void Ads_RequestRewardedVideo() = 0;
	virtual void Ads_ShowRewardedVideo(const std::string& inUnit) = 0;

	virtual void Ads_RegisterOnImpressionTrackedEvent(OnUnitAndText inCall) = 0;
	virtual void Ads_RegisterOnAdLoadedEvent(OnHeight inCall) = 0;
	virtual void Ads_RegisterOnAdFailedEvent(OnUnitAndText inCall) = 0;
	virtual void Ads_RegisterOnAdClickedEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnInterstitialLoadedEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnInterstitialFailedEvent(OnUnitAndText inCall) = 0;
	virtual void Ads_RegisterOnInterstitialDismissedEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnInterstitialExpiredEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnInterstitialShownEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnInterstitialClickedEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoLoadedEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoFailedEvent(OnUnitAndText inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoExpiredEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoShownEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoClickedEvent(OnUnit inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoFailedToPlayEvent(OnUnitAndText inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoReceivedRewardEvent(OnReward inCall) = 0;
	virtual void Ads_RegisterOnRewardedVideoClosedEvent(OnUnit inCall) = 0;
};
