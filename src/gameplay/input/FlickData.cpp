#include "gameplay/input/FlickData.h"

#include "platform/core/Text.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/scene/Transform.h"

std::string FlickDataPoint::ToString() const
{
	return Format("[FlickDataPoint]\n    -  screenPos: {0}\n    -  viewportPos: {1}", screenPos, viewportPos);
}

Vec2 FlickData::LastScreenInches() const
{
	if (dataPoints.size() < 2)
		return {};
	return (dataPoints.back()->screenPos - dataPoints[dataPoints.size() - 2]->screenPos).XY() / Input::pDotsPerInch();
}

Vec3 FlickData::ScreenHeading() const
{
	Vec3 sum;
	for (const auto& point : dataPoints)
		sum += point->screenPos;
	return dataPoints.empty() ? Vec3{} : sum / static_cast<float>(dataPoints.size()) - FirstDataPoint().screenPos;
}

Vec3 FlickData::LastViewportDelta() const
{
	return dataPoints.size() < 2 ? Vec3{} : dataPoints.back()->viewportPos - dataPoints[dataPoints.size() - 2]->viewportPos;
}

std::string FlickData::ToString() const
{
	return Format("[FlickData:\nDataPoints={0}\nRawDataPoints={1}\nFirstDataPoint={2}\nLastDataPoint={3}\nLastScreenInches={4}\nScreenHeading={5}\nLastViewportDelta={6}]",
				  dataPoints.size(), unfilteredDataPoints.size(), HasData() ? FirstDataPoint().ToString() : "", HasData() ? LastDataPoint().ToString() : "",
				  LastScreenInches(), ScreenHeading(), LastViewportDelta());
}

std::optional<Vec3> FlickData::GetWorldTarget(const Camera& inCamera, Vec2 inViewport, const Transform& inGoalBottomCenter, float inGoalHeight)
{
	const Plane goal(inGoalBottomCenter.pPosition(), -inGoalBottomCenter.pForward());
	const Ray ray = inCamera.ViewportRay(inViewport);
	const auto distance = goal.Hit(ray);
	if (!distance)
		return {};
	Vec3 target = ray.At(*distance);
	target.y = std::clamp(target.y, 0.0f, inGoalHeight);
	return target;
}

std::optional<Vec3> FlickData::GetWorldTarget(const Camera& inCamera, Vec3 inBallKickPos, Vec2 inViewportHeading, float inTargetY, float inTargetZ) const
{
	if (dataPoints.size() == 1)
		return {};
	const Vec3 ball = inCamera.WorldToViewport(inBallKickPos);
	const Vec2 ahead = ball.XY() + inViewportHeading.Normalised() * 0.05f;
	const Vec3 near = inCamera.ViewportToWorld({ball.x, ball.y, 1.0f}), far = inCamera.ViewportToWorld({ball.x, ball.y, 2.0f});
	const Vec3 side = inCamera.ViewportToWorld({ahead.x, ahead.y, 1.0f});

	const Vec3 normal = (far - near).Cross(side - near).Normalised();
	if (std::abs(normal.x) < 1e-6f)
		return {};
	const float x = normal.Dot(near - Vec3{0.0f, inTargetY, inTargetZ}) / normal.x;		// along the world's x axis, either way
	return std::abs(x) <= 1000.0f ? std::optional(Vec3{x, inTargetY, inTargetZ}) : std::nullopt;
}
