#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// The power that turns wall and dummies to ice. The ice stands in the way of the ball, but it neither jumps nor runs.
class FreezeBall : public PowerupEffect
{
public:
	static Event<>& OnFreezeActivated();
	static Event<>& OnFreezeDeactivated();							// may come twice

	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;
	void HandleOnGoal() override;
	void SetCubesTrigger();											// the ball passes through the ice

protected:
	void PutBack() override;

private:
	Ref<SceneObject> _IceCube;										// template with a collider
	std::vector<std::string> _IgnoreTagList;						// of what never freezes
	std::vector<Ref<SceneObject>> cubes;

	DESCRIBE(FreezeBall, BASE(PowerupEffect), _IceCube, _IgnoreTagList)
};
