#pragma once

#include "app/Offer.h"
#include "app/RotatingDeal.h"
#include "platform/core/Callback.h"

/// The store's deals of the hour at the backend. There is none yet: nothing is sent, and nobody answers.
class GSRotatingDeal
{
public:
	using RotatingDeal = ::RotatingDeal;

	static void GetDeals(const Callback<int64_t, const std::vector<RotatingDeal>&>&)		{ }		// with the time at which they end
	static void BuyRotatingItem(const std::string& inItemId, int inSlotId, const TDSpecialOffer& inSpecialOffer, const Callback<bool, const std::string&, int>&)	{ }
};
