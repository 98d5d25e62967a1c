#pragma once

#include "gameplay/powers/PowerupEffect.h"
#include "platform/physics/Collider.h"

/// The power that burns its way through wall and dummies, until it has passed enough of them.
class FireBall : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

private:
	struct Opened
	{
		Ref<Collider> mCollider;
		bool mWasTrigger = false;
	};
	void Open(SceneObject& inFigure);
	void HandleOnTriggerExits(Collider& inBall, Collider& inBodyPart);

	int _NumberOfDefendersToPass = 4;								// body parts that it leaves behind
	std::vector<Opened> mCollidersToReset;

	DESCRIBE(FireBall, BASE(PowerupEffect), _NumberOfDefendersToPass)
};
