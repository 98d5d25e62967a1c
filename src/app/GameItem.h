#pragma once

#include "platform/core/Describe.h"

#include <string>
#include <vector>

/// An article as the catalogue lists it.
struct GameItem
{
	enum class ItemType { None = 0, Ball = 6 };
	struct ItemLevel
	{
		float speed = 0.0f, curve = 0.0f, accuracy = 0.0f;			// 0 to 100
		DESCRIBE(ItemLevel, speed, curve, accuracy)
	};

	std::string id;
	ItemType type{};
	std::vector<ItemLevel> levels;									// one for each upgrade

	DESCRIBE(GameItem, NAMED(id, "_id"), AS_NAME(type), levels)
};
