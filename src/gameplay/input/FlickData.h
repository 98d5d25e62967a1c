#pragma once

#include "platform/core/Maths.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Camera;
class Transform;

/// One sample of the finger.
struct FlickDataPoint
{
	Vec3 screenPos;													// pixels, z is 0
	Vec3 viewportPos;												// 0 to 1 within the game camera's picture, z is 0

	std::string ToString() const;
};

/// A swipe. It grows while the finger moves; who holds it sees it live.
class FlickData
{
public:
	using Points = std::vector<std::shared_ptr<const FlickDataPoint>>;

	Points unfilteredDataPoints;									// one for each frame
	Points dataPoints;												// only those some distance apart
	int numNewDataPointsSinceLastContinue = 0;
	float duration = 0.0f;											// seconds since its start
	bool isComplete = false;										// it has ended, and the finger went over the ball

	int						LastIndex() const						{ return static_cast<int>(dataPoints.size()) - 1; }
	bool					HasData() const							{ return !dataPoints.empty(); }
	const FlickDataPoint&	FirstDataPoint() const					{ return *dataPoints.at(0); }
	const FlickDataPoint&	LastDataPoint() const					{ return *dataPoints.at(dataPoints.size() - 1); }
	Vec3					LastScreenPos() const					{ return LastDataPoint().screenPos; }
	Vec2					LastScreenInches() const;				// the last step
	Vec3					ScreenHeading() const;					// from the first sample to the mean of all
	Vec3					LastViewportDelta() const;				// the last step
	std::string				ToString() const;

	/// The point of the goal's plane under a point of the view, its height kept between ground and goal height.
	/// None when the view doesn't meet the plane there.
	static std::optional<Vec3> GetWorldTarget(const Camera& inCamera, Vec2 inViewport, const Transform& inGoalBottomCenter, float inGoalHeight);

	/// Where a swipe's heading, seen as an upright plane through the ball, meets a line across the goal.
	std::optional<Vec3> GetWorldTarget(const Camera& inCamera, Vec3 inBallKickPos, Vec2 inViewportHeading, float inTargetY, float inTargetZ) const;
};
