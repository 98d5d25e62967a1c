#pragma once

#include "platform/core/Service.h"

/// A ball that burns its way through all that stands in its way. Who sets it alight also says when that is over.
struct BurningBall
{
	bool mBurns = false;

	static bool& Burns()											{ return State<BurningBall>().mBurns; }
};
