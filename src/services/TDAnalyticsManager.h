#pragma once

#include "app/Offer.h"

/// Hands events to the providers of analytics; there are none yet.
class TDAnalyticsManager
{
public:
	static void SendCustomEvent(const std::string& inEvent, const Value::Map& inValues) { }
	static void SendConvertingEvents(const OrderedMap<std::string, int64_t>& inCounts, const std::string& inLocation) { }		// what was won and paid
	/// By the name of the provider.
	static OrderedMap<std::string, TDSpecialOffer> GetSpecialOffersFromAnalyticsEngine(const std::string& inProductId, const std::string& inProductSKU)	{ return {}; }
};
