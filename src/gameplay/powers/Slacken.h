#pragma once

#include "gameplay/powers/PowerupEffect.h"

class AnimationController;

/// The power that makes the goalkeeper move in slow motion. Its look surrounds the keeper.
class Slacken : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void PutBack() override;

private:
	float _SlackenSpeed = 0.25f;									// of the keeper's animations
	float mPreviousSpeed = 1.0f;
	Ref<AnimationController> mKeeper;								// that it has slowed down

	DESCRIBE(Slacken, BASE(PowerupEffect), _SlackenSpeed)
};
