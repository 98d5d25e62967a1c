#pragma once

#include "framework/core/BaseBehaviour.h"

/// Plays a career level, round by round.
class CareerModeMatch : public BaseBehaviour
{
public:
	// Of the level that is being played.
	static int& mCurrentChapter();
	static int& mCurrentLevel();
	static int& mCurrentRound();

	int trackKicks = 0;												// since the level was loaded

	DESCRIBE(CareerModeMatch, BASE(BaseBehaviour))
};
