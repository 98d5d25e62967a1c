#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// The power that takes the ball to the goal unseen: it vanishes at the kick and comes back shortly before the line. Until then neither wall nor
/// keeper nor wind know of it.
class Teleport : public PowerupEffect
{
public:
	static bool IsBallAway();

	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;
	void HandleOnKick() override;

protected:
	void Frame() override;
	void PutBack() override;

private:
	void MeetDefenders(bool inMeet);
	void ShowBall(bool inShow);

	Ref<Renderer> mBallRenderer;
	Ref<Trail> mBallTrailRenderer;
	bool mIsAway = false, mIsTeleported = false;

	DESCRIBE(Teleport, BASE(PowerupEffect))
};
