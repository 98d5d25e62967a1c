#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/powers/PowerupTrail.h"

class Body;
class Particles;

/// A power at work on one shot: follows the foot until the kick, then the ball, with particles, trails and sounds of its
/// template. This class alone is a power that only looks and sounds; those that change the game derive from it.
class PowerupEffect : public BaseBehaviour
{
public:
	enum class FollowRotationType { AlwaysFaceVelocity, MatchRotation, AlwaysIdentity, Locked };

	// One shot, in this order. Whoever overrides one of these calls this class' own first.
	virtual void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint);
	virtual void HandleOnKick();
	virtual void HandleOnGoal();
	virtual void HandleOnMiss()										{ }
	virtual void HandleEndScenario();

	/// Takes the power off the pitch at once. What is seen of it goes after the delays, in seconds; a later call can only hurry.
	virtual void Cleanup(float inLookDelay = 0.0f, float inOwnDelay = 0.0f);

	Vec2 pAimHelp() const											{ return _AimHelp; }
	bool pHasKickSound() const										{ return !_PowerKickAudio.empty(); }

protected:
	/// Undoes all that the power has done to the pitch. Comes once for each `Initialize`.
	virtual void PutBack()											{ }

	void Frame() override;
	void Destroyed() override;

	Ref<SceneObject> vfxObject;										// what is seen of it, if that goes at another time
	float selfDestroyDelay = 1.0f, vfxDestroyDelay = 1.0f;			// seconds after the verdict
	FollowRotationType rotType = FollowRotationType::AlwaysFaceVelocity;
	std::vector<Ref<Particles>> initializationParticles, kickParticles, goalParticles;
	std::vector<PowerupTrail> powerupTrails;
	bool stopInitParticlesOnKick = true, stopKickParticlesOnGoal = false;
	Vec2 _AimHelp;													// metres beside a post and over the bar: who aims there still finds the goal
	std::string _PowerAudio, _PowerKickAudio;						// names of sounds
	float _PowerUpVolume = 1.0f, _PowerUpKickVolume = 1.0f;

	Ref<Body> ballRigidbody;
	Ref<SceneObject> target;										// that it follows
	Vec3 goalTarget;
	bool initialized = false, kicked = false;

private:
	void Follow();
	void TrailTrigger(PowerupTrail::TriggerTime inTime);
	void TakeBack();

	bool playedGoalParticles = false;
	bool flaggedForCleanup = false;

	DESCRIBE(PowerupEffect, BASE(BaseBehaviour), vfxObject, selfDestroyDelay, vfxDestroyDelay, AS_NAME(rotType), initializationParticles, kickParticles, goalParticles,
			 powerupTrails, stopInitParticlesOnKick, stopKickParticlesOnGoal, _AimHelp, _PowerAudio, _PowerKickAudio, _PowerUpVolume, _PowerUpKickVolume)
};
