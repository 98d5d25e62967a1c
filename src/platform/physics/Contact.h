#pragma once

#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"

struct ContactPoint
{
	Vec3 mPosition;
	Vec3 mNormal;													// out of the other one, towards the one that is told
	Ref<Collider> mOwn;
	Ref<Collider> mOther;
};

/// Two solid things begin to touch, as one of them sees it.
struct Contact
{
	std::vector<ContactPoint> mPoints;								// at least one
	Ref<Collider> mCollider;										// the other's
	Ref<Body> mBody;												// the other's, or none
	Ref<SceneObject> mObject;										// of the other's body, else of its collider
	Vec3 mVelocity;													// of the other one against this one, before the impact
};
