#pragma once

#include "devtools/KickRunner.h"

/// How hard a level is, found by playing its free kicks. Lists follow `cShooters`.
struct LevelReport
{
	std::string level;												// "chapter1/level5"
	std::vector<float> wins;										// part of the attempts that win it; one begins with the first hit, as misses before it cost nothing
	std::vector<std::vector<float>> kicks;							// part of the shots that succeed in each free kick
	int stars = 0, score = 0;										// that its best shots are worth
	std::string repeated;											// a swipe that wins the whole level, or none

	DESCRIBE(LevelReport, level, wins, kicks, stars, score, repeated)
};

/// Plays the free kicks of whole levels, one by one.
class LevelRunner
{
public:
	explicit LevelRunner(ShotRunner& inShots) : mShots(inShots)		{ }

	static int	Count(int inChapter);								// levels in it
	LevelReport Play(int inChapter, int inLevel, int inTries, int inShots);		// each free kick with so many different swipes, then with so many shots of each player

private:
	ShotRunner& mShots;
};
