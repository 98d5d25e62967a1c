#pragma once

#include "devtools/ShotRunner.h"

/// What a level lets through, found by playing its free kicks with many swipes.
struct LevelReport
{
	std::string level;												// "chapter1/level5"
	int stars = 0, score = 0;										// that its best shots are worth
	int share = 0;													// percent of aimed shots that do what the level asks for
	std::vector<int> shares;										// the same for each free kick
	std::string repeated;											// a swipe that wins the whole level, or none
	std::vector<std::string> best;									// the best swipe for each free kick

	DESCRIBE(LevelReport, level, stars, score, share, shares, repeated, best)
};

/// Plays the free kicks of whole levels, one by one, with swipes that a player could make: aimed at the goal or at what must
/// be hit, straight and bent, and not quite where they were meant to go.
class LevelRunner
{
public:
	explicit LevelRunner(ShotRunner& inShots) : mShots(inShots)		{ }

	static int	Count(int inChapter);								// levels in it
	LevelReport Play(int inChapter, int inLevel, int inSwipes);

private:
	ShotRunner& mShots;
};
