#pragma once

#include "framework/assets/ProductSettings.h"
#include "services/publisher/PlumvaneWrapperBase.h"

/// Hands everything to the platform's services, with the keys and ad units of the settings.
class PlumvaneWrapperVantor : public PlumvaneWrapperBase
{
public:
	explicit PlumvaneWrapperVantor(PublisherSettings inSettings);
	static PublisherSettings SettingsOfBuild();						// without a product: none

	void Tracking_EnableSendingImpressionData() override;
	void Attribution_Connect() override;
	void CrashReport_Initialize() override;
	void CrashReport_AddExtraUserId(const std::string& inUserId) override;
	void CrashReport_ChangeUserId(const std::string& inUserId) override;

	Adverts& Ads_CreatePlatformApi() override						{ return Adverts::Get(); }
	AdUnit Ads_CreateAdUnit(const std::string& inUnit, AdvertKind inKind) override	{ return {inUnit, inKind}; }
	void Ads_Setup() override										{ Adverts::Get().Load(); }
	std::string Ads_GetAdapterConfigurationInfo() override;
	void Ads_LoadBannerPluginsForAdUnits() override					{ Adverts::Get().pUnits(AdvertKind::Banner, mSettings.bannerAdUnits); }
	void Ads_LoadInterstitialPluginsForAdUnits() override			{ Adverts::Get().pUnits(AdvertKind::Interstitial, mSettings.interstitialAdUnits); }
	void Ads_LoadRewardedVideoPluginsForAdUnits() override			{ Adverts::Get().pUnits(AdvertKind::Rewarded, mSettings.rewardedVideoAdUnits); }
	void Ads_RequestBanner() override								{ Request(AdvertKind::Banner); }
	void Ads_ShowBanner(const std::string& inUnit, bool inShouldShow) override;
	void Ads_RequestInterstitialAd() override						{ Request(AdvertKind::Interstitial); }
	void Ads_ShowInterstitialAd(const std::string& inUnit) override;
	bool Ads_IsInterstitialReady(const std::string& inUnit) override;
	void Ads_RequestRewardedVideo() override						{ Request(AdvertKind::Rewarded); }
	void Ads_ShowRewardedVideo(const std::string& inUnit) override;

	void Ads_RegisterOnImpressionTrackedEvent(OnUnitAndText inCall) override;
	void Ads_RegisterOnAdLoadedEvent(OnHeight inCall) override;
	void Ads_RegisterOnAdFailedEvent(OnUnitAndText inCall) override					{ OnFailure(AdvertKind::Banner, AdvertNews::Failed, std::move(inCall)); }
	void Ads_RegisterOnAdClickedEvent(OnUnit inCall) override						{ On(AdvertKind::Banner, AdvertNews::Clicked, std::move(inCall)); }
	void Ads_RegisterOnInterstitialLoadedEvent(OnUnit inCall) override				{ On(AdvertKind::Interstitial, AdvertNews::Loaded, std::move(inCall)); }
	void Ads_RegisterOnInterstitialFailedEvent(OnUnitAndText inCall) override		{ OnFailure(AdvertKind::Interstitial, AdvertNews::Failed, std::move(inCall)); }
	void Ads_RegisterOnInterstitialDismissedEvent(OnUnit inCall) override			{ On(AdvertKind::Interstitial, AdvertNews::Closed, std::move(inCall)); }
	void Ads_RegisterOnInterstitialExpiredEvent(OnUnit inCall) override				{ On(AdvertKind::Interstitial, AdvertNews::Expired, std::move(inCall)); }
	void Ads_RegisterOnInterstitialShownEvent(OnUnit inCall) override				{ On(AdvertKind::Interstitial, AdvertNews::Shown, std::move(inCall)); }
	void Ads_RegisterOnInterstitialClickedEvent(OnUnit inCall) override				{ On(AdvertKind::Interstitial, AdvertNews::Clicked, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoLoadedEvent(OnUnit inCall) override				{ On(AdvertKind::Rewarded, AdvertNews::Loaded, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoFailedEvent(OnUnitAndText inCall) override		{ OnFailure(AdvertKind::Rewarded, AdvertNews::Failed, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoExpiredEvent(OnUnit inCall) override			{ On(AdvertKind::Rewarded, AdvertNews::Expired, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoShownEvent(OnUnit inCall) override				{ On(AdvertKind::Rewarded, AdvertNews::Shown, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoClickedEvent(OnUnit inCall) override			{ On(AdvertKind::Rewarded, AdvertNews::Clicked, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoFailedToPlayEvent(OnUnitAndText inCall) override	{ OnFailure(AdvertKind::Rewarded, AdvertNews::FailedToPlay, std::move(inCall)); }
	void Ads_RegisterOnRewardedVideoReceivedRewardEvent(OnReward inCall) override;
	void Ads_RegisterOnRewardedVideoClosedEvent(OnUnit inCall) override				{ On(AdvertKind::Rewarded, AdvertNews::Closed, std::move(inCall)); }

	/// "Banner", "Interstitial", "RewardedVideo", or "Unknown" for the unit of somebody else.
	static std::string FormatOf(const PublisherSettings& inSettings, const std::string& inUnit);

private:
	const std::vector<std::string>& Units(AdvertKind inKind) const;
	bool Has(AdvertKind inKind, const std::string& inUnit) const;
	void Request(AdvertKind inKind) const;
	void On(AdvertKind inKind, AdvertNews inNews, OnUnit inCall) const;
	void OnFailure(AdvertKind inKind, AdvertNews inNews, OnUnitAndText inCall) const;

	PublisherSettings mSettings;
};
