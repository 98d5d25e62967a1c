#pragma once

#include "platform/scene/Component.h"

class Collider;
class Particles;

/// Lets the particles of its object notice colliders of the scene, which it finds by name.
class ParticlesTrigger : public Component
{
public:
	void CatchAndSetTriggers();										// looks for those that it has not found yet
	void SetupTrigger(const std::vector<Ref<Collider>>& inColliders);
	int  GetNextColliderIndex() const;								// the first free slot; beyond the last when none is

	std::vector<std::string> mTriggerComponentsToCatch;				// names of objects

	DESCRIBE(ParticlesTrigger, mTriggerComponentsToCatch, METHOD(CatchAndSetTriggers))

protected:
	void Created() override;
	void Enabled() override											{ CatchAndSetTriggers(); }

private:
	Ref<Particles> mParticleSystem;
	std::vector<Ref<Collider>> mTriggers;							// found so far
};
