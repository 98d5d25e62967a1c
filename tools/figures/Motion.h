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

	/// What a face does meanwhile.
	struct Face
	{
		std::string			mObject;								// below the animated one
		int					mExpression = 0;						// number of the blend shape
		std::vector<Vec2>	mKeys;									// time and weight, 0 to 100
	};

	Posture		At(float inTime, const Skeleton& inSkeleton) const;
	std::string	ToJson(const Skeleton& inSkeleton) const;				// the text form of a clip

	float				mLength = 0.0f;									// seconds
	bool				mLoop = false;
	Vec3				mSpeed;											// of the figure itself, taken out of the clip; metres a second
	std::vector<Key>	mKeys;
	std::vector<Call>	mCalls;
	std::vector<Face>	mFaces;
	std::vector<std::pair<float, Vec3>> mBall;							// times and places of the ball's bone; none: it rests

private:
	Stance		StanceAt(float inTime) const;
	Vec3		BallAt(float inTime) const;
};

/// All motions, "motions.txt". Expressions are the names of the head's blend shapes.
std::map<std::string, Motion> ReadMotions(const std::filesystem::path& inFile, const std::map<std::string, Stance>& inStances,
										  const Skeleton& inSkeleton, const std::vector<std::string>& inExpressions);
