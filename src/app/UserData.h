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

	std::string playerId;
	std::string displayName;
	OrderedMap<std::string, InventoryEntry> inventory;
	Stats stats;
	OrderedMap<std::string, Value> publicData;						// "CompletedTutSet": the tutorials are over

	DESCRIBE(LocalPlayerData, playerId, displayName, inventory, stats, publicData)
};

class UserData
{
public:
	static LocalPlayerData& mPlayer();
	static std::string GetPlayerID()								{ return mPlayer().playerId; }
	static std::string GetName()									{ return mPlayer().displayName; }
};
