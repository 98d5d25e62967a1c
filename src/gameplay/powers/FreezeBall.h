#pragma once

#include "gameplay/powers/ThroughWall.h"

class Defender;

/// The power that turns wall and dummies to ice: they neither jump nor run, and the ball breaks through.
class FreezeBall : public ThroughWall
{
public:
	static Event<>& OnFreezeActivated();
	static Event<>& OnFreezeDeactivated();							// may come twice

	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;
	void HandleOnGoal() override;

protected:
	void PutBack() override;

private:
	void Freeze(Collider& inMiddle);
	static void Break(SceneObject& inCube, const Ref<Defender>& inWho, const Ref<Body>& inBall);

	Ref<SceneObject> _IceCube;										// template; tells when the ball comes in
	std::vector<std::string> _IgnoreTagList;						// of what never freezes
	std::vector<Ref<SceneObject>> cubes;

	DESCRIBE(FreezeBall, BASE(ThroughWall), _IceCube, _IgnoreTagList)
};
