#pragma once

#include "match/StageManager.h"
#include "match/TDQuestData.h"

/// What a match is made of.
struct MatchData
{
	Stage stage = Stage::CityPlayground;
	MatchType type = MatchType::Career;
	std::vector<AssetOf<ScenarioData>> scenarios{};
	std::optional<TDQuestData> _QuestData{};						// its rounds
};
