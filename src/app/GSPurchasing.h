#pragma once

#include "app/Rewards.h"
#include "platform/core/Callback.h"

/// Buys with the game's currencies at the backend. There is none yet: nothing is sent, and nobody answers.
class GSPurchasing
{
public:
	struct PurchaseResponse
	{
		Rewards rewards;
		int hardCurrencyBalance = 0, softCurrencyBalance = 0, vipPointsBalance = 0;		// after the purchase
		OrderedMap<std::string, std::string> consumedGoods;
		std::string error;											// not stored
		DESCRIBE(PurchaseResponse, rewards, hardCurrencyBalance, softCurrencyBalance, vipPointsBalance, consumedGoods)
	};

	static void BuyVirtualGoods(const std::string& inShortCode, Currencies inCurrency, int inQuantity, const Callback<const std::string&, const PurchaseResponse&>&)	{ }
};
