#pragma once

#include "framework/core/BaseBehaviour.h"

/// The one card of the store, the inventory and the rewards. It has no look yet.
class UICard : public BaseBehaviour
{
public:
	enum class CardName
	{
		DAILYLOGIN, TODAYSREWARD, SPINNER, GACHA, VIP, OFFER, CURRENCY, BALLCOLLECTION, TIERSPENDER, BALLLOADOUT, STOREGACHA, STOREDEALS, PLAYERPROFILE,
		LOCKEDBALLS, None
	};

	DESCRIBE(UICard, BASE(BaseBehaviour))
};
