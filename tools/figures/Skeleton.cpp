/*
 * Reads the bones of a figure, stands them in poses and tells how much each bone pulls at a point.
 * The constructor lists parents before their children, stands the three poses it keeps, and uses
 * the modelled one to bring holds and borders into the figure's frame. WeightsAt compares a point
 * with these and picks four shares, and Bend mixes the moves of the bones by them to carry a point
 * from one pose to another.
 */
#include "Skeleton.h"

#include "RecipeFile.h"
#include "Solids.h"

#include <fmt/format.h>

static constexpr float cCentimetre = 0.01f;
static const std::string cPrefix = "Bip001_";

static std::string FullName(const std::string& inShort)
{
	// These go without the prefix, while "R_Hand" becomes "Bip001_R_Hand".
	static const char* const cPlain[] = {"ROOT", "Bip001", "Ball_root", "centerBrow"};
	return std::find(std::begin(cPlain), std::end(cPlain), inShort) != std::end(cPlain) ? inShort : cPrefix + inShort;
}

std::string Skeleton::OtherSide(std::string inName)
{
	// Goes from right to left only. Other names come back unchanged, so a bone in the middle is
	// its own other side.
	if (inName.starts_with("R_"))
		inName[0] = 'L';
	return inName;
}

static Vec3 Mirrored(Vec3 inTurn)									{ return {inTurn.x, -inTurn.y, -inTurn.z}; }

Skeleton::Skeleton(const std::filesystem::path& inRecipe)
{
	struct HoldLine { std::string mBone; Vec3 mFrom, mTo; float mFromRadius, mToRadius, mWidth; };
	std::vector<HoldLine> holds;
	std::vector<Border> borders;										// in the frame of the bone above

	for (RecipeLine& line : ReadRecipe(inRecipe))
	{
		const std::string kind = line.Word("bone, helper or hold");
		const std::string name = line.Word("the name of a bone");
		if (kind == "bone" || kind == "helper")
		{
			const std::string parent = line.Word("the name of its parent");
			const Vec3 offset = line.Vector("its place in centimetres") * cCentimetre;
			const Vec3 turn = line.Take("model") ? line.Vector("its turn in degrees") : Vec3{};
			const Vec3 bent = line.Take("bent") ? line.Vector("its turn in degrees") : Vec3{};
			line.End();

			// Find sees only the bones read so far, so a parent has a lower index than its
			// children. Stand and IsBelow both depend on that.
			const int parentIndex = parent == "-" ? -1 : Find(parent);
			if (parentIndex < 0 && parent != "-")
				line.Fail("a parent that stands above, not \"" + parent + '"');
			mBones.push_back({FullName(name), parentIndex, offset, turn, bent, kind == "bone"});
			// The left bone follows at once, so when a right bone hangs from another right bone,
			// the left parent is already there. Recipes therefore describe the right side only.
			if (name.starts_with("R_"))
				mBones.push_back({FullName(OtherSide(name)), Find(OtherSide(parent)), {-offset.x, offset.y, offset.z},
								  Mirrored(turn), Mirrored(bent), kind == "bone"});
		}
		else if (kind == "hold")
		{
			HoldLine hold{name};
			hold.mFrom = line.Vector("the first point") * cCentimetre;
			hold.mFromRadius = line.Number("its radius") * cCentimetre;
			hold.mTo = line.Vector("the second point") * cCentimetre;
			hold.mToRadius = line.Number("its radius") * cCentimetre;
			hold.mWidth = line.Number("the width of the joint") * cCentimetre;
			line.End();
			if (Find(name) < 0)
				line.Fail("a bone that stands above, not \"" + name + '"');
			holds.push_back(hold);
			if (name.starts_with("R_"))
			{
				hold.mBone = OtherSide(name);
				hold.mFrom.x = -hold.mFrom.x;
				hold.mTo.x = -hold.mTo.x;
				holds.push_back(hold);
			}
		}
		else if (kind == "border")
		{
			const int bone = Find(name);
			if (bone < 0)
				line.Fail("a bone that stands above, not \"" + name + '"');
			// Values in braces are read from left to right, so the place is taken from the line
			// before the way.
			Border border{bone, line.Vector("a place in centimetres") * cCentimetre, line.Vector("the way into the limb").Normalised(), {}};
			std::vector<int> others;									// of the other side
			while (!line.AtEnd())
			{
				const std::string other = line.Word("a bone");
				border.mOthers.push_back(Find(other));
				others.push_back(Find(OtherSide(other)));
			}
			borders.push_back(border);
			if (name.starts_with("R_"))
				borders.push_back({Find(OtherSide(name)), {-border.mPlace.x, border.mPlace.y, border.mPlace.z}, {-border.mWay.x, border.mWay.y, border.mWay.z}, others});
		}
		else
			line.Fail("bone, helper, hold or border at the start of the line, not \"" + kind + '"');
	}

	Posture modelled, bent;
	for (const Bone& bone : mBones)
	{
		// Under the full name, as Stand looks turns up by that.
		modelled.mTurns[bone.mName] = bone.mModelTurn;
		bent.mTurns[bone.mName] = bone.mBentTurn;
	}
	mRest = Stand({});
	mModelled = Stand(modelled);
	mBent = Stand(bent);
	for (const HoldLine& hold : holds)
	{
		// The points of a hold are given in the frame of its own bone.
		const int bone = Find(hold.mBone);
		mHolds.push_back({bone, mModelled[bone] * hold.mFrom, mModelled[bone] * hold.mTo, hold.mFromRadius, hold.mToRadius, hold.mWidth});
	}
	for (const Border& border : borders)
	{
		// A border lies where the limb begins, so it is placed by the bone above and isn't turned
		// by the limb's own bone.
		const Pose& above = mModelled[mBones[border.mBone].mParent];
		mBorders.push_back({border.mBone, above * border.mPlace, above.mRotation * border.mWay, border.mOthers});
	}
}

bool Skeleton::IsBelow(int inBone, int inAncestor) const
{
	// Climbs until the index is no longer above the ancestor's. As parents have lower indices, it
	// can't miss the ancestor, and a bone counts as below itself.
	while (inBone > inAncestor)
		inBone = mBones[inBone].mParent;
	return inBone == inAncestor;
}

int Skeleton::Find(const std::string& inName) const
{
	// Takes the short name of a recipe as well as the full name of a pose table.
	for (size_t i = 0; i < mBones.size(); ++i)
		if (mBones[i].mName == inName || mBones[i].mName == FullName(inName))
			return static_cast<int>(i);
	return -1;
}

std::vector<Pose> Skeleton::Stand(const Posture& inPosture) const
{
	std::vector<Pose> poses;
	for (const Bone& bone : mBones)
	{
		const auto turn = inPosture.mTurns.find(bone.mName);
		const auto place = inPosture.mPlaces.find(bone.mName);
		// A place in the posture replaces the offset and isn't added to it. A bone the posture
		// doesn't name keeps its offset without a turn.
		const Pose local{place != inPosture.mPlaces.end() ? place->second : bone.mOffset,
						 turn != inPosture.mTurns.end() ? Quat::FromEuler(turn->second) : Quat{}};
		// The parent's pose is already in the list, as it stands above.
		poses.push_back(bone.mParent < 0 ? local : poses[bone.mParent] * local);
	}
	return poses;
}

std::string Skeleton::ToJson() const
{
	// A lambda can't call itself by name, so it is handed to itself. Each call writes one bone
	// and, one tab deeper, the bones that have it as parent.
	const auto write = [&](const auto& inSelf, int inBone, const std::string& inIndent) -> std::string
	{
		const Bone& bone = mBones[inBone];
		const Vec3& p = bone.mOffset;
		std::string children;
		for (size_t i = 0; i < mBones.size(); ++i)
			if (mBones[i].mParent == inBone)
				children += (children.empty() ? "\n" : ",\n") + inSelf(inSelf, static_cast<int>(i), inIndent + '\t');
		return fmt::format("{}{{\"name\": \"{}\", \"position\": [{:.3g}, {:.3g}, {:.3g}]{}}}", inIndent, bone.mName, p.x, p.y, p.z,
						   children.empty() ? "" : ", \"children\": [" + children + ']');
	};
	// Starts at the first bone, so only what hangs from it is written.
	return write(write, 0, "") + '\n';
}

Skeleton::Weights Skeleton::WeightsAt(Vec3 inPoint, const std::vector<int>& inWithout) const
{
	struct Share { int mBone; float mDistance, mWidth; };
	std::vector<Share> shares;
	shares.reserve(mHolds.size());
	float nearest = 1e9f;
	for (const Hold& hold : mHolds)
	{
		if (std::find(inWithout.begin(), inWithout.end(), hold.mBone) != inWithout.end())
			continue;
		float distance = RoundConeDistance(inPoint, hold.mFrom, hold.mTo, hold.mFromRadius, hold.mToRadius);
		for (const Border& border : mBorders)						// the hold gets weak beyond a border
		{
			// Positive inside the limb. Bones of the limb lose hold on the near side and the
			// listed others on the far side, by twice the way: 1 cm beyond the border counts as 2
			// cm farther off.
			const float side = (inPoint - border.mPlace).Dot(border.mWay);
			if (IsBelow(hold.mBone, border.mBone))
				distance += 2.0f * std::max(-side, 0.0f);
			else if (std::find(border.mOthers.begin(), border.mOthers.end(), hold.mBone) != border.mOthers.end())
				distance += 2.0f * std::max(side, 0.0f);
		}
		shares.push_back({hold.mBone, distance, hold.mWidth});
		nearest = std::min(nearest, distance);
	}

	for (Share& share : shares)
	{
		// Counts how much farther than the nearest hold this one is, measured by its own width.
		// With a width of 4 cm, 1 cm more gives a closeness of 0.75 and a share of 0.84, and 4 cm
		// more gives nothing. From here on mDistance holds the share.
		const float closeness = Clamp01(1.0f - (share.mDistance - nearest) / share.mWidth);
		share.mDistance = closeness * closeness * (3.0f - 2.0f * closeness);
	}
	std::partial_sort(shares.begin(), shares.begin() + 4, shares.end(), [](const Share& a, const Share& b)
	{
		// Equal shares go by the number of the bone, so the choice doesn't depend on the sorting.
		return a.mDistance != b.mDistance ? a.mDistance > b.mDistance : a.mBone < b.mBone;
	});

	Weights weights;
	float sum = 0.0f;
	// The nearest hold has share 1, so the sum is at least 1 and can be divided by.
	for (int i = 0; i < 4; ++i)
		sum += shares[i].mDistance;
	for (int i = 0; i < 4; ++i)
	{
		weights.mShares[i] = shares[i].mDistance / sum;
		// An empty place points to bone 0 with share 0, so Bend::At can read it without a check.
		weights.mBones[i] = shares[i].mDistance > 0.0f ? shares[i].mBone : 0;
	}
	return weights;
}

Bend::Bend(const std::vector<Pose>& inFrom, const std::vector<Pose>& inTo)
{
	for (size_t i = 0; i < inFrom.size(); ++i)
	{
		// Takes a point out of the bone's frame in the first pose and puts it back in the second.
		// Both lists have to follow the order of the skeleton's bones, since the weights use the
		// same numbers.
		const Pose move = inTo[i] * inFrom[i].Inverse();
		mMoves.push_back(Matrix::From(move.mPosition, move.mRotation));
	}
}

Matrix Bend::At(const Skeleton::Weights& inWeights) const
{
	Matrix blended;
	for (int column = 0; column < 4; ++column)
		for (int row = 0; row < 4; ++row)
		{
			blended.m[column][row] = 0.0f;
			// The shares add up to 1, so a point whose bones all make the same move makes just
			// that move.
			for (int i = 0; i < 4; ++i)
				blended.m[column][row] += mMoves[inWeights.mBones[i]].m[column][row] * inWeights.mShares[i];
		}
	return blended;
}
