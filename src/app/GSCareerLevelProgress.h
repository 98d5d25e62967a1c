#pragma once

#include "platform/core/Event.h"

#include <string>

/// The player's progress in the career as the backend tells it.
class GSCareerLevelProgress
{
public:
	struct Level
	{
		int score = 0;
	};
	struct Chapter
	{
		std::vector<Level> levels;									// from level 1
	};
	struct CareerLevelProgress
	{
		std::vector<Chapter> chapters;								// from chapter 1
	};
	struct CareerLevelProgressResponse
	{
		CareerLevelProgress careerLevelProgress;
		int64_t serverTime = 0;
		std::string error;											// empty on success
	};

	static Event<const CareerLevelProgressResponse&>& OnProgressReceived();
};
