#pragma once

#include "Shape.h"

/// The skin of a shape as triangles, clockwise when seen from outside.
struct Surface
{
	struct Triangle
	{
		uint32_t	mCorners[3];
		int			mPaint = 0;
	};

	std::vector<Vec3>		mPoints;
	std::vector<Triangle>	mTriangles;

	/// Cells of the given size in metres; the points lie exactly on the shape.
	static Surface Of(const Shape& inShape, float inCell);

	/// Gives what lies inside the region another paint. Triangles are cut along its edge, so the edge is sharp.
	void Paint(const Shape& inShape, const Shape& inRegion, int inPaint, float inCell);
};
