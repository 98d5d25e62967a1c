#pragma once

#include "platform/core/Describe.h"

#include <string>

/// What is stored of the player.
struct LocalPlayerData
{
	struct InventoryEntry
	{
		int storedLevel = 1;
		int level() const											{ return storedLevel; }		// counted from 1
		DESCRIBE(InventoryEntry, NAMED(storedLevel, "level"))
	};
	struct Stats
	{
		int accuracy = 0, speed = 0, curve = 0;
		DESCRIBE(Stats, accuracy, speed, curve)
	};

	OrderedMap<std::string, InventoryEntry> inventory;
	Stats stats;

	DESCRIBE(LocalPlayerData, inventory, stats)
};

class UserData
{
public:
	static LocalPlayerData& mPlayer();
};
