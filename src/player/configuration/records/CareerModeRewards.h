#pragma once

#include "player/configuration/records/Rewards.h"

/// What the levels of a chapter are worth.
struct CareerModeRewards
{
	struct StarRewards
	{
		int scoreRequired = 0;
		Rewards reward;
		DESCRIBE(StarRewards, scoreRequired, reward)
	};
	struct Level
	{
		std::vector<StarRewards> starRewards;						// one for each star, rising
		DESCRIBE(Level, starRewards)
	};

	std::string _id;												// the chapter's number
	std::vector<Level> levels;

	DESCRIBE(CareerModeRewards, _id, levels)
};
