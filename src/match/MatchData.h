#pragma once

#include "match/StageManager.h"

/// What a match is made of.
struct MatchData
{
	Stage stage = Stage::CityPlayground;
	MatchType type = MatchType::Career;
};
