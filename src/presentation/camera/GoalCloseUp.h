#pragma once

#include "presentation/camera/SpectatorCameraBase.h"

class Body;
class Camera;

/// What has become of a shot in a level or a duel, from near by, until the next free kick. A goal is seen from behind the net,
/// in slow motion: the ball in its meshes, the beaten keeper, the wall, and the kicker, who cheers. A ball that the keeper or a
/// post has stopped is seen from before it.
class GoalCloseUp : public SpectatorCameraBase
{
public:
	DESCRIBE(GoalCloseUp, BASE(SpectatorCameraBase), _Camera, _FlightTime, _SlowTime, _TimeScale, _Behind, _Before)

protected:
	void	Started() override;

private:
	void	HandleOnGoal(Ref<Body> inBall);
	void	HandleOnMiss();
	bool	Show(Vec3 inBall, float inDistance);
	void	End();
	Routine	SlowDown() const;

	Ref<Camera> _Camera;											// drawn over the match's own
	float _FlightTime = 0.1f;										// game seconds from the goal line into the net
	float _SlowTime = 0.4f;											// real seconds
	float _TimeScale = 0.35f;
	float _Behind = 3.6f, _Before = -5.0f;							// metres from the goal line
};
