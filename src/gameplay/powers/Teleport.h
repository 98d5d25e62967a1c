#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// The power that takes the ball through the wall unseen: it meets no defender until it passes the reticle.
class Teleport : public PowerupEffect
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	void Frame() override;
	void PutBack() override;

private:
	void MeetDefenders(bool inMeet);

	Ref<Trail> mBallTrailRenderer;
	bool mIsTeleported = false;

	DESCRIBE(Teleport, BASE(PowerupEffect))
};
