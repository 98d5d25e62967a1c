#pragma once

#include "platform/scene/Transform.h"

/// Wind that bends the ball's flight.
class WindManager
{
public:
	static void SetWindDirectionAndForce(float inMilesPerHour, float inAngle, const Transform& inCamera) { }
};
