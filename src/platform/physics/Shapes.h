#pragma once

#include "platform/core/Maths.h"

#include <optional>

/// When a moving point is inside something: its place at time t is start + move * t. Endless when it stands still inside.
struct Span
{
	double mFrom, mTo;
};

/// Which way is out of a surface, and how far a point stands off it; below 0 inside.
struct Gap
{
	Vec3 mNormal;
	float mDistance;
};

/// A box with rounded edges about the origin. A sphere has no box, a capsule only an axis, a plain box no rounding:
/// one formula for all, and a ball that rolls over a shape is a point that moves along the same shape, grown by its radius.
struct RoundBox
{
	Vec3 mHalf;
	float mRadius = 0.0f;

	bool operator==(const RoundBox&) const = default;
	bool IsAxis() const												{ return (mHalf.x > 0.0f) + (mHalf.y > 0.0f) + (mHalf.z > 0.0f) <= 1; }
	RoundBox Grown(float inBy) const								{ return {mHalf, mRadius + inBy}; }
	Bounds BoundsAt(const Pose& inPose) const;

	std::optional<Span> Cross(Vec3 inStart, Vec3 inMove) const;
	Gap To(Vec3 inPoint) const;
};

/// Solid from both sides.
struct Triangle
{
	Vec3 mCorners[3];

	std::optional<Span> Cross(Vec3 inStart, Vec3 inMove, float inRadius) const;
	Gap To(Vec3 inPoint) const;
	Vec3 NormalAgainst(Vec3 inDirection) const;						// of the face that looks towards who comes that way
};

bool Overlap(const RoundBox& inBox, const Pose& inPose, const RoundBox& inOther, const Pose& inOtherPose);
bool Overlap(const RoundBox& inBox, const Pose& inPose, const Triangle& inTriangle);
