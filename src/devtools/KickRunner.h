#pragma once

#include "devtools/ShotRunner.h"

/// Somebody who knows the best way in, and doesn't quite find it.
struct Shooter
{
	const char* mName;
	float mScatter;													// metres that a shot goes beside, the standard deviation to each side
	float mStraight;												// part of his shots that he doesn't bend, as long as that works at all
	float mThinks;													// seconds before he shoots
};
inline constexpr std::array cShooters{Shooter{"beginner", 1.2f, 0.75f, 2.5f}, Shooter{"average", 0.7f, 0.0f, 2.0f}, Shooter{"good", 0.4f, 0.0f, 1.5f}};

/// What a shot is meant to do.
struct Aim
{
	Vec2 mPlace;													// metres: on the goal line, or beside what must be hit
	float mBend = 0.0f;												// of the swipe, in parts of the view's width

	/// The finger for it, as `ShotRunner` reads it, from where the player stands and looks now.
	std::string Finger(Vec3 inBall) const;

	DESCRIBE(Aim, mPlace, mBend)
};

/// Learns the ways in of one free kick, and how often somebody finds them, too.
class KickRunner
{
public:
	enum class Wants { Goal, Points };								// in a match a goal near the posts is worth more

	/// Tries so many shots, spread over goal or target; every second one is bent.
	KickRunner(ShotRunner& inShots, const AssetOf<ScenarioData>& inKick, const CareerModeRoundData& inRound, int inTries, Wants inWants = Wants::Goal);

	struct Try
	{
		Aim mAim;
		std::string mFinger;										// that he chose
		int mPoints = 0;
		bool mSucceeds = false;										// does what the round asks for
	};
	std::span<const Try> pTries() const								{ return {mTries.data(), mSpread}; }

	/// What he who scatters like this aims at, once he has practised.
	Aim			BestAim(float inScatter, bool inOnlyStraight = false);

	/// His shots at that. The errors are spread as evenly as chance never does: few shots tell as much as many.
	std::vector<Try> Shots(const Aim& inAim, float inScatter, int inShots);

	/// The part of his shots that succeed, from so many of each way in that he uses.
	float		Chance(const Shooter& inShooter, int inShots);

	/// Whether this very swipe does it.
	bool		Succeeds(const std::string& inFinger);

private:
	std::vector<Aim> Promising(float inScatter, bool inOnlyStraight) const;
	Try			Shoot(const Aim& inAim, int inFrames);
	float		Worth(const Try& inTry) const;						// 0 to 1
	float		Share(const Aim& inAim, float inScatter, int inShots);
	Try			Judge(const ShotResult& inShot) const;
	std::string	Choose(Aim inAim) const;

	ShotRunner& mShots;
	AssetOf<ScenarioData> mKick;
	CareerModeRoundData mRound;
	Wants mWants;
	std::vector<Try> mTries;										// all shots so far
	size_t mSpread = 0;												// of them those from the beginning
	int mMoments = 0;												// in which he may shoot
	uint64_t mShot = 0;												// whose keeper steps in his own way
};
