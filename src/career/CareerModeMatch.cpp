#include "career/CareerModeMatch.h"

#include "platform/core/Service.h"

REGISTER(CareerModeMatch)

namespace
{
	struct Place
	{
		int mChapter = 1, mLevel = 1, mRound = 1;
	};
}

int& CareerModeMatch::mCurrentChapter()								{ return State<Place>().mChapter; }
int& CareerModeMatch::mCurrentLevel()								{ return State<Place>().mLevel; }
int& CareerModeMatch::mCurrentRound()								{ return State<Place>().mRound; }
