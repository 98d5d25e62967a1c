#pragma once

#include "platform/scene/Component.h"

class Body;

/// Flashes and throws confetti where the ball enters the goal, the more with the last shot of a round. In rounds that ask for
/// something else than goals it does so when that is met.
class GoalHitEffect : public Component
{
protected:
	void Started() override;

private:
	void HandleOnGoal(Ref<Body> inBall);
	void HandleOnObjectiveCompleted();
	void ShowHitEffect();

	Ref<SceneObject> mNormalHitEffect, mFinalShotHitEffect;

	DESCRIBE(GoalHitEffect, mNormalHitEffect, mFinalShotHitEffect)
};
