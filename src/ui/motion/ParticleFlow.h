#pragma once

#include "platform/render/Particles.h"

/// Lets the particles of its object flow from one point to another: coins into a purse, the ball's pull towards a finger.
class ParticleFlow : public Component
{
public:
	Ref<SceneObject> _StartPoint, _EndPoint;
	bool _UseWorldPosition = false;									// the way is measured in the world, not beside its ends' parents
	float _Force = 1.0f;											// percent of the way's length, in metres/s²

	void	Play();													// switches the object on if need be
	void	SimulateFlow()											{ Play(); }
	void	FaceTowardsTarget();									// turns the start point, so that its own up leads to the end
	void	CacheCurrentTargetDirection();
	void	CalculateVelocityOverTime();							// the force, from the cached direction

	float	pAnimationTime() const									{ return mCurrentParticle ? mCurrentParticle->pDuration() : 0.0f; }	// seconds
	bool	IsPlaying() const										{ return mCurrentParticle && mCurrentParticle->pPlaying(); }
	void	PlayParticles();
	void	Stop();
	void	StopAndDisable();

	DESCRIBE(ParticleFlow, _StartPoint, _EndPoint, _UseWorldPosition, _Force, mCurrentParticle, METHOD(Play), METHOD(Stop), METHOD(StopAndDisable))

protected:
	void	Enabled() override;

private:
	Ref<Particles> mCurrentParticle;								// of its own object unless the scene names others
	Vec3 mCurrentDirection;											// in the world
};
