#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CollectibleType.h"

#include <vector>

/// What a round asks for.
struct Objective
{
	enum class ObjectiveType { Goals, Score, Collectibles, CollectShields };

	struct SubType
	{
		CollectibleSubType _CollectibleSubType{};
		int target = 0;

		DESCRIBE(SubType, AS_NAME(_CollectibleSubType), target)
	};

	ObjectiveType _Objective{};
	int _TargetNumber = 0;
	std::vector<SubType> _ObjectiveSubType;							// the colour of each kick, in their order

	DESCRIBE(Objective, AS_NAME(_Objective), _TargetNumber, _ObjectiveSubType)
};
