#include "gameplay/kick/TrajectorySimulator.h"

#include "gameplay/kick/Flight.h"
#include "gameplay/kick/ToAndFroMotion.h"
#include "platform/physics/Physics.h"
#include "platform/render/Line.h"

REGISTER(TrajectorySimulator)

static constexpr int cArcParts = 20;

void TrajectorySimulator::Created()
{
	if (_ToAndFroMotion)
		_ToAndFroMotion->pStartMotion(false);
	_LineRenderer = Get<Line>();
	if (_BasePoint)
		_BasePoint->pActive(false);
	SetMotionState(false);
}

Vec3 TrajectorySimulator::GetPredictedEndPoint(float inDistance, float inSpeed, float inCurlRampDuration, Vec3 inCurlAxis, Vec3 inImpulse, Vec3 inInitialPos, Vec3 inWorldTarget)
{
	return GetPredictedBallPositionForIteration(GetInterationsAtDistance(inDistance, inSpeed), inCurlAxis, inImpulse, inInitialPos, inWorldTarget, inCurlRampDuration);
}

int TrajectorySimulator::GetInterationsAtDistance(float inDistance, float inSpeed)
{
	return Flight::StepsFor(inDistance, inSpeed);
}

Vec3 TrajectorySimulator::GetPredictedBallPositionForIteration(int inIterations, Vec3 inCurlAxis, Vec3 inInitialImpulse, Vec3 inInitialBallPos, Vec3, float inCurlRampDuration)
{
	return Flight::PositionAfter(inIterations, inInitialBallPos, inInitialImpulse, inCurlAxis, inCurlRampDuration, Physics::pGravity());
}

TrajectorySimulator::Arc TrajectorySimulator::Simulate(Vec3 inImpulse, Vec3 inCurlData, Vec3 inInitialPos, float inDistance, float inCurlRampDuration)
{
	Arc arc{std::vector<Vec3>(cArcParts + 1)};
	const Vec3 axis{0.0f, inCurlData.x, 0.0f};
	for (int i = 0; i < cArcParts; ++i)
	{
		const int steps = GetInterationsAtDistance(inDistance / cArcParts * static_cast<float>(arc.mCount), inImpulse.Length());
		const Vec3 position = GetPredictedBallPositionForIteration(steps, axis, inImpulse, inInitialPos, {}, inCurlRampDuration);
		if (position == arc.mPoints[static_cast<size_t>(arc.mCount - 1)])		// it rests on the ground: the arc ends here
			break;
		arc.mPoints[static_cast<size_t>(arc.mCount++)] = position;
	}
	return arc;
}

void TrajectorySimulator::UpdateTrajectory(Vec3 inImpulse, Vec3 inCurlData, Vec3 inInitialPos, float inDistance, Vec3, float inCurlRampDuration)
{
	SetLineRendererState(true);
	Arc arc = Simulate(inImpulse, inCurlData, inInitialPos, inDistance, inCurlRampDuration);
	arc.mPoints.front() = pTransform().pPosition();
	arc.mPoints.resize(static_cast<size_t>(arc.mCount));
	SetLineRendererPoints(arc.mPoints);
}

std::vector<Vec3> TrajectorySimulator::GetPointsForData(Vec3 inImpulse, Vec3 inCurlData, Vec3 inInitialPos, float inDistance, Vec3, float inCurlRampDuration)
{
	SetLineRendererState(true);
	return Simulate(inImpulse, inCurlData, inInitialPos, inDistance, inCurlRampDuration).mPoints;
}

void TrajectorySimulator::SetBasePointToLookAtAim(Vec3 inAimPoint)
{
	if (!_BasePoint || !_ToAndFroMotion)
		return;
	_BasePoint->pTransform().LookAt(inAimPoint);
	_ToAndFroMotion->SetMotion(_BasePoint->pTransform().pEuler(), Space::World);
	_ToAndFroMotion->pStartMotion(true);
}

void TrajectorySimulator::SetMotionState(bool inState)
{
	if (_ToAndFroMotion)
		_ToAndFroMotion->pObject().pActive(inState);
}

float TrajectorySimulator::GetAccuracy() const
{
	if (!_ToAndFroMotion)
		return 0.0f;
	const float current = _ToAndFroMotion->pCurrentAxis(), initial = _ToAndFroMotion->pInitialAxis(), range = _ToAndFroMotion->_ToAndFroRange;
	return ((current >= initial ? initial + range : initial - range) - current) / range;
}

void TrajectorySimulator::SetLineRendererPositionCount(int inCount)
{
	std::vector<Vec3> points = _LineRenderer->pPoints();
	points.resize(static_cast<size_t>(std::max(inCount, 0)));
	_LineRenderer->pPoints(std::move(points));
}

void TrajectorySimulator::SetLineRendererPoint(int inIndex, Vec3 inPosition)
{
	std::vector<Vec3> points = _LineRenderer->pPoints();
	points.at(static_cast<size_t>(inIndex)) = inPosition;
	_LineRenderer->pPoints(std::move(points));
}

void TrajectorySimulator::SetLineRendererPoints(const std::vector<Vec3>& inPositions)
{
	if (_LineRenderer)
		_LineRenderer->pPoints(inPositions);
}

void TrajectorySimulator::SetLineRendererState(bool inEnable)
{
	if (_LineRenderer)
		_LineRenderer->pEnabled(inEnable);
}

void TrajectorySimulator::SetLineRendererWidth(float inWidth)
{
	if (_LineRenderer)
		_LineRenderer->pWidth(inWidth);
}
