#pragma once

#include "match/ScenarioData.h"

/// A round of a level.
struct RoundData
{
	std::vector<AssetOf<ScenarioData>> _Scenarios;
};

/// The rounds of a level.
struct TDQuestData
{
	std::vector<RoundData> _RoundData;
};
