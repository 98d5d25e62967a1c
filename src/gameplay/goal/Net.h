#pragma once

#include "platform/scene/Component.h"

class AnimationController;
class Body;
class CollisionAnnouncer;
class Goal;
class ScenarioLogic;

/// Takes the speed out of a ball that it catches.
class Net : public Component
{
public:
	float multiplier = 1.0f;										// of the ball's velocity
	DESCRIBE(Net, multiplier)

protected:
	void ContactBegan(const Contact& inContact) override;
};

/// A loose ball: the net slows it, and it can be put back to where it lay.
class Ball : public Component
{
public:
	void Reset();
	DESCRIBE(Ball, METHOD(Reset))

protected:
	void Started() override;
	void ContactBegan(const Contact& inContact) override;

private:
	Vec3 startPos;
};

/// The net ripples where the ball went in.
class NetAnimCollider : public Component
{
public:
	std::vector<Ref<CollisionAnnouncer>> _Announcers;				// named "LeftGoalTrigger", "CenterGoalTrigger", "RightGoalTrigger"
	float _ResetTimer = 0.2f;										// seconds
	DESCRIBE(NetAnimCollider, _Announcers, _ResetTimer)

protected:
	void Started() override;
	void Frame() override;

private:
	void TriggerGoal(Collider& inOther, Collider& inOwn);

	Ref<AnimationController> mAnimator;
	float mResetTimer = 0.0f;
	int mAnimId = -1;												// the zone that ripples
};

/// Reports the miss of one extra ball, as soon as it moves away from the goal.
class BallMissTracker : public Component
{
	DESCRIBE(BallMissTracker)

protected:
	void Started() override;
	void Frame() override;

private:
	Ref<Goal> goal;
	Ref<ScenarioLogic> scenarioLogic;
	float prevDistance = -1.0f;
	bool missDone = false;
};

/// Swaps the frame of the goal for one that can be seen through.
class TurnbasedStageGoalpostBehaviour : public Component
{
public:
	void SetGoalPostState(bool inEnableTransparent);
	DESCRIBE(TurnbasedStageGoalpostBehaviour, mOriginalGoalPost, mTransparentGoalPost, METHOD(SetGoalPostState))

private:
	Ref<SceneObject> mOriginalGoalPost, mTransparentGoalPost;
};
