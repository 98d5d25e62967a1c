#pragma once

#include "RecipeFile.h"
#include "Skeleton.h"

#include <memory>

/// A body modelled as a list of steps: solids along the bones are joined, cut away or intersected, softly. Distances
/// are metres in the frame of the modelled figure, negative inside.
class Shape
{
public:
	using Library = std::map<std::string, std::shared_ptr<const Shape>>;

	/// Reads a step whose first word has been taken: "ball", "cut", "folds" ... False when the word begins no step.
	bool	Read(const std::string& inWord, RecipeLine& ioLine, const Skeleton& inSkeleton, const Library& inLibrary);

	void	Join(std::shared_ptr<const Shape> inOther);

	float	At(Vec3 inPoint) const;
	Vec3	NormalAt(Vec3 inPoint) const;
	Vec3	Settle(Vec3 inPoint, int inSteps = 3) const;						// the point of the surface near by
	const Bounds& pBounds() const												{ return mBounds; }
	bool	IsEmpty() const														{ return mSteps.empty(); }

private:
	enum class Kind { Add, Cut, Keep, Folds, Grooves, Curls };
	enum class Solid { Ball, Cone, Box, Ring, Half, Other };
	struct Step
	{
		Kind		mKind = Kind::Add;
		Solid		mSolid = Solid::Ball;
		bool		mMirrored = false;								// stands on the other side of the figure
		Pose		mInto;											// from the figure's frame into the solid's
		Vec3		mSize;											// half axes, half sizes, or the way to the cone's second point
		Vec3		mSquash = Vec3::One();
		float		mRadius = 0.0f, mOtherRadius = 0.0f;
		float		mSoft = 0.0f, mGrow = 0.0f;
		float		mWave = 0.0f, mDepth = 0.0f;					// folds, curls: metres; grooves: number around, metres
		Vec3		mDirection;
		std::shared_ptr<const Shape> mOther;
		Vec3		mCentre;										// of a ball around it; from outside it is never nearer than that
		float		mReach = 1e3f;
	};

	static float Distance(const Step& inStep, Vec3 inPoint);
	static float Ripple(const Step& inStep, Vec3 inPoint);
	static void Surround(Step& ioStep);
	void	Append(Step inStep);

	std::vector<Step>	mSteps;
	Bounds				mBounds;
};
