#include "gameplay/kick/Flight.h"

#include "platform/core/Time.h"

static constexpr float cFlightTime = 2.1447403f;					// seconds, under a gravity of 1
static constexpr float cLeastDistance = 0.01f;						// metres; nearer targets have no direction along the ground
static constexpr int cMostSteps = 1000;								// 20 s, longer than any flight

Vec3 Flight::LaunchVelocity(Vec3 inStart, Vec3 inTarget, Vec3 inGravity, Range inRange, bool inBallInAir)
{
	Vec3 way = inTarget - inStart;
	float distance = way.Flat().Length();
	float time = cFlightTime / std::sqrt(std::max(-inGravity.y, 0.01f));
	if (distance < cLeastDistance)
		return Vec3{0.0f, way.y / time, 0.0f} - inGravity * (time * 0.5f);

	if (distance < inRange.mMin)
		time *= distance / inRange.mMin;
	if (distance > inRange.mMax)
	{
		const float shorter = inRange.mMax / distance;
		way = {way.x * shorter, way.y, way.z * shorter};
		distance = inRange.mMax;
	}
	if (inBallInAir && distance > inRange.mMin && inRange.mMin > 0.0f)
		time *= distance / inRange.mMin;
	return way / time - inGravity * (time * 0.5f);
}

Vec3 Flight::CurlAxis(float inCurl, float inLimit)
{
	return {0.0f, std::copysign(std::min(std::abs(inCurl), inLimit), inCurl), 0.0f};
}

Vec3 Flight::PositionAfter(int inSteps, Vec3 inStart, Vec3 inVelocity, Vec3 inCurlAxis, float inCurlStrength, Vec3 inGravity)
{
	constexpr float step = Time::cPhysicsStep;
	Vec3 position = inStart, velocity = inVelocity;
	for (int i = 1; i <= std::min(inSteps, cMostSteps); ++i)
	{
		velocity.y += inGravity.y * step;
		velocity += (inCurlAxis * CurlFade(inCurlStrength, static_cast<float>(i) * step)).Cross(velocity) * step;
		const Vec3 next = position + velocity * step;
		if (next.y >= 0.0f)
			position = next;
	}
	return position;
}

int Flight::StepsFor(float inDistance, float inSpeed)
{
	const float perStep = inSpeed * Time::cPhysicsStep;
	if (!(inDistance > 0.0f) || !(perStep > 0.0f))
		return 0;
	int steps = 0;
	for (float covered = 0.0f; covered < inDistance && steps < cMostSteps; covered += perStep)
		++steps;
	return steps;
}

std::optional<Vec3> Flight::Crossing(const Plane& inPlane, const Sample& inBefore, const Sample& inNow, Vec3 inGravity)
{
	constexpr float cDrift = 0.35f;									// how much of the drift between two steps goes on
	const float distance = inPlane.SignedDistance(inNow.mPosition);
	if (distance <= 0.0f)
		return {};
	const Ray rayNow{inNow.mPosition, inNow.mVelocity.Normalised()}, rayBefore{inBefore.mPosition, inBefore.mVelocity.Normalised()};
	const auto hitNow = inPlane.Hit(rayNow), hitBefore = inPlane.Hit(rayBefore);
	const float approach = -(inNow.mPosition - inBefore.mPosition).Dot(inPlane.mNormal);
	if (!hitNow || !hitBefore || approach <= 0.0f)
		return {};

	const Vec3 now = rayNow.At(*hitNow), before = rayBefore.At(*hitBefore);
	Vec3 crossing = now + (now - before) * (distance / approach * cDrift);
	const float seconds = distance / -inNow.mVelocity.Dot(inPlane.mNormal);
	crossing.y = now.y + seconds * seconds * inGravity.y * 0.5f;
	return crossing;
}
