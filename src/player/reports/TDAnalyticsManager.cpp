#include "player/reports/TDAnalyticsManager.h"

#include "framework/assets/ProductSettings.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Dates.h"
#include "platform/core/Time.h"
#include "platform/data/DataAsset.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/device/SocialNetwork.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsProviders.h"

namespace
{
	struct Providers
	{
		std::vector<std::shared_ptr<IAnalytics>> mAnalytics;
		std::optional<TDAnalyticsData> mAnalyticsData;
	};

	/// All providers that take part in a kind of report, in their order. A report may add one.
	template <class Kind>
	std::vector<std::shared_ptr<Kind>> All()
	{
		std::vector<std::shared_ptr<Kind>> found;
		for (const auto& provider : State<Providers>().mAnalytics)
			if (auto kind = std::dynamic_pointer_cast<Kind>(provider))
				found.push_back(std::move(kind));
		return found;
	}

	/// All who take part in this kind of report hear it. One that fails takes neither the others nor the game with it.
	template <class Kind, class... Parameters, class... Arguments>
	void Report(void (Kind::*inKind)(Parameters...), const Arguments&... inArguments)
	{
		for (const auto& provider : All<Kind>())
			Guarded("Analytics", [&] { ((*provider).*inKind)(inArguments...); });
	}

	/// How the platform's store knows a product of the catalogue.
	std::string StoreId(const std::string& inProductId, std::string VirtualGood::* inPlatform)
	{
		const auto& goods = GSConfiguration::pVirtualGoods();
		const auto good = goods.find(inProductId);
		return good == goods.end() || (good->second.*inPlatform).empty() ? inProductId : good->second.*inPlatform;
	}
}

FunnelData::FunnelData(std::string inFunnelName, int inStepNumber, std::string inUserId)
	: funnelName(std::move(inFunnelName)), stepNumber(inStepNumber), analyticsUserId(std::move(inUserId)), clientVersion(ProductSettings::GetProductVersion()) { }

void TDAnalyticsManager::AddProvider(std::shared_ptr<IAnalytics> inProvider)	{ State<Providers>().mAnalytics.push_back(std::move(inProvider)); }
bool TDAnalyticsManager::pIsReady()									{ return pAnalyticsData() != nullptr; }

const TDAnalyticsData* TDAnalyticsManager::pAnalyticsData()
{
	const auto& data = State<Providers>().mAnalyticsData;
	return data ? &*data : nullptr;
}

void TDAnalyticsManager::OnLoadinAnalyticsData(ResourceEvent inEvent, const std::string& inURL, const Asset& inObject)
{
	constexpr auto cTopic = TDDebug::Mask::Analytics;
	if (inEvent == ResourceEvent::ERROR)
		return TDDebug::LogError("Failed to load the analytics data xml" + inURL, cTopic);
	if (inEvent != ResourceEvent::COMPLETE)
		return;
	TDDebug::Log("TDAnalyticsData xml is loaded", cTopic);
	if (const auto* text = inObject ? inObject.As<TextAsset>() : nullptr)
		State<Providers>().mAnalyticsData = Utilities::DeserializeFromXml<TDAnalyticsData>(text->mText, inURL);
}

// Events -------------------------------------------------------------------------------------------------------------

void TDAnalyticsManager::SendCustomEvent(const std::string& inEvent, const Value::Map& inValues)
{
	Report(&IAnalytics::SendCustomEvent, inEvent, inValues);
}

void TDAnalyticsManager::SendFunnelEvent(const std::string& inFunnelName, const std::string& inEventName)
{
	constexpr const char* cLastStep = "StepNumber";
	const int step = TDAnalyticEventsData::pInstance().GetStepNumber(inFunnelName, inEventName);
	if (step <= Preferences::Whole(cLastStep))
		return;
	Report(&IFunnelEvents::SendFunnelEvent, inFunnelName, inEventName, step);
	Preferences::SetWhole(cLastStep, step);
}

// Purchases ----------------------------------------------------------------------------------------------------------

void TDAnalyticsManager::RecordIAP(const StoreProduct& inProduct, const std::string& inVirtualCurrencyRecieved, int inQuantity)
{
	Report(&IAnalytics::RecordIAP, inProduct, inVirtualCurrencyRecieved, inQuantity);
}

void TDAnalyticsManager::RecordiOSPurchase(const std::string& inProductID, const std::string& inReceipt, bool inHasOffer)
{
	Report(&IIAPAnalytics::iOSIAPPurchase, StoreId(inProductID, &VirtualGood::iosProductId), inReceipt, inHasOffer);
}

void TDAnalyticsManager::RecordAndroidPurchase(const std::string& inProductID, const std::string& inSignature, const std::string& inSignedData, bool inHasOffer)
{
	Report(&IIAPAnalytics::AndroidIAPPurchase, StoreId(inProductID, &VirtualGood::androidProductId), inSignature, inSignedData, inHasOffer);
}

void TDAnalyticsManager::RecordVirtualItemPurchase(double inTotalCost, const std::string& inCurrencyType, const std::string& inVirtualItemName, double inCostPerItem, int inQuantity)
{
	Report(&IAnalytics::RecordVirtualItemPurchase, inTotalCost, inCurrencyType, inVirtualItemName, inCostPerItem, inQuantity);
}

void TDAnalyticsManager::SendConvertingEvents(const OrderedMap<std::string, int64_t>& inValues, const std::string& inLocation)
{
	Report(&ICustomIAPAnalytics::ConvertingEvent, inValues, inLocation);
}

// The player ---------------------------------------------------------------------------------------------------------

void TDAnalyticsManager::SetUserProperty(const Value::Map& inProperties)
{
	Report(&ICustomUserAnalytics::SetUserProperties, inProperties);
}

void TDAnalyticsManager::SendPlayerProfileEvent(const Value::Map& inValues)
{
	Report(&IPlayerAnalytics::SendPlayerProfileEvent, inValues);
}

Value::Map TDAnalyticsManager::GetUserEventProperties()
{
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	const SwazzleManager& levels = SwazzleManager::Instance();
	const DeviceFacts device = Device::Get().pFacts();
	return {
		{names.SoftCurrencyBalance, levels.userData.TotalCurrency()},
		{names.SessionTime, static_cast<float>(Time::pReal())},
		{names.SessionCount, levels.CurrentSession},
		{names.AppId, device.mAppId},
		{names.InstallDate, levels.userData.GetMiscUserData("install_date")},
		{names.Language, Device::Get().pLanguage()},
		{names.FacebookConnect, ConnectivityMonitor::pIsInternetAvailable() && SocialNetwork::Get().pLoggedIn()},
		{names.DeviceId, Device::Get().pId()},
		{names.DeviceName, device.mModel},
		{names.OSVersion, device.mSystem},
		{names.InstallVersion, ProductSettings::GetProductVersion()},
		{names.EventTime, TimeSpan{Clock::pUtc().mTicks}.Milliseconds()}};
}

// Offers -------------------------------------------------------------------------------------------------------------

OrderedMap<std::string, TDSpecialOffer> TDAnalyticsManager::GetSpecialOffersFromAnalyticsEngine(const std::string& inProductId, const std::string& inProductSKU)
{
	OrderedMap<std::string, TDSpecialOffer> offers;
	for (const auto& provider : All<IMonetizingAnalytics>())
	{
		const std::string name = provider->pName();
		for (const std::string& id : {inProductId, inProductSKU})
			if (const auto offer = id.empty() || offers.contains(name) ? std::nullopt : provider->GetSpecialOffer(id))
				offers[name] = *offer;
	}
	return offers;
}

bool TDAnalyticsManager::IsAnyOfferActive()
{
	const auto providers = All<IMonetizingAnalytics>();
	return !providers.empty() && providers.front()->IsAnyOfferActive();
}
