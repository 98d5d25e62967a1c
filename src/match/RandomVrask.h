#pragma once

#include "platform/core/Describe.h"

#include <vector>

/// One free kick of a random rush match.
struct RandomScenarioData
{
	int match = 0;													// index among the stage's matches
	int scenario = 0;												// index in its first round
	DESCRIBE(RandomScenarioData, match, scenario)
};

/// A rush match of free kicks from all over a stage.
struct RandomVrask
{
	int stage = 0;
	std::vector<RandomScenarioData> randomScenarios;				// in the order of play
	DESCRIBE(RandomVrask, stage, randomScenarios)
};

struct RandomMatch
{
	int _Stage = 0;
	DESCRIBE(RandomMatch, _Stage)
};
