#pragma once

#include "Stance.h"

/// A clip as its recipe tells it: stances at times. Between them all moves smoothly, and feet that stand don't slide.
class Motion
{
public:
	struct Key
	{
		float	mTime = 0.0f;
		Stance	mStance;												// in the place where the motion began
	};
	struct Call
	{
		float		mTime = 0.0f;
		std::string	mMethod;
	};

	Posture		At(float inTime, const Skeleton& inSkeleton) const;
	std::string	ToJson(const Skeleton& inSkeleton) const;				// the text form of a clip

	float				mLength = 0.0f;									// seconds
	bool				mLoop = false;
	Vec3				mSpeed;											// of the figure itself, taken out of the clip; metres a second
	std::vector<Key>	mKeys;
	std::vector<Call>	mCalls;

private:
	Stance		StanceAt(float inTime) const;
};

/// All motions, "motions.txt".
std::map<std::string, Motion> ReadMotions(const std::filesystem::path& inFile, const std::map<std::string, Stance>& inStances, const Skeleton& inSkeleton);
