#pragma once

#include "framework/core/BaseBehaviour.h"

class Collider;
class CollisionAnnouncer;
class Particles;

/// A car that burns when a fireball hits it, or after some hits, until an ice ball puts it out.
class CarFire : public BaseBehaviour
{
public:
	struct ColliderObject
	{
		Ref<CollisionAnnouncer> collider;
		int _HitPoints = -1;										// hits that light it; below 1: no number does

		DESCRIBE(ColliderObject, collider, _HitPoints)
	};

	void	Reset();												// puts it out
	bool	pBurns() const											{ return triggered; }

	std::vector<ColliderObject> colliders;
	Ref<Particles> fireParticles;
	std::string triggerTag = "Ball";

	DESCRIBE(CarFire, BASE(BaseBehaviour), colliders, fireParticles, triggerTag, METHOD(Reset))

protected:
	void	Created() override;
	void	Disabled() override;									// it may come back in another free kick

private:
	void	OnCollision(const Contact& inContact, SceneObject& inPart);
	void	OnTrigger(Collider& inBall, Collider& inPart);
	void	Ignite();

	bool triggered = false;
	std::vector<int> mHits;											// of each collider
};
