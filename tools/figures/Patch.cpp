/*
 * Turns the lines of a recipe into a grid of points that hugs a shape, for one expression at a
 * time. The constructor takes the slot, the bone, the shape and the options, and later lines go to
 * ReadCurve, which stores an upper and a lower edge in metres. Points then blends from edge to
 * edge, drops each place onto the shape and gives it a normal. The curves at rest, under the empty
 * name, have to be there before Points falls back on them, or the lookup throws.
 */
#include "Patch.h"

static constexpr float cCentimetre = 0.01f;

Patch::Patch(RecipeLine& ioLine, const Skeleton& inSkeleton, const Shape::Library& inLibrary)
{
	mSlot = ioLine.Word("a slot for colours");
	const std::string bone = ioLine.Word("a bone"), shape = ioLine.Word("the name of the shape below it");
	if (inSkeleton.Find(bone) < 0)
		ioLine.Fail("a bone of the skeleton, not \"" + bone + '"');
	if (!inLibrary.contains(shape))
		ioLine.Fail("a shape that stands above, not \"" + shape + '"');
	// The curves are drawn in the frame of this bone as it stands in the modelled pose, the same
	// pose in which the shape gives its distances.
	mBone = inSkeleton.pModelled()[inSkeleton.Find(bone)];
	mShape = inLibrary.at(shape);
	// Options come in any order. One that is given twice keeps its last value, and what isn't
	// named keeps the default of the header.
	while (!ioLine.AtEnd())
	{
		if (ioLine.Take("lift"))
			mLift = ioLine.Number("centimetres") * cCentimetre;
		else if (ioLine.Take("round"))
			mRound = ioLine.Number("how far the edges look away");
		else if (ioLine.Take("cells"))
		{
			mColumns = static_cast<int>(ioLine.Number("the number of columns"));
			mRows = static_cast<int>(ioLine.Number("the number of rows"));
		}
		else if (ioLine.Take("both"))
			mBothSides = true;
		else
			ioLine.Fail("lift, round, cells or both");
	}
}

void Patch::ReadCurve(const std::string& inWord, RecipeLine& ioLine)
{
	if (inWord == "disc")											// both curves at once
	{
		const float x = ioLine.Number("x in centimetres"), y = ioLine.Number("y in centimetres");
		const float halfWidth = ioLine.Number("half its width"), halfHeight = ioLine.Number("half its height");
		ioLine.End();
		// Emptied first, so a second disc replaces the points and doesn't add to them.
		Curves& curves = mCurves[""] = {};
		for (int i = 0; i <= 16; ++i)
		{
			// Half a turn in 17 points, from the left end over the middle to the right. With half
			// sizes 2 and 1, i = 0 lies at (-2, 0), i = 8 at (0, 1) and i = 16 at (2, 0) from the
			// centre. Both curves share their ends, so the patch closes there.
			const float angle = cPi * static_cast<float>(i) / 16.0f;
			const Vec2 out{-std::cos(angle) * halfWidth, std::sin(angle) * halfHeight};
			curves.mOver.push_back(Vec2{x + out.x, y + out.y} * cCentimetre);
			curves.mUnder.push_back(Vec2{x + out.x, y - out.y} * cCentimetre);
		}
		return;
	}
	const bool isRest = inWord == "over" || inWord == "under";
	const std::string edge = isRest ? inWord : ioLine.Word("over or under");
	if (edge != "over" && edge != "under")
		ioLine.Fail("over or under, not \"" + edge + '"');
	// A new expression begins as a copy of the rest as read so far, so a line for one edge leaves
	// the other as it is at rest. Later changes to the rest don't reach the copy.
	Curves& curves = mCurves.try_emplace(isRest ? "" : inWord, mCurves[""]).first->second;
	std::vector<Vec2>& curve = edge == "over" ? curves.mOver : curves.mUnder;
	curve.clear();
	while (!ioLine.AtEnd())
	{
		const float x = ioLine.Number("x in centimetres");
		curve.push_back(Vec2{x, ioLine.Number("y in centimetres")} * cCentimetre);
	}
	if (curve.size() < 2)
		ioLine.Fail("two points or more");
}

/// A smooth line through the points, 0 to 1.
static Vec2 Along(const std::vector<Vec2>& inPoints, float t)
{
	// Each stretch between two points gets the same part of t, however long it is. With five
	// points, t = 0.5 gives place 2, the third point itself. At t = 1 the index is held at the
	// last stretch and s becomes 1.
	const int last = static_cast<int>(inPoints.size()) - 1;
	const float place = Clamp01(t) * last;
	const int i = std::min(static_cast<int>(place), last - 1);
	const Vec2 p1 = inPoints[i], p2 = inPoints[i + 1];
	// A Catmull-Rom curve needs a neighbour on either side. At the ends it is mirrored from the
	// stretch itself, so two points alone give a straight line.
	const Vec2 p0 = i > 0 ? inPoints[i - 1] : p1 * 2.0f - p2, p3 = i + 2 <= last ? inPoints[i + 2] : p2 * 2.0f - p1;
	const float s = place - i;
	return (p1 * 2.0f + (p2 - p0) * s + (p0 * 2.0f - p1 * 5.0f + p2 * 4.0f - p3) * (s * s)
			+ (p1 * 3.0f - p0 - p2 * 3.0f + p3) * (s * s * s)) * 0.5f;
}

std::vector<Patch::Point> Patch::Points(const std::string& inExpression, bool inMirrored) const
{
	const auto found = mCurves.find(inExpression);
	const Curves& curves = found != mCurves.end() ? found->second : mCurves.at("");
	const float side = inMirrored ? -1.0f : 1.0f;

	std::vector<Point> points;
	for (int row = 0; row <= mRows; ++row)
		for (int column = 0; column <= mColumns; ++column)
		{
			const float t = column / float(mColumns);
			const Vec2 over = Along(curves.mOver, t), under = Along(curves.mUnder, t);
			const Vec2 flat = BlendUnclamped(over, under, row / float(mRows));

			// Comes from the front until it meets the shape. What passes it by settles where it came nearest.
			Vec3 way = mBone * Vec3{flat.x * side, flat.y, 0.25f}, place = way;
			// The search starts 25 cm in front in the bone's frame but walks along z of the
			// figure.
			float nearest = 1.0f;
			for (int step = 0; step < 60 && nearest > 0.0001f; ++step)
			{
				const float distance = mShape->At(way);
				if (distance < nearest)
				{
					nearest = distance;
					place = way;
				}
				// Steps by the distance to the shape, which can't jump over the surface as long as
				// that distance isn't overstated. The least step of half a millimetre keeps it
				// going where the shape is only grazed.
				way.z -= std::max(distance, 0.0005f);
			}
			place = mShape->Settle(place, 4);
			const Vec3 normal = mShape->NormalAt(place);
			const float across = 1.0f - 2.0f * row / mRows;					// 1 at the upper edge
			// With rounding, the lift is full in the middle and nothing at both edges: two rows
			// give 0, 1, 0. Without it, the whole patch floats at the same height.
			const float bulge = mRound > 0.0f ? 1.0f - across * across : 1.0f;
			points.push_back({place + normal * (mLift * bulge), (normal + Vec3::Up() * (across * mRound)).Normalised()});
		}
	return points;
}
