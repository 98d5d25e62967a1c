#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// The power that aims without any error.
class EagleEye : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

private:
	float _AccuracyToIncrease = 100.0f;								// 0 to 100, as the accuracy of a ball
	std::optional<float> mPreviousAccuracy;

	DESCRIBE(EagleEye, BASE(PowerupEffect), _AccuracyToIncrease)
};
