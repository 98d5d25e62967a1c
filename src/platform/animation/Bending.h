#pragma once

#include "platform/scene/Transform.h"

/// Turns a head towards a point of the world, as far as a neck can. A weight of 1 is all the way.
void	BendHead(Transform& ioHead, Vec3 inPoint, float inWeight);

/// Turns the two bones above a hand so that it gets to a point of the world, or as near as the arm is long.
void	BendArm(Transform& inHand, Vec3 inPoint, float inWeight);
