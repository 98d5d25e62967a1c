#pragma once

#include "framework/core/BaseBehaviour.h"

class AnimationController;

/// The ball that jumps to the next level of the career map.
class BallMoveAnimator : public BaseBehaviour
{
public:
	/// Goes once from one place to the other; the callback comes when it is there.
	void	StartMoving(Ref<SceneObject> inFrom, Ref<SceneObject> inTo, const Callback<>& inCallback);
	void	DelayStart()											{ pEnabled(true); }

	DESCRIBE(BallMoveAnimator, BASE(BaseBehaviour), _Time, _Delay, _Animator)

protected:
	void	Frame() override;

private:
	float _Time = 1.0f;												// seconds on the way
	float _Delay = 1.0f;											// before it starts
	Ref<AnimationController> _Animator;								// its trigger "jump" lifts and turns it
	Event<> OnMoveComplete;											// emptied after each way

	float mElapsedTime = 0.0f;
	Vec3 mFrom, mTo;												// in the world
};
