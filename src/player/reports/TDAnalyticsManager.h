#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/core/Value.h"

class IAnalytics;
struct StoreProduct;
struct TDAnalyticsData;
struct TDSpecialOffer;

/// Hands what the game reports to each provider that takes part in it, see `TDAnalyticsProviders.h`. No build has one yet:
/// nothing leaves the game.
class TDAnalyticsManager
{
public:
	static bool		pIsReady();										// the configuration is there
	static void		AddProvider(std::shared_ptr<IAnalytics> inProvider);
	/// Takes the configuration, an XML text.
	static void		OnLoadinAnalyticsData(ResourceEvent inEvent, const std::string& inURL, const Asset& inObject);
	static const TDAnalyticsData* pAnalyticsData();					// or none

	static void		SendCustomEvent(const std::string& inEvent, const Value::Map& inValues);
	/// Only steps beyond the last one, whatever its funnel.
	static void		SendFunnelEvent(const std::string& inFunnelName, const std::string& inEventName);

	static void		RecordIAP(const StoreProduct& inProduct, const std::string& inVirtualCurrencyRecieved, int inQuantity);
	static void		RecordiOSPurchase(const std::string& inProductID, const std::string& inReceipt, bool inHasOffer);
	static void		RecordAndroidPurchase(const std::string& inProductID, const std::string& inSignature, const std::string& inSignedData, bool inHasOffer);
	static void		RecordVirtualItemPurchase(double inTotalCost, const std::string& inCurrencyType, const std::string& inVirtualItemName, double inCostPerItem, int inQuantity);

	static void		SetUserProperty(const Value::Map& inProperties);
	static void		SendPlayerProfileEvent(const Value::Map& inValues);
	static void		SendConvertingEvents(const OrderedMap<std::string, int64_t>& inValues, const std::string& inLocation);
	static Value::Map GetUserEventProperties();						// what is known of the player and his device

	/// By the name of the provider. An empty id is not asked for; of two answers the one for the product's id counts.
	static OrderedMap<std::string, TDSpecialOffer> GetSpecialOffersFromAnalyticsEngine(const std::string& inProductId, const std::string& inProductSKU);
	static bool		IsAnyOfferActive();
};
