#pragma once

#include "gameplay/powers/PowerupEffect.h"
#include "platform/physics/Collider.h"

enum class ForceMode;

/// The power that draws the ball into the corner on the side that is aimed at, and loose things after the ball.
class MagnetBall : public PowerupEffect
{
public:
	/// The velocity after one physics step. Only the way over the ground bends, the harder the nearer the goal; a slow ball also
	/// speeds up.
	static Vec3 Steered(Vec3 inVelocity, Vec3 inBall, Vec3 inGoal);

	void HandleOnKick() override;
	void HandleOnGoal() override;
	void HandleOnMiss() override									{ doneApplyingForce = true; }

protected:
	void Step() override;
	void PutBack() override;

private:
	/// A loose thing, and how it was.
	struct Junk
	{
		Ref<Collider> mCollider;
		Vec3 mPosition;
		bool mWasTrigger = false, mHadGravity = true;
	};
	void Catch();
	void Pull();

	float attractionRange = 10.0f;									// metres
	float attractionForce = 10.0f;									// at most
	ForceMode attractionMode{};
	bool doneApplyingForce = false;
	std::vector<Junk> caughtJunk;

	DESCRIBE(MagnetBall, BASE(PowerupEffect), attractionRange, attractionForce, AS_NAME(attractionMode))
};
