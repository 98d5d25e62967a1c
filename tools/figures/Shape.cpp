/*
 * Describes a body by its distance to any point, worked out from a list of steps. Read turns a
 * line into a step, and Append puts a ball around it with Surround, widens the bounds and stores
 * it. At then runs through the steps in order with one distance that each may change, so a cut or
 * a fold acts only on what stands above it. NormalAt and Settle know the surface only through At.
 */
#include "Shape.h"

#include "Solids.h"

#include "common/Noise.h"

static constexpr float cCentimetre = 0.01f;

bool Shape::Read(const std::string& inWord, RecipeLine& ioLine, const Skeleton& inSkeleton, const Library& inLibrary)
{
	Step step;
	std::string solid = inWord;
	if (inWord == "cut" || inWord == "keep")
	{
		step.mKind = inWord == "cut" ? Kind::Cut : Kind::Keep;
		solid = ioLine.Word("a solid");
	}

	bool bothSides = false;
	Quat frame;														// of the bone named last
	Vec3 joint;
	// A place counts in the frame of the bone named before it. Without a name the last bone stays
	// in force, so the second point of a cone can leave it out.
	const auto readPoint = [&]
	{
		if (!ioLine.NextIsNumber())
		{
			const std::string name = ioLine.Word("a bone");
			const int bone = inSkeleton.Find(name);
			if (bone < 0)
				ioLine.Fail("a bone of the skeleton, not \"" + name + '"');
			// A bone of the right side brings the left one along, without the word "both".
			bothSides |= name.starts_with("R_");
			frame = inSkeleton.pModelled()[bone].mRotation;
			joint = inSkeleton.pModelled()[bone].mPosition;
		}
		return joint + frame * (ioLine.Vector("a place in centimetres") * cCentimetre);
	};
	const auto readLength = [&](const char* inExpected) { return ioLine.Number(inExpected) * cCentimetre; };

	Pose place;
	if (solid == "ball" || solid == "box")
	{
		step.mSolid = solid == "ball" ? Solid::Ball : Solid::Box;
		place.mPosition = readPoint();
		step.mSize = ioLine.Vector("its half sizes") * cCentimetre;
		if (solid == "box")
			step.mRadius = readLength("the radius of its edges");
	}
	else if (solid == "cone")
	{
		step.mSolid = Solid::Cone;
		place.mPosition = readPoint();
		// The second point may name another bone and change the frame. The way to it is therefore
		// turned back into the first frame, which mInto is built from, and a later "turn" swings
		// the cone around its first point.
		const Quat firstFrame = frame;
		step.mRadius = readLength("the first radius");
		step.mSize = firstFrame.Inverse() * (readPoint() - place.mPosition);
		step.mOtherRadius = readLength("the second radius");
		frame = firstFrame;
	}
	else if (solid == "ring")
	{
		step.mSolid = Solid::Ring;
		place.mPosition = readPoint();
		step.mRadius = readLength("its radius");
		step.mOtherRadius = readLength("its thickness");
	}
	else if (solid == "half")
	{
		step.mSolid = Solid::Half;
		place.mPosition = readPoint();
		step.mDirection = ioLine.Vector("the way out of it").Normalised();
	}
	else if (solid == "with")
	{
		step.mSolid = Solid::Other;
		const std::string name = ioLine.Word("the name of a shape");
		const auto shape = inLibrary.find(name);
		if (shape == inLibrary.end())
			ioLine.Fail("a shape that stands above, not \"" + name + '"');
		step.mOther = shape->second;
	}
	else if (solid == "folds" && step.mKind == Kind::Add)
	{
		// Folds, grooves and curls are no solids, so they can't follow "cut" or "keep": such a
		// line ends in the false below.
		step.mKind = Kind::Folds;
		place.mPosition = readPoint();
		step.mSize = ioLine.Vector("the half sizes of the place with folds") * cCentimetre;
		step.mDirection = ioLine.Vector("the way across the folds").Normalised();
		step.mWave = readLength("the way from fold to fold");
		step.mDepth = readLength("their depth");
	}
	else if (solid == "grooves" && step.mKind == Kind::Add)
	{
		step.mKind = Kind::Grooves;
		place.mPosition = readPoint();
		step.mSize = ioLine.Vector("the half sizes of the place with grooves") * cCentimetre;
		step.mDirection = ioLine.Vector("the axis they run around").Normalised();
		// A count around the axis, unlike the wave of folds and curls, which is a length in
		// metres.
		step.mWave = ioLine.Number("their number");
		step.mDepth = readLength("their depth");
	}
	else if (solid == "curls" && step.mKind == Kind::Add)
	{
		step.mKind = Kind::Curls;
		place.mPosition = readPoint();
		step.mSize = ioLine.Vector("the half sizes of the place with curls") * cCentimetre;
		step.mWave = readLength("the size of a curl");
		step.mDepth = readLength("their depth");
	}
	else
		return false;

	while (!ioLine.AtEnd())
	{
		// Multiplied from the right, so it turns around the solid's own axes, and several turns
		// add up in the order they are written.
		if (ioLine.Take("turn"))
			frame = frame * Quat::FromEuler(ioLine.Vector("a turn in degrees"));
		else if (ioLine.Take("squash"))
			step.mSquash = ioLine.Vector("the squash along each axis");
		else if (ioLine.Take("soft"))
			step.mSoft = readLength("the width of the joint");
		else if (ioLine.Take("grow"))
			step.mGrow = readLength("how far it grows");
		else if (ioLine.Take("both"))
			bothSides = true;
		else
			ioLine.Fail("turn, squash, soft, grow or both");
	}

	// Only now is the frame final, since the options may have turned it.
	place.mRotation = frame;
	step.mInto = place.Inverse();
	Append(step);
	if (bothSides)
	{
		step.mMirrored = true;
		Append(step);
	}
	return true;
}

void Shape::Join(std::shared_ptr<const Shape> inOther)
{
	Step step;
	step.mSolid = Solid::Other;
	step.mOther = std::move(inOther);
	Append(step);
}

void Shape::Append(Step inStep)
{
	// Has to come first, as the bounds are made from the centre and reach it fills in. Only added
	// solids widen the bounds: cutting, keeping and pressing in add nothing outside.
	Surround(inStep);
	if (inStep.mKind == Kind::Add)
		mBounds.Add(Bounds::Around(inStep.mCentre, Vec3::One() * inStep.mReach));
	mSteps.push_back(std::move(inStep));
}

void Shape::Surround(Step& ioStep)
{
	// A half space has no end, so it keeps the huge reach it starts with and isn't passed over
	// near the figure.
	if (ioStep.mSolid == Solid::Half)
		return;
	if (ioStep.mSolid == Solid::Other)
	{
		ioStep.mCentre = ioStep.mOther->pBounds().Centre();
		ioStep.mReach = ioStep.mOther->pBounds().HalfSize().Length() + std::max(ioStep.mGrow, 0.0f);
		return;
	}

	Vec3 middle;													// in the solid's frame
	// Enough for a ball, whose farthest point is the end of its longest half axis. A box reaches
	// to its corner: half sizes 3, 4 and 0 give 5.
	float reach = std::max({ioStep.mSize.x, ioStep.mSize.y, ioStep.mSize.z});
	if (ioStep.mSolid == Solid::Box)
		reach = ioStep.mSize.Length();
	else if (ioStep.mSolid == Solid::Ring)
		reach = ioStep.mRadius + ioStep.mOtherRadius;
	else if (ioStep.mSolid == Solid::Cone)
	{
		middle = ioStep.mSize * 0.5f;
		reach = ioStep.mSize.Length() * 0.5f + std::max(ioStep.mRadius, ioStep.mOtherRadius);
	}
	const Vec3& squash = ioStep.mSquash;
	// The middle is squashed before it goes back to the figure's frame, the reverse of the order
	// in Distance.
	ioStep.mCentre = ioStep.mInto.Inverse() * (middle * squash);
	if (ioStep.mMirrored)
		ioStep.mCentre.x = -ioStep.mCentre.x;
	ioStep.mReach = reach * std::max({squash.x, squash.y, squash.z}) + ioStep.mGrow + ioStep.mSoft * 0.25f;
}

float Shape::Distance(const Step& inStep, Vec3 inPoint)
{
	// The point is mirrored instead of the solid, so both sides share the same numbers.
	if (inStep.mMirrored)
		inPoint.x = -inPoint.x;
	if (inStep.mSolid == Solid::Other)
		return inStep.mOther->At(inPoint) - inStep.mGrow;

	const Vec3& squash = inStep.mSquash;
	Vec3 p = inStep.mInto * inPoint;
	// Dividing the point stretches the solid. Distances then have the wrong scale, and the
	// smallest factor keeps them from being too long: for a ball of radius 1 squashed by (2, 1,
	// 1), a point at x = 4 becomes 2 and gets 1, though 2 is true. Too short only costs steps, too
	// long would let a search jump through the surface.
	p = {p.x / squash.x, p.y / squash.y, p.z / squash.z};
	const float scale = std::min({squash.x, squash.y, squash.z});
	switch (inStep.mSolid)
	{
	case Solid::Ball:	return EllipsoidDistance(p, inStep.mSize) * scale - inStep.mGrow;
	case Solid::Cone:	return RoundConeDistance(p, {}, inStep.mSize, inStep.mRadius, inStep.mOtherRadius) * scale - inStep.mGrow;
	case Solid::Box:	return BoxDistance(p, inStep.mSize, inStep.mRadius) * scale - inStep.mGrow;
	case Solid::Ring:	return RingDistance(p, inStep.mRadius, inStep.mOtherRadius) * scale - inStep.mGrow;
	case Solid::Half:	return inStep.mDirection.Dot(p) - inStep.mGrow;
	case Solid::Other:	break;
	}
	return 0.0f;
}

/// 0 in the middle of a curl, 1 between curls: the way to the nearest of points strewn in space.
static float BetweenCurls(Vec3 inPlace)
{
	// Space is cut into cells of size 1 with one point in each, moved by a hash of the cell's
	// numbers. The nearest may lie in a cell next door, hence the 27 that are looked at.
	const int x0 = static_cast<int>(std::floor(inPlace.x)), y0 = static_cast<int>(std::floor(inPlace.y)), z0 = static_cast<int>(std::floor(inPlace.z));
	float nearest = 4.0f;
	for (int x = x0 - 1; x <= x0 + 1; ++x)
		for (int y = y0 - 1; y <= y0 + 1; ++y)
			for (int z = z0 - 1; z <= z0 + 1; ++z)
			{
				const auto jitter = [&](uint32_t inAxis) { return 0.2f + 0.6f * Hash(static_cast<uint32_t>(x + 100), static_cast<uint32_t>((y + 100) * 3 + inAxis), static_cast<uint32_t>(z + 100)); };
				nearest = std::min(nearest, (Vec3{x + jitter(0), y + jitter(1), z + jitter(2)} - inPlace).LengthSquared());
			}
	// This is the squared way, so half a cell from a point gives 0.25.
	return std::min(nearest, 1.0f);
}

/// How deep the cloth or hair is pressed in at a point.
float Shape::Ripple(const Step& inStep, Vec3 inPoint)
{
	if (inStep.mMirrored)
		inPoint.x = -inPoint.x;
	const Vec3 p = inStep.mInto * inPoint;
	// 1 in the middle of the place and 0 on the ellipsoid around it, beyond which nothing is
	// pressed in.
	const float inside = 1.0f - Vec3{p.x / inStep.mSize.x, p.y / inStep.mSize.y, p.z / inStep.mSize.z}.LengthSquared();
	if (inside <= 0.0f)
		return 0.0f;

	// Full strength out to about 0.7 of the half sizes, then it fades, so the pattern has no hard
	// rim.
	float strength = std::min(inside * 2.0f, 1.0f);
	if (inStep.mKind == Kind::Curls)
		return BetweenCurls(p / inStep.mWave) * strength * inStep.mDepth;
	float phase;
	if (inStep.mKind == Kind::Folds)
	{
		const Vec3 across = inStep.mDirection;
		// The cross product with up vanishes for an upright direction, so another axis steps in.
		const Vec3 along = std::abs(across.y) < 0.9f ? across.Cross(Vec3::Up()).Normalised() : Vec3::Right();
		phase = across.Dot(p) / inStep.mWave + 0.18f * std::sin(along.Dot(p) / inStep.mWave * 4.0f);
	}
	else
	{
		const Vec3 axis = inStep.mDirection;
		const Vec3 first = (std::abs(axis.y) < 0.9f ? axis.Cross(Vec3::Up()) : Vec3::Right() - axis * axis.x).Normalised();
		const Vec3 second = axis.Cross(first);
		const float around = std::atan2(second.Dot(p), first.Dot(p)), off = std::hypot(second.Dot(p), first.Dot(p));
		// One round runs through mWave waves, which meet again behind the figure only if that
		// number is whole. The part with off bends each groove sideways as it leaves the axis.
		phase = (around + 0.12f * std::sin(around * 3.0f + 1.0f) + off * 2.5f) / (2.0f * cPi) * inStep.mWave;	// a whorl, not a wheel
		// The grooves would crowd together at the axis, so they fade out over the last 7 cm.
		strength *= Clamp01(off / 0.07f);
	}
	const float wave = std::sin(phase * 2.0f * cPi) * 0.5f + 0.5f;
	return wave * wave * strength * inStep.mDepth;					// wide ridges, narrow valleys
}

float Shape::At(Vec3 inPoint) const
{
	// Far from everything. An empty shape gives this value everywhere.
	float distance = 1e3f;
	for (const Step& step : mSteps)
	{
		// The least distance the solid can have, found without working it out.
		const float atLeast = (inPoint - step.mCentre).Length() - step.mReach;
		switch (step.mKind)
		{
		case Kind::Add:
			// A solid farther away than this can't change the smaller of the two. With a distance
			// of 0.02 and a joint of 0.03, all that is at least 0.05 away is skipped.
			if (atLeast < distance + step.mSoft)
				distance = SoftMin(distance, Distance(step, inPoint), step.mSoft);
			break;
		case Kind::Cut:
			// The cut counts where its negative distance comes near the present one. Deep inside,
			// a cut farther off still matters, because it makes the point less deep.
			if (atLeast < step.mSoft - distance)
				distance = SoftMax(distance, -Distance(step, inPoint), step.mSoft);
			break;
		case Kind::Keep:
			// Never skipped: far from the solid to keep, everything has to go.
			distance = SoftMax(distance, Distance(step, inPoint), step.mSoft);
			break;
		case Kind::Folds:
		case Kind::Grooves:
		case Kind::Curls:
			// Ripples are costly and matter only near the surface. They add to the distance, which
			// moves the surface inwards.
			if (std::abs(distance) < 0.05f)
				distance += Ripple(step, inPoint);
			break;
		}
	}
	return distance;
}

Vec3 Shape::NormalAt(Vec3 inPoint) const
{
	static constexpr float cStep = 0.0007f;
	static constexpr Vec3 cCorners[] = {{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}};
	Vec3 slope;
	// The four corners add up to zero, so the distance itself drops out and only its slope is
	// left, with four samples where pairs along the axes would take six.
	for (const Vec3& corner : cCorners)
		slope += corner * At(inPoint + corner * cStep);
	return slope.Normalised();
}

Vec3 Shape::Settle(Vec3 inPoint, int inSteps) const
{
	// One step lands exactly only where the distance is exact. Squashed and softly joined solids
	// bend it, so it is repeated, at five calls of At for each step.
	for (int i = 0; i < inSteps; ++i)
		inPoint -= NormalAt(inPoint) * At(inPoint);
	return inPoint;
}
