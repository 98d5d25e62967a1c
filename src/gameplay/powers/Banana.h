#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// The power that lets the ball curl more than the equipped one can, and the same swipe curl it further.
class Banana : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

private:
	float _CurveToIncrease = 1.0f;									// 0 to 1, as the curve of a ball
	float _CurlOfSwipe = 2.0f;										// times as much as without the power
	Vec2 mPreviousCurl;
	float mPreviousRate = 0.0f;

	DESCRIBE(Banana, BASE(PowerupEffect), _CurveToIncrease, _CurlOfSwipe)
};
