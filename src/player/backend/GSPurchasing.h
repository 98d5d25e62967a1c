#pragma once

#include "platform/core/Callback.h"
#include "player/configuration/records/Rewards.h"

/// Buys products of the catalogue. There is no backend: the player's record on this device pays and receives.
class GSPurchasing
{
public:
	struct PurchaseResponse
	{
		Rewards rewards;
		int hardCurrencyBalance = 0, softCurrencyBalance = 0, vipPointsBalance = 0;		// after the purchase
		OrderedMap<std::string, std::string> consumedGoods;
		std::string error;											// empty on success

		DESCRIBE(PurchaseResponse, rewards, hardCurrencyBalance, softCurrencyBalance, vipPointsBalance, consumedGoods)
	};

	/// Answers in a later frame: the error, empty on success, and what has changed.
	static void BuyVirtualGoods(const std::string& inShortCode, Currencies inCurrency, int inQuantity, const Callback<const std::string&, const PurchaseResponse&>& inCallback);
};
