#pragma once

#include "platform/physics/Contact.h"

enum class Meeting { Touched, Entered, Left };

/// What happened between two colliders.
struct Report
{
	Meeting mMeeting;
	Ref<Collider> mOne, mOther;

	// Of a touch, as the first one sees it; `Contact` explains them.
	Vec3 mPoint, mNormal, mVelocity;
};

/// To all components on the objects of both colliders and of their bodies. The side created first hears first. Who has
/// gone meanwhile hears nothing, and nobody hears of him.
void Tell(const Report& inReport);
