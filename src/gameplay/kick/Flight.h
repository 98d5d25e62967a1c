#pragma once

#include "platform/core/Maths.h"

#include <optional>

/// How a kicked ball flies, as plain rules over plain values. The ball itself, the aiming and the goalkeeper all use
/// these, so what is aimed at is what is hit. Physics moves bodies the same way: velocity first, then position.
namespace Flight
{
	struct Range { float mMin, mMax; };								// metres along the ground

	/// The launch velocity that carries the ball from start to target under gravity alone. Short shots fly for a shorter
	/// time, targets past the range are brought nearer; balls struck in the air fly longer the farther they go.
	Vec3 LaunchVelocity(Vec3 inStart, Vec3 inTarget, Vec3 inGravity, Range inRange, bool inBallInAir);

	/// The curl fades to nothing within the first second, whatever its strength at the kick.
	constexpr float CurlFade(float inStrength, float inSecondsSinceKick)	{ return inStrength * (1.0f - Clamp01(inSecondsSinceKick)); }
	/// The axis about which a ball spins, upright and within the ball's limit.
	Vec3 CurlAxis(float inCurl, float inLimit);

	/// Where the ball is some physics steps after the kick. Below the ground it stays where it was.
	Vec3 PositionAfter(int inSteps, Vec3 inStart, Vec3 inVelocity, Vec3 inCurlAxis, float inCurlStrength, Vec3 inGravity);
	/// Physics steps in which a speed covers a distance; 0 for a ball that doesn't move.
	int StepsFor(float inDistance, float inSpeed);

	struct Sample { Vec3 mPosition, mVelocity; };					// of one physics step

	/// Where the ball will cross a plane, judged from its last two steps. None while it moves away or has passed it.
	std::optional<Vec3> Crossing(const Plane& inPlane, const Sample& inBefore, const Sample& inNow, Vec3 inGravity);
}
