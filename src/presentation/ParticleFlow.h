#pragma once

#include "platform/render/Particles.h"

/// Particles that flow from their object to another point.
class ParticleFlow : public Component
{
public:
	Ref<SceneObject> _EndPoint;

	void FaceTowardsTarget()										{ if (_EndPoint) pTransform().LookAt(_EndPoint->pTransform().pPosition()); }
	bool IsPlaying() const											{ const auto flow = Get<Particles>(); return flow && flow->pPlaying(); }
	void PlayParticles()											{ if (const auto flow = Get<Particles>()) flow->Play(); }

	DESCRIBE(ParticleFlow, _EndPoint)
};
