#include "presentation/effects/ParticlesTrigger.h"

#include "platform/physics/Collider.h"
#include "platform/render/Particles.h"
#include "platform/scene/Scenes.h"

REGISTER(ParticlesTrigger)

void ParticlesTrigger::Created()
{
	mParticleSystem = Get<Particles>();
}

void ParticlesTrigger::CatchAndSetTriggers()
{
	std::erase_if(mTriggers, [](const Ref<Collider>& c) { return !c; });
	std::vector<Ref<Collider>> found;
	for (const std::string& name : mTriggerComponentsToCatch)
	{
		if (std::ranges::any_of(mTriggers, [&](const Ref<Collider>& c) { return c->pObject().pName() == name; }))
			continue;
		const Ref<SceneObject> object = Scenes::Find(name);
		if (const Ref<Collider> collider = object ? object->Get<Collider>() : Ref<Collider>())
			found.push_back(collider);
	}
	mTriggers.insert(mTriggers.end(), found.begin(), found.end());
	SetupTrigger(found);
}

void ParticlesTrigger::SetupTrigger(const std::vector<Ref<Collider>>& inColliders)
{
	for (const Ref<Collider>& collider : inColliders)
		if (const int slot = GetNextColliderIndex(); mParticleSystem && slot < Particles::cColliders)
			mParticleSystem->Notice(slot, collider);
}

int ParticlesTrigger::GetNextColliderIndex() const
{
	int slot = 0;
	while (mParticleSystem && slot < Particles::cColliders && mParticleSystem->Noticed(slot))
		++slot;
	return slot;
}
