#pragma once

#include "gameplay/goal/CollisionAnnouncer.h"
#include "platform/physics/Collider.h"

/// Obstacles tell when the ball hits them: gives the collider's object an announcer that hears balls only, unless it has one.
inline void AnnounceBalls(Collider& inCollider)
{
	if (!inCollider.Get<CollisionAnnouncer>())
		inCollider.pObject().Add<CollisionAnnouncer>([](CollisionAnnouncer& a) { a.mustHaveTag = true; a.tagToHave = "Ball"; });
}
