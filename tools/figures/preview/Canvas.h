#pragma once

#include "common/Painting.h"

/// A small picture of triangles in sunlight, for judging figures without a screen.
class Canvas
{
public:
	struct Corner
	{
		Vec3	mPosition, mNormal;
		Color	mColor;												// alpha 1: multiplied with the tint
	};
	struct Camera
	{
		Vec3	mPlace, mTarget;
		float	mHalfHeight = 1.0f;									// of the view at the target, metres
	};

	void	AddTriangle(const Corner& a, const Corner& b, const Corner& c)	{ mCorners.insert(mCorners.end(), {a, b, c}); }
	void	AddGround();												// a lawn at height 0

	Painting Draw(const Camera& inCamera, int inWidth, int inHeight) const;

private:
	std::vector<Corner> mCorners;
};
