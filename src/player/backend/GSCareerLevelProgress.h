#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Event.h"

#include <string>

/// The player's progress in the career as the backend tells it.
class GSCareerLevelProgress
{
public:
	struct Level
	{
		int score = 0;
		DESCRIBE(Level, score)
	};
	struct Chapter
	{
		std::vector<Level> levels;									// from level 1
		DESCRIBE(Chapter, levels)
	};
	struct CareerLevelProgress
	{
		std::vector<Chapter> chapters;								// from chapter 1
		DESCRIBE(CareerLevelProgress, chapters)
	};
	struct CareerLevelProgressResponse
	{
		CareerLevelProgress careerLevelProgress;
		int64_t serverTime = 0;
		std::string error;											// empty on success
		DESCRIBE(CareerLevelProgressResponse, careerLevelProgress, serverTime, error)
	};

	static Event<const CareerLevelProgressResponse&>& OnProgressReceived();
};
