#pragma once

#include "Patch.h"
#include "Surface.h"

#include "platform/render/MeshData.h"

/// What a figure can wear or is made of, as its recipe says: one shape, painted in places.
struct PartRecipe
{
	struct Paint
	{
		std::string	mSlot;												// an article says which colour goes there
		Shape		mRegion;
	};

	/// Moves the surface around a point for an expression.
	struct Move
	{
		std::string	mExpression;
		Vec3		mCentre, mReach, mWay;
	};

	/// What follows the word "move": the expression, a bone and a place, the half sizes of the surroundings, the way.
	void				ReadMoves(RecipeLine& ioLine, const Skeleton& inSkeleton);

	std::string			mName;
	Shape				mShape;											// may be empty: a part of patches only
	std::string			mSlot = "Main";									// of all that no paint covers
	float				mGloss = 0.1f;									// of its material
	std::vector<Paint>	mPaints;
	Shape				mCovered;										// what lies in here is always below another part, as a scalp is
	std::vector<int>	mFree;												// bones that don't pull it, as arms leave a vest alone
	std::vector<Patch>	mPatches;
	std::vector<std::string> mExpressions;								// each becomes a blend shape
	std::vector<Move>	mMoves;
	float				mCell = 0.006f;									// of the grid, metres
	int					mTriangles = 2000, mCoarseTriangles = 800;
	std::vector<std::string> mShadedBy;									// parts and shapes that keep the light away
	std::string			mMapping;										// how pictures lie on it: "back", "beard" or none
};

/// A finished part, still without colours: the same mesh serves all articles of its cut.
struct Part
{
	MeshData					mMesh;
	std::vector<std::string>	mSlots;									// of the vertices, by number
	std::vector<int>			mSlotOf;								// one for each vertex
	std::vector<float>			mLight;									// one for each vertex, 1 = free sky
};

Part BuildPart(const PartRecipe& inRecipe, const Skeleton& inSkeleton, const Shape& inShade);
