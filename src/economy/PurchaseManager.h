#pragma once

#include "economy/CurrencyType.h"
#include "platform/core/Callback.h"

/// The shop's purchases.
class PurchaseManager
{
public:
	/// The callback comes when the purchase screen closes.
	static void ShowPurchaseUI(CurrencyType, const Callback<>& inClosed)		{ inClosed(); }
};
