#pragma once

#include "framework/core/BaseBehaviour.h"

/// The screen that asks whether to buy a booster.
class PurchaseBooster : public BaseBehaviour
{
public:
	Event<bool> OnBoosterPurchased;									// whether the player could pay

	DESCRIBE(PurchaseBooster, BASE(BaseBehaviour))
};
