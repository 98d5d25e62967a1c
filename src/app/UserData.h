#pragma once

#include "platform/core/Describe.h"

#include <string>

struct MatchInfo;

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
	static int GetInt(const std::string& inKey, int inDefault);		// of the free values
	static void SetInt(const std::string& inKey, int inValue);
	static std::string GetName()									{ return mPlayer().displayName; }
	static void UpdateCurrencyWithAnimation(float inTime)			{ }		// the balances show their change over so many seconds

	static std::vector<MatchInfo>& pCareerProgress();				// by the number of the match

	/// Whatever other parts keep in the profile.
	static OrderedMap<std::string, Value>& CustomData();
	static std::string GetString(const std::string& inKey, const std::string& inDefault);	// throws when it is no text
};
