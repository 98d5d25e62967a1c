#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// The power that lets the ball curl more than the equipped one can.
class Banana : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

private:
	float _CurveToIncrease = 1.0f;									// 0 to 1, as the curve of a ball
	Vec2 mPreviousCurl;

	DESCRIBE(Banana, BASE(PowerupEffect), _CurveToIncrease)
};
