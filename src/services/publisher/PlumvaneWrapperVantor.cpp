#include "services/publisher/PlumvaneWrapperVantor.h"

#include "platform/core/Text.h"
#include "platform/device/Device.h"
#include "platform/device/NativeBridge.h"
#include "platform/device/Reports.h"
#include "services/reports/TrackingManager.h"

#include <algorithm>

static constexpr float cBannerHeight = 50.0f;						// of the standard banner, 320 wide

PlumvaneWrapperVantor::PlumvaneWrapperVantor(PublisherSettings inSettings) : mSettings(std::move(inSettings)) { }

PublisherSettings PlumvaneWrapperVantor::SettingsOfBuild()
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	return product ? product->_Publisher : PublisherSettings();
}

// Attribution and crash reports --------------------------------------------------------------------------------------

void PlumvaneWrapperVantor::Attribution_Connect()					{ Attribution::Get().Start(mSettings.attributionApiKey); }
void PlumvaneWrapperVantor::CrashReport_Initialize()				{ CrashReports::Get().Start(mSettings.crashReportAppKey); }
void PlumvaneWrapperVantor::CrashReport_ChangeUserId(const std::string& inUserId)	{ CrashReports::Get().pUserId(inUserId); }

void PlumvaneWrapperVantor::CrashReport_AddExtraUserId(const std::string& inUserId)
{
	CrashReports::Get().Send("extra_user_id", {{"user_id", inUserId}});
}

// Adverts ------------------------------------------------------------------------------------------------------------

const std::vector<std::string>& PlumvaneWrapperVantor::Units(AdvertKind inKind) const
{
	switch (inKind)
	{
		case AdvertKind::Banner:		return mSettings.bannerAdUnits;
		case AdvertKind::Interstitial:	return mSettings.interstitialAdUnits;
		default:						return mSettings.rewardedVideoAdUnits;
	}
}

bool PlumvaneWrapperVantor::Has(AdvertKind inKind, const std::string& inUnit) const
{
	return std::ranges::count(Units(inKind), inUnit) > 0;
}

std::string PlumvaneWrapperVantor::Ads_GetAdapterConfigurationInfo()
{
	return Format("banners {0}, interstitials {1}, rewarded videos {2}", Units(AdvertKind::Banner).size(), Units(AdvertKind::Interstitial).size(),
		Units(AdvertKind::Rewarded).size());
}

void PlumvaneWrapperVantor::Request(AdvertKind inKind) const
{
	if (!Units(inKind).empty())
		Adverts::Get().Request(inKind);
}

void PlumvaneWrapperVantor::Ads_ShowBanner(const std::string& inUnit, bool inShouldShow)
{
	if (Has(AdvertKind::Banner, inUnit))
		Adverts::Get().ShowBanner(inShouldShow);
}

void PlumvaneWrapperVantor::Ads_ShowInterstitialAd(const std::string& inUnit)
{
	if (Has(AdvertKind::Interstitial, inUnit))
		Adverts::Get().ShowInterstitial({});
}

bool PlumvaneWrapperVantor::Ads_IsInterstitialReady(const std::string& inUnit)
{
	return Has(AdvertKind::Interstitial, inUnit) && Adverts::Get().IsReady(AdvertKind::Interstitial);
}

void PlumvaneWrapperVantor::Ads_ShowRewardedVideo(const std::string& inUnit)
{
	if (Has(AdvertKind::Rewarded, inUnit))
		Adverts::Get().ShowRewarded({}, {});
}

// News of adverts ----------------------------------------------------------------------------------------------------

/// A network tells of kinds; the first unit of the kind is the one that was asked for.
void PlumvaneWrapperVantor::On(AdvertKind inKind, AdvertNews inNews, OnUnit inCall) const
{
	if (Units(inKind).empty())
		return;
	Adverts::Get().OnNews.Add(Callback<AdvertKind, AdvertNews>::Free([=, unit = Units(inKind).front()](AdvertKind inOf, AdvertNews inWhat) {
		if (inOf == inKind && inWhat == inNews)
			inCall(unit);
	}));
}

void PlumvaneWrapperVantor::OnFailure(AdvertKind inKind, AdvertNews inNews, OnUnitAndText inCall) const
{
	On(inKind, inNews, OnUnit::Free([inCall](const std::string& inUnit) { inCall(inUnit, Adverts::Get().pLastError()); }));
}

void PlumvaneWrapperVantor::Ads_RegisterOnAdLoadedEvent(OnHeight inCall)
{
	On(AdvertKind::Banner, AdvertNews::Loaded, OnUnit::Free([inCall](const std::string& inUnit) { inCall(inUnit, cBannerHeight); }));
}

void PlumvaneWrapperVantor::Ads_RegisterOnRewardedVideoReceivedRewardEvent(OnReward inCall)
{
	On(AdvertKind::Rewarded, AdvertNews::Rewarded, OnUnit::Free([inCall](const std::string& inUnit) { inCall(inUnit, {}, 1.0f); }));
}

// Impressions --------------------------------------------------------------------------------------------------------

std::string PlumvaneWrapperVantor::FormatOf(const PublisherSettings& inSettings, const std::string& inUnit)
{
	for (const auto& [units, format] : {std::pair(&inSettings.bannerAdUnits, "Banner"), {&inSettings.interstitialAdUnits, "Interstitial"},
			{&inSettings.rewardedVideoAdUnits, "RewardedVideo"}})
		if (std::ranges::count(*units, inUnit) > 0)
			return format;
	return "Unknown";
}

void PlumvaneWrapperVantor::Ads_RegisterOnImpressionTrackedEvent(OnUnitAndText inCall)
{
	Adverts::Get().OnImpression.Add(Callback<const AdvertImpression&>::Free([inCall, settings = mSettings](const AdvertImpression& inSeen) {
		inCall(inSeen.mUnit, FormatOf(settings, inSeen.mUnit));
	}));
}

void PlumvaneWrapperVantor::Tracking_EnableSendingImpressionData()
{
	Adverts::Get().OnImpression.Add(Callback<const AdvertImpression&>::Free([](const AdvertImpression& inSeen) {
		TrackingImpressionEvent event;
		event.adUnitId = inSeen.mUnit;
		event.adUnitName = inSeen.mUnitName;
		event.adUnit = inSeen.mFormat;
		event.currency = inSeen.mCurrency;
		event.revenue = inSeen.mRevenue.value_or(0.0);
		event.adNetwork = inSeen.mNetwork;
		event.placement = inSeen.mPlacement;
		event.adgroupPriority = inSeen.mPriority.value_or(-1);
		event.country = ToLower(inSeen.mCountry);
		event.precision = inSeen.mPrecision;
		event.impressions = 1;
		event.timestamp = static_cast<double>(Utils::GetTimeStamp());
		event.advertisingId = NativeBridge::Get().pAdvertisingId();
		event.userId = Device::Get().pId();
		event.mediation = "mopub";
		event.platform = "android";
		event.bundleId = Device::Get().pFacts().mAppId;
		TrackingManager::Instance().SendImpressionData(event);
	}));
}
