/*
 * Builds a triangle skin around a shape given by distances, and paints regions onto it with sharp
 * borders. Grid samples the distances in blocks near the surface; Surface::Of then puts one point
 * into each crossed cell, joins the points of neighbouring cells and evens them out. Paint works
 * on a finished surface: it first pulls points onto the region's edge, then cuts the triangles
 * that still straddle it. Repeated calls lay paints over each other, because triangles outside the
 * region keep theirs.
 */
#include "Surface.h"

#include "common/Painting.h"

#include <unordered_map>

static constexpr int cSide = 8;										// cells along the side of a block
static constexpr uint32_t cNoPoint = ~0u;

namespace
{
	/// Distances at the corners of cells, kept only where the surface is near.
	class Grid
	{
	public:
		struct Block
		{
			int mX, mY, mZ;											// of its first cell
			float mDistances[cSide + 1][cSide + 1][cSide + 1];		// at corners: [z][y][x]
			uint32_t mPoints[cSide][cSide][cSide];					// of cells
		};

		// The origin lies two cells before the bounds and the size has cells to spare, so a look
		// one cell back from a crossed edge stays within the grid as long as the bounds hold the
		// shape.
		Grid(const Shape& inShape, float inCell) : mOrigin(inShape.pBounds().mMin - Vec3::One() * inCell * 2.0f), mCell(inCell)
		{
			const Vec3 size = (inShape.pBounds().mMax - mOrigin) / inCell + Vec3::One() * 3.0f;
			// One more than the whole blocks: 20 cells need 20 / 8 + 1 = 3 blocks.
			const auto blocks = [](float inCells) { return static_cast<int>(inCells) / cSide + 1; };
			mCountX = blocks(size.x);
			mCountY = blocks(size.y);
			const int countZ = blocks(size.z);

			// Half the diagonal of a block: with cells of 0.01 it is about 0.069. An exact
			// distance at the centre could not exceed this if the surface crossed the block; the
			// test below allows more, as distances may be rough away from the surface.
			const float half = cSide * 0.5f, reach = inCell * half * 1.7320508f;
			// Bytes and not vector<bool>, whose packed bits could not be written from several
			// threads at once.
			std::vector<char> isNear(static_cast<size_t>(mCountX) * mCountY * countZ);
			InParallel(mCountY * countZ, [&](int inRow) {
				for (int x = 0; x < mCountX; ++x)
				{
					const Vec3 centre = Corner(x * cSide, inRow % mCountY * cSide, inRow / mCountY * cSide) + Vec3{half, half, half} * mCell;
					isNear[static_cast<size_t>(inRow) * mCountX + x] = std::abs(inShape.At(centre)) < reach * 1.6f + 0.01f;
				}
			});
			// Numbering runs in one thread, so the order of blocks, and with it that of points and
			// triangles, does not depend on timing.
			mPlaces.assign(isNear.size(), -1);
			for (size_t i = 0; i < isNear.size(); ++i)
				if (isNear[i])
				{
					const int at = static_cast<int>(i);
					mPlaces[i] = static_cast<int>(mBlocks.size());
					mBlocks.push_back({at % mCountX * cSide, at / mCountX % mCountY * cSide, at / mCountX / mCountY * cSide, {}, {}});
				}
			InParallel(static_cast<int>(mBlocks.size()), [&](int inBlock) {
				Block& block = mBlocks[inBlock];
				// Runs to cSide inclusive: the last corners are the first ones of the next block.
				// Both compute them from the same whole numbers and so agree on which side they
				// lie.
				for (int z = 0; z <= cSide; ++z)
					for (int y = 0; y <= cSide; ++y)
						for (int x = 0; x <= cSide; ++x)
							block.mDistances[z][y][x] = inShape.At(Corner(block.mX + x, block.mY + y, block.mZ + z));
			});
		}

		Vec3 Corner(int x, int y, int z) const							{ return mOrigin + Vec3{float(x), float(y), float(z)} * mCell; }
		uint32_t PointOf(int x, int y, int z) const						// of a cell that the surface crosses
		{
			// The cell's block must have been kept, since a far one has -1 here and no entry in
			// mBlocks.
			const Block& block = mBlocks[mPlaces[(static_cast<size_t>(z / cSide) * mCountY + y / cSide) * mCountX + x / cSide]];
			return block.mPoints[z % cSide][y % cSide][x % cSide];
		}

		std::vector<Block> mBlocks;

	private:
		Vec3 mOrigin;
		float mCell;
		int mCountX, mCountY;
		std::vector<int> mPlaces;										// in the list of blocks, -1 for far ones
	};
}

/// Middle of the places where the surface leaves the cell, in cells from its first corner, or none.
static bool CrossCell(const Grid::Block& inBlock, int x, int y, int z, Vec3& outPoint)
{
	float corners[8];
	int inside = 0;
	for (int i = 0; i < 8; ++i)
	{
		// Bit 0 of a corner's number is its step in x, bit 1 in y, bit 2 in z. A distance of
		// exactly 0 counts as outside, here and in Surface::Of.
		corners[i] = inBlock.mDistances[z + (i >> 2)][y + (i >> 1 & 1)][x + (i & 1)];
		inside += corners[i] < 0.0f;
	}
	if (inside == 0 || inside == 8)
		return false;

	Vec3 sum;
	int count = 0;
	for (int i = 0; i < 8; ++i)
		for (int axis = 1; axis < 8; axis <<= 1)
			if (const int j = i | axis; j != i && (corners[i] < 0.0f) != (corners[j] < 0.0f))
			{
				// Where the distance passes zero on a straight line: -0.002 and 0.006 give 0.25 of
				// the way.
				const float t = corners[i] / (corners[i] - corners[j]);
				sum += Vec3{float(i & 1), float(i >> 1 & 1), float(i >> 2)} + Vec3{float(axis & 1), float(axis >> 1 & 1), float(axis >> 2)} * t;
				++count;
			}
	// The count is above 0, because corners on both sides mean that at least one edge is crossed.
	outPoint = sum / static_cast<float>(count);
	return true;
}

template <class Work>
static void ForEachPoint(const std::vector<Vec3>& inPoints, const Work& inWork)
{
	static constexpr size_t cBatch = 256;
	// The extra part takes the remainder and may be empty. Work runs at the same time for
	// different points, so it may write only what belongs to its own index.
	InParallel(static_cast<int>(inPoints.size() / cBatch) + 1, [&](int inPart)
	{
		for (size_t i = inPart * cBatch; i < std::min(inPoints.size(), (inPart + 1) * cBatch); ++i)
			inWork(i);
	});
}

/// Pulls each point towards the middle of its neighbours, along the surface: triangles become even.
static void Even(const Shape& inShape, Surface& ioSurface)
{
	// The sums are complete before any point moves, so the result does not depend on the order of
	// the work. In a closed skin each neighbour is added twice, once per triangle at the shared
	// edge, which leaves the mean unchanged.
	std::vector<Vec3> sums(ioSurface.mPoints.size());
	std::vector<int> counts(ioSurface.mPoints.size());
	for (const Surface::Triangle& triangle : ioSurface.mTriangles)
		for (int i = 0; i < 3; ++i)
			for (int j = 1; j < 3; ++j)
			{
				sums[triangle.mCorners[i]] += ioSurface.mPoints[triangle.mCorners[(i + j) % 3]];
				++counts[triangle.mCorners[i]];
			}
	ForEachPoint(ioSurface.mPoints, [&](size_t i)
	{
		if (counts[i] > 0)
			ioSurface.mPoints[i] = inShape.Settle(Blend(ioSurface.mPoints[i], sums[i] / float(counts[i]), 0.6f));
	});
}

Surface Surface::Of(const Shape& inShape, float inCell)
{
	Grid grid(inShape, inCell);
	Surface surface;
	// All points need their numbers before the triangles are made, as those also look into
	// neighbouring blocks.
	for (Grid::Block& block : grid.mBlocks)
		for (int z = 0; z < cSide; ++z)
			for (int y = 0; y < cSide; ++y)
				for (int x = 0; x < cSide; ++x)
				{
					Vec3 point;
					const bool isCrossed = CrossCell(block, x, y, z, point);
					block.mPoints[z][y][x] = isCrossed ? static_cast<uint32_t>(surface.mPoints.size()) : cNoPoint;
					if (isCrossed)
						surface.mPoints.push_back(grid.Corner(block.mX + x, block.mY + y, block.mZ + z) + point * inCell);
				}

	// Four cells share each edge of the grid that the surface crosses; their points make two triangles.
	for (const Grid::Block& block : grid.mBlocks)
		for (int z = 0; z < cSide; ++z)
			for (int y = 0; y < cSide; ++y)
				for (int x = 0; x < cSide; ++x)
					for (int axis = 0; axis < 3; ++axis)
					{
						// Each cell handles the three edges that start at its first corner, so no
						// edge is done twice.
						const bool startsInside = block.mDistances[z][y][x] < 0.0f;
						if (startsInside == (block.mDistances[z + (axis == 2)][y + (axis == 1)][x + (axis == 0)] < 0.0f))
							continue;
						const auto pointAt = [&](int inU, int inV) {			// steps back along the two other axes
							int back[3] = {};
							back[(axis + 1) % 3] = inU;
							back[(axis + 2) % 3] = inV;
							return grid.PointOf(block.mX + x - back[0], block.mY + y - back[1], block.mZ + z - back[2]);
						};
						// The four cells in a ring around the edge. All of them contain the
						// crossed edge, so each has a point. Swapping two opposite ones reverses
						// the ring, which keeps the triangles facing outwards whichever end is
						// inside.
						uint32_t corners[4] = {pointAt(1, 1), pointAt(0, 1), pointAt(0, 0), pointAt(1, 0)};
						if (!startsInside)
							std::swap(corners[1], corners[3]);
						const auto& p = surface.mPoints;
						// The quad is split along its shorter diagonal, which avoids needlessly
						// thin triangles.
						const int first = Distance(p[corners[0]], p[corners[2]]) <= Distance(p[corners[1]], p[corners[3]]) ? 0 : 1;
						const uint32_t a = corners[first], b = corners[first + 1], c = corners[first + 2], d = corners[(first + 3) % 4];
						surface.mTriangles.push_back({{a, b, c}});
						surface.mTriangles.push_back({{a, c, d}});
					}

	Even(inShape, surface);
	Even(inShape, surface);
	return surface;
}

void Surface::Paint(const Shape& inShape, const Shape& inRegion, int inPaint, float inCell)
{
	// Points close to the edge move onto it; triangles that still lie on both sides are cut.
	std::vector<float> sides(mPoints.size());
	ForEachPoint(mPoints, [&](size_t i)
	{
		sides[i] = inRegion.At(mPoints[i]);
		// With cells of 0.01, points within 3.5 millimetres of the edge move. Cutting so close to
		// a corner would leave slivers.
		if (std::abs(sides[i]) > inCell * 0.35f)
			return;
		for (int step = 0; step < 3; ++step)
		{
			const Vec3 normal = inShape.NormalAt(mPoints[i]);
			const Vec3 across = inRegion.NormalAt(mPoints[i]);
			const Vec3 way = across - normal * across.Dot(normal);
			// The region's border runs almost along the surface here, and the step below would
			// become far too long.
			if (way.LengthSquared() < 0.05f)
				break;
			// Only the part of the region's normal along the surface counts. If its length is 0.5,
			// a distance of 0.001 needs a step of 0.002.
			mPoints[i] = inShape.Settle(mPoints[i] - way * (inRegion.At(mPoints[i]) / way.LengthSquared()), 2);
		}
		// Exactly 0, whatever the steps have reached, as the cases below compare with 0.
		sides[i] = 0.0f;
	});

	std::unordered_map<uint64_t, uint32_t> cuts;
	const auto cut = [&](uint32_t a, uint32_t b)
	{
		// The smaller index goes first, so both triangles at an edge find the same new point and
		// no crack opens.
		const uint64_t key = uint64_t{std::min(a, b)} << 32 | std::max(a, b);
		const auto [found, isNew] = cuts.try_emplace(key, static_cast<uint32_t>(mPoints.size()));
		if (isNew)
		{
			if (a > b)
				std::swap(a, b);
			mPoints.push_back(inShape.Settle(Blend(mPoints[a], mPoints[b], sides[a] / (sides[a] - sides[b])), 2));
		}
		return found->second;
	};

	std::vector<Triangle> triangles;
	triangles.reserve(mTriangles.size() + mTriangles.size() / 8);
	for (const Triangle& triangle : mTriangles)
	{
		const uint32_t* c = triangle.mCorners;
		const auto side = [&](int i) { return sides[c[i % 3]]; };
		const auto add = [&](uint32_t p, uint32_t q, uint32_t r, bool inInside) { triangles.push_back({{p, q, r}, inInside ? inPaint : triangle.mPaint}); };

		bool isCut = false;
		for (int i = 0; i < 3 && !isCut; ++i)
		{
			const uint32_t a = c[i], b = c[(i + 1) % 3], d = c[(i + 2) % 3];
			// The lone corner gets one triangle, the four-sided rest two. All keep the turning
			// sense of the old one.
			if (side(i) * side(i + 1) < 0.0f && side(i) * side(i + 2) < 0.0f)		// one corner against two
			{
				const uint32_t ab = cut(a, b), ad = cut(a, d);
				add(a, ab, ad, side(i) < 0.0f);
				add(ab, b, d, side(i) > 0.0f);
				add(ab, d, ad, side(i) > 0.0f);
				isCut = true;
			}
			else if (side(i) == 0.0f && side(i + 1) * side(i + 2) < 0.0f)			// through a corner
			{
				const uint32_t bd = cut(b, d);
				add(a, b, bd, side(i + 1) < 0.0f);
				add(a, bd, d, side(i + 2) < 0.0f);
				isCut = true;
			}
		}
		if (!isCut)
		{
			// The corners that are not on the edge share one sign here, so the sum tells the side.
			// With all three on the edge it would be 0, and the middle is asked instead.
			const float sum = side(0) + side(1) + side(2);
			const bool onEdge = side(0) == 0.0f && side(1) == 0.0f && side(2) == 0.0f;
			const Vec3 middle = (mPoints[c[0]] + mPoints[c[1]] + mPoints[c[2]]) / 3.0f;
			add(c[0], c[1], c[2], onEdge ? inRegion.At(middle) < 0.0f : sum < 0.0f);
		}
	}
	mTriangles = std::move(triangles);
}
