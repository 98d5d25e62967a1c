#include "gameplay/obstacles/CarFire.h"

#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "platform/physics/Contact.h"
#include "platform/render/Particles.h"

REGISTER(CarFire)

void CarFire::Created()
{
	BaseBehaviour::Created();
	for (const ColliderObject& part : colliders)
		if (part.collider)
		{
			part.collider->OnCollision.Add(*this, &CarFire::OnCollision);
			part.collider->OnTrigger.Add(*this, &CarFire::OnTrigger);
		}
	Occasion::Now().mOnEnded.Add(*this, &CarFire::Reset);
	Occasion::Now().mOnLeft.Add(*this, &CarFire::Reset);
}

void CarFire::OnCollision(const Contact& inContact, SceneObject& inPart)
{
	const auto part = std::find_if(colliders.begin(), colliders.end(), [&](const ColliderObject& c) { return c.collider && &c.collider->pObject() == &inPart; });
	const bool isFireball = PowerupManager::PowerupIsActive(PowerupType::FireBall);
	for (const ContactPoint& point : inContact.mPoints)
	{
		if (!point.mOther || point.mOther->pObject().pTag() != triggerTag)
			continue;
		if (!triggered && isFireball)
			return Ignite();
		if (triggered && PowerupManager::PowerupIsActive(PowerupType::FreezeBall))
			return Reset();
		if (!triggered && part != colliders.end() && part->_HitPoints >= 1)
		{
			mHits.resize(colliders.size());
			if (++mHits[static_cast<size_t>(part - colliders.begin())] == part->_HitPoints)
				Ignite();
			return;
		}
	}
}

/// Only a ball that burns its way through gets inside.
void CarFire::OnTrigger(Collider&, Collider&)
{
	if (!triggered)
		Ignite();
}

void CarFire::Ignite()
{
	triggered = true;
	if (fireParticles)
		fireParticles->Play();
}

void CarFire::Disabled()
{
	mHits.clear();
	Reset();
}

void CarFire::Reset()
{
	if (std::exchange(triggered, false) && fireParticles)
		fireParticles->Stop();
}
