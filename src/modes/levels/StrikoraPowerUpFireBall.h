#pragma once

#include "modes/levels/StrikoraPowerUpManager.h"
#include "platform/physics/Collider.h"

class Body;
class ScenarioLogic;

/// The flame: around the ball before the kick, behind it afterwards. It goes out when the match is left; who still has his shot gets a new one.
class StrikoraPowerUpEffect : public BaseBehaviour
{
public:
	static constexpr const char* FIREBALL_LOADED = "FireballAsplode";
	static constexpr const char* FIREBALL_BURNING = "FireballBurningLoop";

	void Activate(SceneObject& inGhostBall);
	void OnKick(SceneObject& inBall);

	DESCRIBE(StrikoraPowerUpEffect, BASE(BaseBehaviour), _BusterParticles, _TrailParticles, _YouWinVolume)

protected:
	void Enabled() override;
	void Disabled() override;

private:
	void InvokeBuringSFX();

	Ref<SceneObject> _BusterParticles, _TrailParticles;
	float _YouWinVolume = 1.0f;
	bool mIsBurning = false;
};

/// Lets the ball through all that stands in its way, for one shot.
class StrikoraPowerUpFireBall : public BaseBehaviour
{
public:
	void Initilize(Body& inBall, SphereCollider& inBallCollider, const Asset& inEffect);
	void ResetAll();												// all is solid again, and the flame goes

	DESCRIBE(StrikoraPowerUpFireBall, BASE(BaseBehaviour))

protected:
	void Destroyed() override;

private:
	void GetAllDefenders();
	void Open(const std::vector<Ref<Collider>>& inColliders, std::vector<Ref<Collider>>& ioList);
	void Close(std::vector<Ref<Collider>>& ioList, bool inSolid);
	void Onkick();
	void OnTriggerExits(Collider& inBall, Collider& inPart);

	int mNumberOfDefendersToPass = 2;
	std::vector<Ref<Collider>> mCollidersToReset;					// solid in normal play
	std::vector<Ref<Collider>> mTriggersToReset;					// they only notice the ball there, too
	Ref<Body> ballRigidbody;
	Ref<SphereCollider> ballCollider;
	Ref<StrikoraPowerUpEffect> effectComponent;
	bool isResetDone = true;
};

/// Sits on the ball, and makes a fireball of it when one has been paid for.
class StrikoraPowerUpBehaviour : public BaseBehaviour
{
public:
	DESCRIBE(StrikoraPowerUpBehaviour, BASE(BaseBehaviour), _Collider, _Rigidbody)

protected:
	void Started() override;

private:
	void OnPowerUpActivated(StrikoraPowerUpType inType);
	void OnPowerUpEnabled(StrikoraPowerUpType inType);
	void SetUpFireBallSetUp();
	void OnScenarioCompleted(ScenarioLogic& inScenario, bool inClimaxShot, bool inGoal);
	void PutOut();

	Ref<SphereCollider> _Collider;
	Ref<Body> _Rigidbody;
	Ref<StrikoraPowerUpFireBall> fireball;							// of this shot
};
