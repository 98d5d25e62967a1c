/*
 * Reduces a triangle mesh step by step by moving a point onto a neighbour where that changes the
 * look least. Each point carries an Error, a sum of squared distances from the triangles it stands
 * for, measured in place, bent place and normal together. Proposed steps wait in a heap; To takes
 * them from there, drops outdated ones, checks the rest with Fits and carries them out with Take,
 * which proposes new steps around the changed point. The states of the points tell which proposals
 * are outdated.
 */
#include "Thinning.h"

static constexpr double cNormalReach = 0.012;						// metres of error for a normal that is wrong by 57 degrees
static constexpr double cEdgeWeight = 4.0;							// edges of paints against the surface itself

// Errors are quadratic functions of a point, so adding their coefficients gives the function that
// is their sum. This is how a merged point remembers all it replaces.
void Thinning::Error::Add(const Error& inOther)
{
	for (size_t i = 0; i < mA.size(); ++i)
		mA[i] += inOther.mA[i];
	for (int i = 0; i < cSize; ++i)
		mB[i] += inOther.mB[i];
	mC += inOther.mC;
}

// Works out pAp + 2bp + c. A is symmetric and only its upper half is kept, row by row, so k must
// run just as it does in Error::To.
double Thinning::Error::At(const Vector& inPoint) const
{
	double sum = mC;
	for (int i = 0, k = 0; i < cSize; ++i)
	{
		sum += 2.0 * mB[i] * inPoint[i] + mA[k++] * inPoint[i] * inPoint[i];
		for (int j = i + 1; j < cSize; ++j)
			sum += 2.0 * mA[k++] * inPoint[i] * inPoint[j];
	}
	return sum;
}

static double Dot(const auto& a, const auto& b)
{
	double sum = 0.0;
	for (size_t i = 0; i < a.size(); ++i)
		sum += a[i] * b[i];
	return sum;
}

// Squared distance from the flat through inPoint along the directions, times the weight: with
// directions x and y, a point 2 off along z costs 4. The directions must have length 1 and be
// square to each other, and there may be two at most.
Thinning::Error Thinning::Error::To(const Vector& inPoint, const Vector* inDirections, int inCount, double inWeight)
{
	Error error;
	double along[2] = {};
	for (int d = 0; d < inCount; ++d)
		along[d] = Dot(inPoint, inDirections[d]);
	for (int i = 0, k = 0; i < cSize; ++i)
	{
		for (int j = i; j < cSize; ++j, ++k)
		{
			error.mA[k] = i == j;
			for (int d = 0; d < inCount; ++d)
				error.mA[k] -= inDirections[d][i] * inDirections[d][j];
			error.mA[k] *= inWeight;
		}
		error.mB[i] = -inPoint[i];
		for (int d = 0; d < inCount; ++d)
			error.mB[i] += along[d] * inDirections[d][i];
		error.mB[i] *= inWeight;
	}
	// With a single direction along[1] is still 0 and takes nothing away.
	error.mC = inWeight * (Dot(inPoint, inPoint) - along[0] * along[0] - along[1] * along[1]);
	return error;
}

Thinning::Thinning(std::vector<Surface::Triangle> inTriangles, std::vector<Look> inLooks)
	: mTriangles(std::move(inTriangles)), mLooks(std::move(inLooks)), mErrors(mLooks.size()), mAround(mLooks.size()),
	  mStates(mLooks.size()), mCount(mTriangles.size())
{
	for (const Look& look : mLooks)
		mPoints.push_back({look.mPlace.x, look.mPlace.y, look.mPlace.z, look.mBent.x, look.mBent.y, look.mBent.z,
						   look.mNormal.x * cNormalReach, look.mNormal.y * cNormalReach, look.mNormal.z * cNormalReach});
	for (uint32_t i = 0; i < mTriangles.size(); ++i)
		for (const uint32_t corner : mTriangles[i].mCorners)
			mAround[corner].push_back(i);

	// Gives the direction between two points and its length. With inUpright, the part along that
	// one is removed first, so the length becomes the triangle's height over its base.
	const auto direction = [&](uint32_t inFrom, uint32_t inTo, const Vector* inUpright, Vector& outDirection)
	{
		for (int i = 0; i < cSize; ++i)
			outDirection[i] = mPoints[inTo][i] - mPoints[inFrom][i];
		if (inUpright)
		{
			const double along = Dot(outDirection, *inUpright);
			for (int i = 0; i < cSize; ++i)
				outDirection[i] -= along * (*inUpright)[i];
		}
		const double length = std::sqrt(Dot(outDirection, outDirection));
		// Two points in the same place give a length of 0 rather than a division by it, and their
		// error then has no weight.
		for (double& value : outDirection)
			value /= std::max(length, 1e-12);
		return length;
	};
	for (const Surface::Triangle& triangle : mTriangles)
	{
		const uint32_t* c = triangle.mCorners;
		Vector directions[2];
		const double base = direction(c[0], c[1], nullptr, directions[0]), height = direction(c[0], c[2], &directions[0], directions[1]);
		const double worth = (mLooks[c[0]].mWorth + mLooks[c[1]].mWorth + mLooks[c[2]].mWorth) / 3.0;
		// Weighted by area and worth, so large or important triangles resist change more.
		const Error error = Error::To(mPoints[c[0]], directions, 2, base * height * 0.5 * worth);
		for (const uint32_t corner : triangle.mCorners)
			mErrors[corner].Add(error);

		for (int i = 0; i < 3; ++i)
			if (const uint32_t a = c[i], b = c[(i + 1) % 3]; PaintsAlong(a, b) == 2)
			{
				Vector along[1];
				const double length = direction(a, b, nullptr, along[0]);
				const Error edge = Error::To(mPoints[a], along, 1, length * length * cEdgeWeight * 0.5 * worth);
				mErrors[a].Add(edge);
				mErrors[b].Add(edge);
			}
	}
	ProposeAll();
}

void Thinning::ProposeAll()
{
	for (uint32_t point = 0; point < mLooks.size(); ++point)
		for (const uint32_t neighbour : Neighbours(point))
			Propose(point, neighbour);
}

std::vector<uint32_t> Thinning::Neighbours(uint32_t inPoint) const
{
	std::vector<uint32_t> neighbours;
	for (const uint32_t triangle : mAround[inPoint])
		for (const uint32_t corner : mTriangles[triangle].mCorners)
			if (corner != inPoint && std::find(neighbours.begin(), neighbours.end(), corner) == neighbours.end())
				neighbours.push_back(corner);
	return neighbours;
}

// 2 if triangles of different paint meet at the edge, otherwise 1. Needs mAround to be up to date.
int Thinning::PaintsAlong(uint32_t a, uint32_t b) const
{
	int first = -1;
	for (const uint32_t index : mAround[a])
	{
		const Surface::Triangle& triangle = mTriangles[index];
		if (std::find(triangle.mCorners, triangle.mCorners + 3, b) == triangle.mCorners + 3)
			continue;
		if (first >= 0 && triangle.mPaint != first)
			return 2;
		first = triangle.mPaint;
	}
	return 1;
}

/// Whether the point may move onto its neighbour: the surface stays whole, no triangle turns over, paints keep their edge.
bool Thinning::Fits(uint32_t inFrom, uint32_t inTo) const
{
	const std::vector<uint32_t> from = Neighbours(inFrom), to = Neighbours(inTo);
	int shared = 0, paintEdges = 0;
	for (const uint32_t neighbour : from)
	{
		shared += std::find(to.begin(), to.end(), neighbour) != to.end();
		paintEdges += PaintsAlong(inFrom, neighbour) == 2;
	}
	// On a closed skin the ends of an edge share exactly two neighbours, and with more the surface
	// would pinch together. A point on a border of paints may move only along it, and one where
	// borders meet or end stays.
	if (shared != 2 || (paintEdges != 0 && (paintEdges != 2 || PaintsAlong(inFrom, inTo) != 2)))
		return false;

	for (const uint32_t index : mAround[inFrom])
	{
		Vec3 before[3], after[3], normal;
		bool disappears = false;
		for (int i = 0; i < 3; ++i)
		{
			const uint32_t corner = mTriangles[index].mCorners[i];
			before[i] = mLooks[corner].mPlace;
			after[i] = corner == inFrom ? mLooks[inTo].mPlace : before[i];
			normal += mLooks[corner == inFrom ? inTo : corner].mNormal;
			disappears |= corner == inTo;
		}
		// A triangle that has both points vanishes in the step, so its shape does not matter.
		if (disappears)
			continue;
		const Vec3 was = (before[1] - before[0]).Cross(before[2] - before[0]), is = (after[1] - after[0]).Cross(after[2] - after[0]);
		const float longest = std::max({Distance(after[0], after[1]), Distance(after[1], after[2]), Distance(after[2], after[0])});
		// 0.3 is the cosine of about 73 degrees, the most that a triangle may tilt from its old
		// side or from the normals of its corners. The cross product's length is longest side
		// times height: a side of 0.02 and a height of 0.001 give a ratio of 0.05 to hold against
		// mThinnest.
		if (is.Dot(was) <= 0.3f * is.Length() * was.Length() || is.Dot(normal) <= 0.3f * is.Length() * normal.Length()
			|| is.Length() < mThinnest * longest * longest)				// a sliver catches the light
			return false;
	}
	return true;
}

void Thinning::Propose(uint32_t inFrom, uint32_t inTo)
{
	Error error = mErrors[inFrom];
	error.Add(mErrors[inTo]);
	// The cost is that of both points' errors at the target. The states are noted so that the step
	// lapses once either point changes.
	mSteps.push_back({error.At(mPoints[inTo]), inFrom, inTo, mStates[inFrom], mStates[inTo]});
	std::push_heap(mSteps.begin(), mSteps.end());
}

void Thinning::Take(uint32_t inFrom, uint32_t inTo)
{
	for (const uint32_t index : mAround[inFrom])
	{
		Surface::Triangle& triangle = mTriangles[index];
		if (std::find(triangle.mCorners, triangle.mCorners + 3, inTo) != triangle.mCorners + 3)
		{
			// Marks the triangle as gone. It leaves the lists of its other corners, while that of
			// inFrom is being walked and is cleared after the loop.
			triangle.mPaint = -1;
			--mCount;
			for (const uint32_t corner : triangle.mCorners)
				if (corner != inFrom)
					std::erase(mAround[corner], index);
		}
		else
		{
			std::replace(triangle.mCorners, triangle.mCorners + 3, inFrom, inTo);
			mAround[inTo].push_back(index);
		}
	}
	mAround[inFrom].clear();
	mErrors[inTo].Add(mErrors[inFrom]);
	// Outdates all waiting steps of both points; those between other points keep their cost.
	++mStates[inFrom];
	++mStates[inTo];
	for (const uint32_t neighbour : Neighbours(inTo))
	{
		Propose(inTo, neighbour);
		Propose(neighbour, inTo);
	}
}

std::vector<Surface::Triangle> Thinning::To(size_t inTriangles)
{
	while (mCount > inTriangles)
	{
		if (mSteps.empty())
		{
			// Steps that Fits refused are gone from the heap. When none are left, thinner
			// triangles are allowed and everything is proposed again, down to a limit, so the
			// result may have more triangles than asked for.
			mThinnest *= 0.5f;
			if (mThinnest < 0.001f)
				break;
			ProposeAll();
		}
		std::pop_heap(mSteps.begin(), mSteps.end());
		const Step step = mSteps.back();
		mSteps.pop_back();
		// Fits is asked only now, because the surroundings may have changed since the proposal
		// even if both points did not.
		if (step.mFromState == mStates[step.mFrom] && step.mToState == mStates[step.mTo] && Fits(step.mFrom, step.mTo))
			Take(step.mFrom, step.mTo);
	}

	// The corners still index the looks given at the start. The thinning is kept, so a later call
	// with a smaller number goes on from here.
	std::vector<Surface::Triangle> triangles;
	for (const Surface::Triangle& triangle : mTriangles)
		if (triangle.mPaint >= 0)
			triangles.push_back(triangle);
	return triangles;
}
