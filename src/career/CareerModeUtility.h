#pragma once

#include "platform/core/Ref.h"

class Body;

/// What the running career match tells everybody.
class CareerModeUtility
{
public:
	static Ref<Body> pBallOfMatch();								// of its player, or none
};
