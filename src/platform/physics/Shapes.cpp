/*
 * Answers three questions about rounded boxes and triangles: when a moving point is inside, how
 * far a point is off the surface, and whether two shapes overlap. The moving point is the basis: a
 * sphere or capsule overlaps something when its axis, travelled from time 0 to 1, crosses that
 * thing grown by its radius. Shapes with more than an axis are instead searched for a direction
 * that separates them. The functions keep no state, and each works in the space of one of its
 * shapes, so poses are applied beforehand.
 */
#include "platform/physics/Shapes.h"

#include <initializer_list>
#include <limits>

static constexpr double cForEver = std::numeric_limits<double>::infinity();

static void Join(std::optional<Span>& ioSpan, Span inPart)			// of one convex thing: the parts are neighbours
{
	ioSpan = ioSpan ? Span{std::min(ioSpan->mFrom, inPart.mFrom), std::max(ioSpan->mTo, inPart.mTo)} : inPart;
}

// Adds up how far the three turned half axes reach along each world axis. Half sizes of 1 in x and
// z, turned by 45 degrees about y, reach 0.707 + 0.707 = 1.414 along x. The radius is added
// unturned, as a ball reaches equally far in all directions.
Bounds RoundBox::BoundsAt(const Pose& inPose) const
{
	const Vec3 x = inPose.mRotation * Vec3{mHalf.x, 0, 0}, y = inPose.mRotation * Vec3{0, mHalf.y, 0}, z = inPose.mRotation * Vec3{0, 0, mHalf.z};
	return Bounds::Around(inPose.mPosition, {std::abs(x.x) + std::abs(y.x) + std::abs(z.x) + mRadius,
											 std::abs(x.y) + std::abs(y.y) + std::abs(z.y) + mRadius,
											 std::abs(x.z) + std::abs(y.z) + std::abs(z.z) + mRadius});
}

// Each face's plane cuts the way into pieces. Within one piece the same faces, edge or corner are nearest, so that the
// squared distance is one quadratic of the time.
std::optional<Span> RoundBox::Cross(Vec3 inStart, Vec3 inMove) const
{
	// Take a half size of 1 in x only, radius 0.5, start (-3, 0, 0) and move (1, 0, 0). The cuts
	// are at 2 and 4; the first piece gives 1.5 to 2, the middle one 2 to 4, the last 4 to 4.5,
	// joined 1.5 to 4.5.
	const double start[3] = {inStart.x, inStart.y, inStart.z}, move[3] = {inMove.x, inMove.y, inMove.z}, half[3] = {mHalf.x, mHalf.y, mHalf.z};
	double cuts[8];
	int count = 0;
	cuts[count++] = -cForEver;
	// Without movement along an axis no plane is crossed and the division would fail. Three axes
	// give at most six cuts, which with both ends fill the array.
	for (int i = 0; i < 3; ++i)
		if (std::abs(move[i]) > 1e-12)
		{
			cuts[count++] = (-half[i] - start[i]) / move[i];
			cuts[count++] = (half[i] - start[i]) / move[i];
		}
	std::sort(cuts + 1, cuts + count);
	cuts[count++] = cForEver;

	std::optional<Span> inside;
	for (int piece = 0; piece + 1 < count; ++piece)
	{
		const double from = cuts[piece], to = cuts[piece + 1];
		// Any time within the piece will do to tell which side of each face the point is on, but
		// it must be finite: a piece from 4 to endless is probed at 5.
		const double middle = from == -cForEver ? (to == cForEver ? 0.0 : to - 1.0) : (to == cForEver ? from + 1.0 : (from + to) * 0.5);
		double a = 0.0, b = 0.0, c = -double(mRadius) * mRadius;
		for (int i = 0; i < 3; ++i)
		{
			const double at = start[i] + move[i] * middle;
			if (std::abs(at) <= half[i])
				continue;
			const double offset = start[i] - std::copysign(half[i], at);
			a += move[i] * move[i];
			b += move[i] * offset;
			c += offset * offset;
		}
		// The distance doesn't change here, so the whole piece is in or out. Inside a plain box c
		// is exactly 0, which has to count as in.
		if (a < 1e-24)
		{
			if (c <= 0.0)
				Join(inside, {from, to});
			continue;
		}
		const double root = b * b - a * c;
		if (root < 0.0)
			continue;
		// The quadratic holds for this piece only, so its roots are cut to the piece; nothing is
		// left when they lie outside.
		const double in = std::max((-b - std::sqrt(root)) / a, from), out = std::min((-b + std::sqrt(root)) / a, to);
		if (in <= out)
			Join(inside, {in, out});
	}
	return inside;
}

Gap RoundBox::To(Vec3 inPoint) const
{
	const Vec3 nearest{std::clamp(inPoint.x, -mHalf.x, mHalf.x), std::clamp(inPoint.y, -mHalf.y, mHalf.y), std::clamp(inPoint.z, -mHalf.z, mHalf.z)};
	const Vec3 off = inPoint - nearest;
	const float distance = off.Length();
	// Outside the box proper the way out leads from the nearest point. Closer than this the
	// direction would be mostly rounding error, and a face has to decide.
	if (distance > 1e-5f)
		return {off / distance, distance - mRadius};

	const Vec3 deep{std::abs(inPoint.x) - mHalf.x, std::abs(inPoint.y) - mHalf.y, std::abs(inPoint.z) - mHalf.z};	// out by the nearest face
	// All three are about 0 or less here, and the largest belongs to the nearest face. On a tie y
	// wins, then x: the centre of a sphere answers straight up, at minus its radius.
	if (deep.y >= deep.x && deep.y >= deep.z)
		return {{0.0f, std::copysign(1.0f, inPoint.y), 0.0f}, deep.y - mRadius};
	if (deep.x >= deep.z)
		return {{std::copysign(1.0f, inPoint.x), 0.0f, 0.0f}, deep.x - mRadius};
	return {{0.0f, 0.0f, std::copysign(1.0f, inPoint.z)}, deep.z - mRadius};
}

static Vec3 FaceNormal(const Triangle& t)
{
	return (t.mCorners[1] - t.mCorners[0]).Cross(t.mCorners[2] - t.mCorners[0]).Normalised();
}

// The grown triangle is a plate with three round edges.
std::optional<Span> Triangle::Cross(Vec3 inStart, Vec3 inMove, float inRadius) const
{
	const Vec3 normal = FaceNormal(*this);
	const double height = normal.Dot(inStart - mCorners[0]), climb = normal.Dot(inMove);
	Span plate{-cForEver, cForEver};
	// Times at which the height is one radius off the plane, the earlier first whichever way the
	// point climbs. Height 3, climb -2 and radius 1 give 1 to 2.
	if (std::abs(climb) > 1e-12)
		plate = {(-std::copysign(inRadius, climb) - height) / climb, (std::copysign(inRadius, climb) - height) / climb};
	else if (std::abs(height) > inRadius)
		return {};

	std::optional<Span> inside;
	for (int i = 0; i < 3; ++i)
	{
		const Vec3 from = mCorners[i], edge = mCorners[(i + 1) % 3] - from;
		// Points into the triangle for either order of the corners, as the normal and the edges
		// turn round together. Each edge then narrows the time over the plate.
		const Vec3 inwards = normal.Cross(edge);
		const double in = inwards.Dot(inStart - from), speed = inwards.Dot(inMove);
		if (std::abs(speed) > 1e-12)
			(speed > 0.0 ? plate.mFrom : plate.mTo) = speed > 0.0 ? std::max(plate.mFrom, -in / speed) : std::min(plate.mTo, -in / speed);
		else if (in < 0.0)
			plate = {cForEver, -cForEver};

		// Runs even when the plate is already empty, because a point that misses the face may
		// still hit a round edge.
		if (inRadius > 0.0f)
		{
			// RoundBox lies about the origin, so the way is shifted to the middle of the edge and
			// turned until the edge lies along x.
			const Quat turn = Quat::Between(edge, Vec3::Right()).Normalised();
			const RoundBox rim{{edge.Length() * 0.5f, 0.0f, 0.0f}, inRadius};
			if (const auto part = rim.Cross(turn * (inStart - from - edge * 0.5f), turn * inMove))
				Join(inside, *part);
		}
	}
	if (plate.mFrom <= plate.mTo)
		Join(inside, plate);
	return inside;
}

Gap Triangle::To(Vec3 inPoint) const
{
	const Vec3 normal = FaceNormal(*this);
	const float height = normal.Dot(inPoint - mCorners[0]);
	Vec3 nearest = inPoint - normal * height;
	float best = -1.0f;
	bool above = true;
	Vec3 onRim;
	for (int i = 0; i < 3; ++i)
	{
		const Vec3 from = mCorners[i], edge = mCorners[(i + 1) % 3] - from;
		// Stays true only while the foot of the perpendicular is on the inner side of all three
		// edges; otherwise the nearest point on the rim is used.
		above &= normal.Cross(edge).Dot(nearest - from) >= 0.0f;
		// The clamp keeps the point between the two corners, and the lower limit avoids dividing
		// by zero for an edge without length.
		const Vec3 point = from + edge * Clamp01(edge.Dot(inPoint - from) / std::max(edge.LengthSquared(), 1e-12f));
		const float distance = (inPoint - point).LengthSquared();
		if (best < 0.0f || distance < best)
		{
			best = distance;
			onRim = point;
		}
	}
	if (!above)
		nearest = onRim;
	const Vec3 off = inPoint - nearest;
	const float distance = off.Length();
	return {distance > 1e-5f ? off / distance : normal, distance};
}

Vec3 Triangle::NormalAgainst(Vec3 inDirection) const
{
	const Vec3 normal = FaceNormal(*this);
	return normal.Dot(inDirection) > 0.0f ? -normal : normal;
}

// Two convex things with flat faces are apart when one of these directions shows a gap.
static bool GapAlong(Vec3 inAxis, const Vec3* inPoints, int inCount, const Vec3* inOthers, int inOtherCount)
{
	// The cross product of parallel edges is about zero and can't prove a gap. Other axes needn't
	// have length 1, since both sides are scaled alike.
	if (inAxis.LengthSquared() < 1e-10f)
		return false;
	const auto reach = [&](const Vec3* points, int count) {
		float low = inAxis.Dot(points[0]), high = low;
		for (int i = 1; i < count; ++i)
		{
			const float at = inAxis.Dot(points[i]);
			low = std::min(low, at);
			high = std::max(high, at);
		}
		return std::pair(low, high);
	};
	const auto [low, high] = reach(inPoints, inCount);
	const auto [otherLow, otherHigh] = reach(inOthers, inOtherCount);
	return low > otherHigh || otherLow > high;
}

static void Corners(Vec3 inHalf, const Pose& inPose, Vec3 (&outCorners)[8])
{
	// Each bit of i picks the sign of one axis: 5, binary 101, is (+, -, +).
	for (int i = 0; i < 8; ++i)
		outCorners[i] = inPose * (inHalf * Vec3{i & 1 ? 1.0f : -1.0f, i & 2 ? 1.0f : -1.0f, i & 4 ? 1.0f : -1.0f});
}

static bool CrossesAxis(const RoundBox& inAxis, const Pose& inPose, const auto& inCross)
{
	// From one end of the axis at time 0 to the other at time 1. A sphere doesn't move at all, and
	// its span is endless if it is inside.
	const std::optional<Span> span = inCross(inPose * -inAxis.mHalf, inPose.mRotation * (inAxis.mHalf * 2.0f));
	return span && span->mFrom <= 1.0 && span->mTo >= 0.0;
}

bool Overlap(const RoundBox& inBox, const Pose& inPose, const RoundBox& inOther, const Pose& inOtherPose)
{
	// An axis goes first. This can't call itself again and again, as after the swap inBox is one.
	if (!inBox.IsAxis() && inOther.IsAxis())
		return Overlap(inOther, inOtherPose, inBox, inPose);
	const Pose there = inOtherPose.Inverse() * inPose;
	if (inBox.IsAxis())
		return CrossesAxis(inBox, there, [&](Vec3 start, Vec3 move) { return inOther.Grown(inBox.mRadius).Cross(start, move); });

	Vec3 corners[8], others[8];
	Corners(inBox.mHalf, there, corners);
	Corners(inOther.mHalf, {}, others);
	const Vec3 axes[3] = {there.mRotation * Vec3::Right(), there.mRotation * Vec3::Up(), there.mRotation * Vec3::Forward()};
	const Vec3 otherAxes[3] = {Vec3::Right(), Vec3::Up(), Vec3::Forward()};
	// Three face directions of each box and nine cross products of their edges: 15 directions that
	// can each prove a gap.
	for (int i = 0; i < 3; ++i)
		if (GapAlong(axes[i], corners, 8, others, 8) || GapAlong(otherAxes[i], corners, 8, others, 8))
			return false;
	for (const Vec3 axis : axes)
		for (const Vec3 other : otherAxes)
			if (GapAlong(axis.Cross(other), corners, 8, others, 8))
				return false;
	return true;
}

bool Overlap(const RoundBox& inBox, const Pose& inPose, const Triangle& inTriangle)
{
	if (inBox.IsAxis())
		return CrossesAxis(inBox, inPose, [&](Vec3 start, Vec3 move) { return inTriangle.Cross(start, move, inBox.mRadius); });

	Vec3 corners[8];
	Corners(inBox.mHalf, inPose, corners);
	const Vec3* points = inTriangle.mCorners;
	// Here it is 13 directions: the triangle's normal, three of the box, and those three crossed
	// with each edge.
	if (GapAlong(FaceNormal(inTriangle), corners, 8, points, 3))
		return false;
	for (const Vec3 axis : {inPose.mRotation * Vec3::Right(), inPose.mRotation * Vec3::Up(), inPose.mRotation * Vec3::Forward()})
	{
		if (GapAlong(axis, corners, 8, points, 3))
			return false;
		for (int i = 0; i < 3; ++i)
			if (GapAlong(axis.Cross(points[(i + 1) % 3] - points[i]), corners, 8, points, 3))
				return false;
	}
	return true;
}
