#pragma once

#include "RecipeFile.h"
#include "Skeleton.h"

/// A posture told by what it does rather than by all its angles: hips here, feet there, a hand at this place. Legs bend
/// by themselves, so a foot that stands keeps standing while the body moves.
class Stance
{
public:
	struct Foot
	{
		Vec3	mPlace{0.0f, 0.03f, 0.0f};								// of the toes' joint; 0.03 high when it stands
		Quat	mTurn;
		Vec3	mKnee = Vec3::Forward();								// where the knee points
	};

	/// Reads one line of a pose, without its end: hips, turn, foot or hand.
	void	Read(const std::string& inWord, RecipeLine& ioLine, const Skeleton& inSkeleton);

	Stance	Mirrored() const;
	Stance	Placed(Vec3 inPlace, float inYaw) const;					// somewhere else, feet and all
	Posture	Solve(const Skeleton& inSkeleton) const;

	Vec3						mHips{0.0f, 0.95f, 0.0f};
	Quat						mHipsTurn;
	std::map<std::string, Quat>	mTurns;									// of all bones but hips and legs; left out: none
	Foot						mFeet[2] = {{{0.10f, 0.03f, 0.14f}}, {{-0.10f, 0.03f, 0.14f}}};	// right, left

private:
	void	ReadLeg(int inSide, const Skeleton& inSkeleton);			// from turns of its bones

	std::map<std::string, Vec3>	mLegTurns;
};

/// All named stances, "poses.txt".
std::map<std::string, Stance> ReadStances(const std::filesystem::path& inFile, const Skeleton& inSkeleton);
