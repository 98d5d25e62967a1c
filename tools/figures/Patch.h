#pragma once

#include "Shape.h"

/// A piece of a face that lies on a shape: a brow, a lid, a mouth. It is spanned between two curves, seen from the front,
/// that may run elsewhere for each expression.
class Patch
{
public:
	/// Begins with what follows the word "patch".
	Patch(RecipeLine& ioLine, const Skeleton& inSkeleton, const Shape::Library& inLibrary);

	/// "over x y x y ..." and "under x y ...", or the same after the name of an expression; or "disc x y half-width half-height".
	void	ReadCurve(const std::string& inWord, RecipeLine& ioLine);

	struct Point
	{
		Vec3	mPlace, mNormal;
	};
	/// Row by row from the upper curve. Without an expression, or one that the patch doesn't know, it stands at rest.
	std::vector<Point> Points(const std::string& inExpression, bool inMirrored) const;

	std::string	mSlot;
	int			mColumns = 8, mRows = 2;								// of cells
	bool		mBothSides = false;

private:
	struct Curves
	{
		std::vector<Vec2> mOver, mUnder;
	};

	std::shared_ptr<const Shape>	mShape;
	Pose							mBone;								// the frame of the curves
	float							mLift = 0.0f, mRound = 0.0f;		// metres above the shape; how far the edges look away
	std::map<std::string, Curves>	mCurves;							// by expression; "" at rest
};
