#pragma once

#include "platform/core/Describe.h"

#include <string>

/// An item that the player owns.
struct InventoryEntry
{
	InventoryEntry() = default;
	InventoryEntry(std::string inId, int inLevel, int inOwned, std::string inItemType)
		: _id(std::move(inId)), mLevel(inLevel), owned(inOwned), itemType(std::move(inItemType)) { }

	int		level() const;											// from 1; rare balls are some levels ahead of the stored one
	void	SetItemOwned(int inNumber)								{ owned += inNumber; }

	std::string _id;
	int mLevel = 0;
	int owned = 0;													// how many
	std::string itemType;											// name of the `GameItem::ItemType`

	DESCRIBE(InventoryEntry, _id, mLevel, owned, itemType)
};

using Inventory = OrderedMap<std::string, InventoryEntry>;			// by the item's id
