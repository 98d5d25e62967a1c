#pragma once

#include "platform/scene/Component.h"

class Body;

/// Flashes and throws confetti where the ball enters the goal, in rounds that ask for goals.
class GoalHitEffect : public Component
{
protected:
	void Created() override;

private:
	void HandleOnGoal(Ref<Body> inBall);

	Ref<SceneObject> mNormalHitEffect;

	DESCRIBE(GoalHitEffect, mNormalHitEffect)
};
