#pragma once

#include "gameplay/powers/ThroughWall.h"

/// The power that burns its way through wall and dummies, until it has passed enough of them.
class FireBall : public ThroughWall
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

private:
	void HandleOnTriggerExits(Collider& inBall, Collider& inBodyPart);

	int _NumberOfDefendersToPass = 4;								// body parts that it leaves behind

	DESCRIBE(FireBall, BASE(ThroughWall), _NumberOfDefendersToPass)
};
