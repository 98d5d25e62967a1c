#pragma once

#include "match/Objective.h"

/// A round of a career level.
struct CareerModeRoundData
{
	CollectibleType _CollectibleType{};								// that its free kicks place
	std::vector<Objective> _Objectives;
};
