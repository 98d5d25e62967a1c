#pragma once

#include "gameplay/targets/Objective.h"

#include <string>

/// A round of a career level.
struct CareerModeRoundData
{
	enum class MatchType { TimeBased, ShotBased, TargetBased };		// what ends it

	CollectibleType _CollectibleType{};								// that its free kicks place
	std::vector<Objective> _Objectives;								// all must be met
	MatchType _MatchType = MatchType::ShotBased;
	int _MaxNumberOfShotsAllowed = 0;
	int _MaxTimeAllowed = 0;										// seconds
	std::vector<std::string> _ScenarioNames;						// in the order of play

	DESCRIBE(CareerModeRoundData, AS_NAME(_CollectibleType), _Objectives, AS_NAME(_MatchType), _MaxNumberOfShotsAllowed, _MaxTimeAllowed, _ScenarioNames)
};
