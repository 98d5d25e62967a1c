#pragma once

#include "framework/assets/PlatformUtilities.h"
#include "platform/device/Store.h"
#include "player/configuration/records/Offer.h"

// What a service of analytics can take part in. All derive from `IAnalytics`; the other interfaces come on top.

using AnalyticsValues = Value::Map;

class IAnalytics
{
public:
	virtual ~IAnalytics() = default;
	virtual void	Init(const std::vector<std::string>& inArgs) = 0;
	virtual void	RecordIAP(const StoreProduct& inProduct, const std::string& inVirtualCurrencyRecieved, int inQuantity) = 0;
	virtual void	RecordVirtualItemPurchase(double inTotalCost, const std::string& inCurrencyType, const std::string& inVirtualItemName, double inCostPerItem, int inQuantity) = 0;
	virtual void	SendCustomEvent(const std::string& inKey, const AnalyticsValues& inValues) = 0;
	virtual bool	RequiresUserProperty() const = 0;
};

class IFunnelEvents
{
public:
	virtual ~IFunnelEvents() = default;
	virtual void	SendFunnelEvent(const std::string& inFunnelName, const std::string& inEventName, int inStepNumber) = 0;
};

class IIAPAnalytics
{
public:
	virtual ~IIAPAnalytics() = default;
	virtual void	iOSIAPPurchase(const std::string& inProductID, const std::string& inReceipt, bool inHasOffer) = 0;
	virtual void	AndroidIAPPurchase(const std::string& inProductID, const std::string& inSignature, const std::string& inSignedData, bool inHasOffer) = 0;
};

class ICustomUserAnalytics
{
public:
	virtual ~ICustomUserAnalytics() = default;
	virtual void	SetUserProperties(const AnalyticsValues& inValues) = 0;
};

class IPlayerAnalytics
{
public:
	virtual ~IPlayerAnalytics() = default;
	virtual void	SendPlayerProfileEvent(const AnalyticsValues& inValues) = 0;
};

class ICustomIAPAnalytics
{
public:
	virtual ~ICustomIAPAnalytics() = default;
	virtual void	ConvertingEvent(const OrderedMap<std::string, int64_t>& inValues, const std::string& inConvertingLocation) = 0;
};

class IMonetizingAnalytics
{
public:
	virtual ~IMonetizingAnalytics() = default;
	virtual std::string pName() const = 0;							// of its class
	virtual std::optional<TDSpecialOffer> GetSpecialOffer(const std::string& inId) = 0;
	virtual bool	IsAnyOfferActive() const = 0;
};

enum class AnalyticsProvider { Flurry, MAT, DeltaDNA, GameAnalytics, Adjust, Umeng, Amplitude, GameOfWhales, Facebook, Other };

/// The keys of one service for one platform.
struct TDAnalyticsProviderData
{
	PlatformUtilities::Platform _Platform{};
	std::vector<std::string> _Keys;
	DESCRIBE(TDAnalyticsProviderData, AS_NAME(_Platform), _Keys)
};

struct TDAnalyticsProviderInfo
{
	AnalyticsProvider _AnalyticsProvider{};
	std::vector<TDAnalyticsProviderData> _Data;
	bool _Enabled = false;
	DESCRIBE(TDAnalyticsProviderInfo, AS_NAME(_AnalyticsProvider), _Data, _Enabled)
};

/// Which services there are, from an XML file that no build has yet.
struct TDAnalyticsData
{
	std::vector<TDAnalyticsProviderInfo> _AnalyticsProviders;
	DESCRIBE(TDAnalyticsData, _AnalyticsProviders)
};

// Records for services that count funnels and values of their own.

struct FunnelData
{
	FunnelData(std::string inFunnelName, int inStepNumber, std::string inUserId);

	std::string funnelName;
	int stepNumber;
	std::string analyticsUserId;
	std::string clientVersion;										// of the product

	DESCRIBE(FunnelData, funnelName, stepNumber, analyticsUserId, clientVersion)
};

struct RealTimeCustomStats
{
	RealTimeCustomStats(std::string inType, std::string inData) : type(std::move(inType)), pub_data(std::move(inData)) { }

	std::string type, pub_data;
	DESCRIBE(RealTimeCustomStats, type, pub_data)
};
