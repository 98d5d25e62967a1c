#pragma once

#include "platform/core/Describe.h"

#include <string>

/// A game item that the store offers for a while.
struct RotatingDeal
{
	std::string item;												// id
	int maxPurchase = 0, numOfPurchase = 0;							// how often it may be and has been bought
	double priceScaler = 0.0;
	int amount = 0;

	DESCRIBE(RotatingDeal, item, maxPurchase, numOfPurchase, priceScaler, amount)
};
