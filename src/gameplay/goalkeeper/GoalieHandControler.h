#pragma once

#include "platform/scene/Component.h"

/// The keeper's eyes follow the ball, and its hands as well while it is blocking. Sits beside its animation controller.
class GoalieHandControler : public Component
{
public:
	Ref<SceneObject> ball;
	bool blocking = false;											// ends by itself when the ball has passed

protected:
	void Posed(AnimationController& inController) override;

private:
	float handFollowSpeed = 40.0f;									// part of the way to the full weight, each second
	float ikWeight = 0.3f;											// of the hands that reach
	float mHandWeight = 0.0f;
	Vec3 _ballLocation;

	DESCRIBE(GoalieHandControler, ball, blocking, handFollowSpeed, ikWeight)
};

/// Tells that one of the keeper's clips has ended. The clips call `AnimationDone`.
class GoalieAnimationEventAnnouncer : public Component
{
public:
	static Event<>& OnAnimationComplete();
	void AnimationDone()											{ OnAnimationComplete()(); }

	DESCRIBE(GoalieAnimationEventAnnouncer, METHOD(AnimationDone))
};
