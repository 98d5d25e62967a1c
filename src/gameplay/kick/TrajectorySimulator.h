#pragma once

#include "platform/scene/Component.h"

class Line;
class ToAndFroMotion;

/// Shows where a shot will go before it is taken: an arc, stepped forward by the rules of the real flight.
class TrajectorySimulator : public Component
{
public:
	/// The ball after as many physics steps as the launch speed needs for a distance.
	static Vec3	GetPredictedEndPoint(float inDistance, float inSpeed, float inCurlRampDuration, Vec3 inCurlAxis, Vec3 inImpulse, Vec3 inInitialPos, Vec3 inWorldTarget);
	static int	GetInterationsAtDistance(float inDistance, float inSpeed);
	static Vec3	GetPredictedBallPositionForIteration(int inIterations, Vec3 inCurlAxis, Vec3 inInitialImpulse, Vec3 inInitialBallPos, Vec3 inWorldTarget, float inCurlRampDuration);

	/// Draws the arc. It starts at this object, which stands at the ball.
	void		UpdateTrajectory(Vec3 inImpulse, Vec3 inCurlData, Vec3 inInitialPos, float inDistance, Vec3 inWorldTarget, float inCurlRampDuration);
	/// Its 21 points; those that it doesn't reach are zero.
	std::vector<Vec3> GetPointsForData(Vec3 inImpulse, Vec3 inCurlData, Vec3 inInitialPos, float inDistance, Vec3 inWorldTarget, float inCurlRampDuration);

	void		SetBasePointToLookAtAim(Vec3 inAimPoint);			// and starts the swing there
	void		SetMotionState(bool inState);
	float		GetAccuracy() const;								// of the swing: 1 at its centre, 0 at its ends, negative on one side

	void		SetLineRendererPositionCount(int inCount);
	void		SetLineRendererPoint(int inIndex, Vec3 inPosition);
	void		SetLineRendererPoints(const std::vector<Vec3>& inPositions);
	void		SetLineRendererState(bool inEnable);
	void		SetLineRendererWidth(float inWidth);

protected:
	void		Created() override;

private:
	struct Arc { std::vector<Vec3> mPoints; int mCount = 1; };
	static Arc	Simulate(Vec3 inImpulse, Vec3 inCurlData, Vec3 inInitialPos, float inDistance, float inCurlRampDuration);

	Ref<ToAndFroMotion> _ToAndFroMotion;
	Ref<SceneObject> _BasePoint;
	Ref<Line> _LineRenderer;

	DESCRIBE(TrajectorySimulator, _ToAndFroMotion, _BasePoint)
};
