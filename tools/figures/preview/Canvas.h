#pragma once

#include "common/Painting.h"

/// A small picture of triangles in sunlight, for judging figures without a screen.
class Canvas
{
public:
	struct Corner
	{
		Vec3	mPosition, mNormal;
		Color	mColor;
		Vec2	mUv;
	};
	struct Camera
	{
		Vec3	mPlace, mTarget;
		float	mHalfHeight = 1.0f;									// of the view at the target, metres
	};

	void	AddTriangle(const Corner& a, const Corner& b, const Corner& c, const Painting* inPicture = nullptr)
	{
		mCorners.insert(mCorners.end(), {a, b, c});
		mPictures.push_back(inPicture);
	}
	void	AddGround();												// a lawn at height 0

	Painting Draw(const Camera& inCamera, int inWidth, int inHeight) const;

private:
	std::vector<Corner> mCorners;
	std::vector<const Painting*> mPictures;							// over each triangle, or none
};
