#pragma once

#include "platform/core/Maths.h"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

/// How a figure stands: turns of bones in degrees and places of the few that move, both in their parent's frame.
struct Posture
{
	std::map<std::string, Vec3>	mTurns;
	std::map<std::string, Vec3>	mPlaces;
};

/// The bones that all figures share, with the hold that each has on the surface around it.
class Skeleton
{
public:
	explicit Skeleton(const std::filesystem::path& inRecipe);

	struct Bone
	{
		std::string	mName;							// as in the scene: "Bip001_R_Thigh"
		int			mParent = -1;
		Vec3		mOffset;						// from the parent, metres; rest rotations are none
		Vec3		mModelTurn;						// while its shapes are modelled, degrees
		Vec3		mBentTurn;						// while its meshes are thinned
		bool		mHoldsSkin = true;				// false: a plain child that no mesh knows
	};
	struct Weights
	{
		int			mBones[4] = {};
		float		mShares[4] = {1, 0, 0, 0};		// add up to 1
	};

	const std::vector<Bone>&	pBones() const							{ return mBones; }
	int							Find(const std::string& inName) const;	// also by the short name, "R_Thigh"; -1 for none

	std::vector<Pose>			Stand(const Posture& inPosture) const;	// all bones in the figure's frame
	const std::vector<Pose>&	pRest() const							{ return mRest; }
	const std::vector<Pose>&	pModelled() const						{ return mModelled; }
	const std::vector<Pose>&	pBent() const							{ return mBent; }

	static std::string			OtherSide(std::string inName);			// of a right bone: the left one

	std::string					ToJson() const;							// as a template of scene objects, from the root bone on

	/// Who holds a point of the modelled figure, but for some bones.
	Weights						WeightsAt(Vec3 inPoint, const std::vector<int>& inWithout = {}) const;

private:
	struct Hold
	{
		int			mBone;
		Vec3		mFrom, mTo;						// of the modelled figure
		float		mFromRadius, mToRadius, mWidth;
	};

	struct Border
	{
		int			mBone;											// it and all below lie on the plane's front side
		Vec3		mPlace, mWay;
		std::vector<int> mOthers;									// these lie behind it; the rest may lie on both sides
	};
	bool	IsBelow(int inBone, int inAncestor) const;				// or the same

	std::vector<Bone>	mBones;
	std::vector<Pose>	mRest, mModelled, mBent;
	std::vector<Hold>	mHolds;
	std::vector<Border>	mBorders;
};

/// The way of all bones from one posture to another, ready to be blended at a point.
class Bend
{
public:
	Bend(const std::vector<Pose>& inFrom, const std::vector<Pose>& inTo);

	Matrix				At(const Skeleton::Weights& inWeights) const;

private:
	std::vector<Matrix>	mMoves;
};
