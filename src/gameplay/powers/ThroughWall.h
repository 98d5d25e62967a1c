#pragma once

#include "gameplay/powers/PowerupEffect.h"
#include "platform/physics/Collider.h"

/// Powers that take the ball through wall and dummies.
class ThroughWall : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

	struct Opened
	{
		Ref<Collider> mCollider;
		bool mWasTrigger = false;
	};
	std::vector<Opened> mOpened;									// body parts

private:
	const Opened* OpenedByOther(const Ref<Collider>& inCollider) const;

	DESCRIBE(ThroughWall, BASE(PowerupEffect))
};
