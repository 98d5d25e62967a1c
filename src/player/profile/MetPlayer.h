#pragma once

#include "platform/core/Describe.h"

/// What another player has done in his matches against this one.
struct MetPlayer
{
	int matches = 0, won = 0;
	int shots = 0, goals = 0, blocked = 0;
	int medals = 0;													// won less lost

	DESCRIBE(MetPlayer, matches, won, shots, goals, blocked, medals)
};
