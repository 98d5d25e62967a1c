#pragma once

#include "platform/scene/Component.h"

class Body;
class Camera;

/// What has become of a shot, from near by, until the next free kick. In levels and duels a goal is seen from behind the net, in
/// slow motion: the ball in its meshes and the beaten keeper, in the middle of the picture. A ball that wall, keeper or post has
/// stopped is seen from before them. One that misses the goal flies by, with post and keeper behind it.
class GoalCloseUp : public Component
{
public:
	const Ref<Camera>& pCamera() const								{ return _Camera; }
	bool	pShowsGoal() const										{ return static_cast<bool>(mBall); }
	Vec3	PlaceForSign() const;									// above the ball, beside the keeper, in front of all

	DESCRIBE(GoalCloseUp, _Camera, _FlightTime, _SlowTime, _TimeScale, _Behind, _Before, _Beside, _Height)

protected:
	void	Started() override;
	void	AfterFrame() override;

private:
	void	HandleOnGoal(Ref<Body> inBall);
	void	HandleOnMiss();
	void	ShowStopped(Vec3 inBall, Vec3 inVelocity);
	void	ShowPast(Vec3 inBall);
	static Vec3 Keeper();
	static float MiddleOfThoseAt(Vec3 inBall);
	float	HeightFor(Vec3 inBall) const							{ return _Height + inBall.y * 0.6f; }
	bool	Show(Vec3 inEye, Vec3 inOne, Vec3 inOther);
	void	LookAtBoth(Vec3 inOne, Vec3 inOther);
	float	Across(Vec3 inPlace) const;
	void	End();
	Routine	SlowDown(float inAfter /* game seconds */) const;

	Ref<Camera> _Camera;											// drawn over the match's own
	float _FlightTime = 0.1f;										// game seconds from the goal line into the net
	float _SlowTime = 0.4f;											// real seconds
	float _TimeScale = 0.35f;
	float _Behind = 3.6f;											// metres from the goal line
	float _Before = 4.2f;											// metres from what has stopped the ball
	float _Beside = 3.4f;											// metres behind the goal line, for a ball that missed the goal
	float _Height = 0.7f;											// above the ground, for a ball that lies there

	Ref<Body> mBall;												// that went in
	float mSignSide = 1.0f;											// of the ball, away from the keeper
};
