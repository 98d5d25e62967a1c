#pragma once

#include "platform/core/Event.h"
#include "platform/core/Service.h"

class Defender;

/// What the defenders of one shot know of each other.
struct DefendersOfShot
{
	bool mDidHitReact = false;										// one has been hit and shows it; the others stop
	int mNumberOfTimesBallHit = 0;
	Event<Defender&> mOnReacting, mOnSelected;
};
