#pragma once

#include "platform/core/Describe.h"

#include <string>
#include <vector>

/// What the player has been given, so that screens can count what is new.
struct ItemHistory
{
	struct ItemHistoryInfo
	{
		std::string _TypeId;										// the kind of item, see `TDItemsHistoryManager`
		std::string _Id;
		int _Quantity = 0;											// so far

		DESCRIBE(ItemHistoryInfo, _TypeId, _Id, _Quantity)
	};

	std::vector<ItemHistoryInfo> _History;							// in the order in which the items first came

	DESCRIBE(ItemHistory, _History)
};
