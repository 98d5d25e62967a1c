#include "Surface.h"

#include "common/Painting.h"

#include <unordered_map>

static constexpr int cBlock = 8;									// cells along the side of a block
static constexpr uint32_t cNoPoint = ~0u;

namespace
{
	/// Distances at the corners of all cells. Blocks far from the surface are known by their centre only.
	struct Grid
	{
		Grid(const Shape& inShape, float inCell) : mCell(inCell)
		{
			const Bounds& bounds = inShape.pBounds();
			mOrigin = bounds.mMin - Vec3::One() * inCell * 2.0f;
			const Vec3 size = (bounds.mMax - mOrigin) / inCell + Vec3::One() * 3.0f;
			const auto blocks = [](float inCells) { return static_cast<int>(inCells) / cBlock + 1; };
			const int bx = blocks(size.x), by = blocks(size.y), bz = blocks(size.z);
			mX = bx * cBlock + 1;
			mY = by * cBlock + 1;
			mZ = bz * cBlock + 1;
			mDistances.assign(size_t(mX) * mY * mZ, 1.0f);

			const float reach = inCell * cBlock * 0.5f * 1.7320508f;
			InParallel(bx * by * bz, [&](int inBlock)
			{
				const int x0 = inBlock % bx * cBlock, y0 = inBlock / bx % by * cBlock, z0 = inBlock / bx / by * cBlock;
				const float half = cBlock * 0.5f;
				const float centre = inShape.At(Corner(x0, y0, z0) + Vec3{half, half, half} * mCell);
				const bool isNear = std::abs(centre) < reach * 1.6f + 0.01f;
				// The last layer of corners belongs to the next block, except at the end of the grid.
				const int x1 = x0 + cBlock + (x0 + cBlock + 1 == mX), y1 = y0 + cBlock + (y0 + cBlock + 1 == mY), z1 = z0 + cBlock + (z0 + cBlock + 1 == mZ);
				for (int z = z0; z < z1; ++z)
					for (int y = y0; y < y1; ++y)
						for (int x = x0; x < x1; ++x)
							mDistances[Index(x, y, z)] = isNear ? inShape.At(Corner(x, y, z)) : centre;
			});
		}

		size_t Index(int x, int y, int z) const							{ return (size_t(z) * mY + y) * mX + x; }
		Vec3 Corner(int x, int y, int z) const							{ return mOrigin + Vec3{float(x), float(y), float(z)} * mCell; }

		Vec3 mOrigin;
		float mCell;
		int mX = 0, mY = 0, mZ = 0;
		std::vector<float> mDistances;
	};
}

/// Middle of the places where the surface leaves the cell, or none.
static bool CrossCell(const Grid& inGrid, int x, int y, int z, Vec3& outPoint)
{
	float corners[8];
	int inside = 0;
	for (int i = 0; i < 8; ++i)
	{
		corners[i] = inGrid.mDistances[inGrid.Index(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2))];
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
				const float t = corners[i] / (corners[i] - corners[j]);
				sum += Vec3{float(i & 1), float(i >> 1 & 1), float(i >> 2)} + Vec3{float(axis & 1), float(axis >> 1 & 1), float(axis >> 2)} * t;
				++count;
			}
	outPoint = inGrid.Corner(x, y, z) + sum * (inGrid.mCell / count);
	return true;
}

template <class Work>
static void ForEachPoint(const std::vector<Vec3>& inPoints, const Work& inWork)
{
	static constexpr size_t cBatch = 256;
	InParallel(static_cast<int>(inPoints.size() / cBatch) + 1, [&](int inPart)
	{
		for (size_t i = inPart * cBatch; i < std::min(inPoints.size(), (inPart + 1) * cBatch); ++i)
			inWork(i);
	});
}

/// Pulls each point towards the middle of its neighbours, along the surface: triangles become even.
static void Even(const Shape& inShape, Surface& ioSurface)
{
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
	const Grid grid(inShape, inCell);
	Surface surface;
	std::vector<uint32_t> points(grid.mDistances.size(), cNoPoint);
	for (int z = 0; z + 1 < grid.mZ; ++z)
		for (int y = 0; y + 1 < grid.mY; ++y)
			for (int x = 0; x + 1 < grid.mX; ++x)
				if (Vec3 point; CrossCell(grid, x, y, z, point))
				{
					points[grid.Index(x, y, z)] = static_cast<uint32_t>(surface.mPoints.size());
					surface.mPoints.push_back(point);
				}

	// Four cells share each edge of the grid that the surface crosses; their points make two triangles.
	const size_t steps[3] = {grid.Index(1, 0, 0), grid.Index(0, 1, 0), grid.Index(0, 0, 1)};
	for (int z = 1; z + 1 < grid.mZ; ++z)
		for (int y = 1; y + 1 < grid.mY; ++y)
			for (int x = 1; x + 1 < grid.mX; ++x)
				for (int axis = 0; axis < 3; ++axis)
				{
					const size_t at = grid.Index(x, y, z);
					const bool startsInside = grid.mDistances[at] < 0.0f;
					if (startsInside == (grid.mDistances[at + steps[axis]] < 0.0f))
						continue;
					const size_t u = steps[(axis + 1) % 3], v = steps[(axis + 2) % 3];
					uint32_t corners[4] = {points[at - u - v], points[at - v], points[at], points[at - u]};
					if (!startsInside)
						std::swap(corners[1], corners[3]);
					const auto& p = surface.mPoints;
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
		if (std::abs(sides[i]) > inCell * 0.35f)
			return;
		for (int step = 0; step < 3; ++step)
		{
			const Vec3 normal = inShape.NormalAt(mPoints[i]);
			const Vec3 across = inRegion.NormalAt(mPoints[i]);
			const Vec3 way = across - normal * across.Dot(normal);
			if (way.LengthSquared() < 0.05f)
				break;
			mPoints[i] = inShape.Settle(mPoints[i] - way * (inRegion.At(mPoints[i]) / way.LengthSquared()), 2);
		}
		sides[i] = 0.0f;
	});

	std::unordered_map<uint64_t, uint32_t> cuts;
	const auto cut = [&](uint32_t a, uint32_t b)
	{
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
			const float sum = side(0) + side(1) + side(2);
			const bool onEdge = side(0) == 0.0f && side(1) == 0.0f && side(2) == 0.0f;
			const Vec3 middle = (mPoints[c[0]] + mPoints[c[1]] + mPoints[c[2]]) / 3.0f;
			add(c[0], c[1], c[2], onEdge ? inRegion.At(middle) < 0.0f : sum < 0.0f);
		}
	}
	mTriangles = std::move(triangles);
}
