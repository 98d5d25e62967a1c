#pragma once

#include "player/configuration/records/GameItem.h"

#include <optional>

/// One buddy of a player.
struct GSBuddyData
{
	std::string buddyCode, status, playerId;
	DESCRIBE(GSBuddyData, buddyCode, status, playerId)
};

/// One player as the backend describes him. The names of the members are the keys of its JSON.
struct PlayerData
{
	/// How well he kicks.
	struct Stats
	{
		int accuracy = 0, speed = 0, curve = 0;						// 0 to 100

		void SetStats(int inAccuracy, int inSpeed, int inCurve)		{ accuracy = inAccuracy; speed = inSpeed; curve = inCurve; }
		DESCRIBE(Stats, accuracy, speed, curve)
	};

	// For this run; nothing is sent.
	void SetPlayerLanguage(std::string inLanguage)					{ language = std::move(inLanguage); }
	void SetDisplayName(std::string inName)							{ displayName = std::move(inName); }
	void SetCountryCode(std::string inCode)							{ countryCode = std::move(inCode); }
	void SetLastUploadId(std::string inId)							{ lastUploadId = std::move(inId); }
	void SetArenaUnlockStatus(bool inUnlocked)						{ _NewArenaUnlocked = inUnlocked; }
	void SetArenaTier(int inTier, bool inShowTierDetail);			// with details: the arena is announced as a new one

	std::string playerId;
	std::string buddyCode;											// names what is stored for each player
	std::string displayName;
	std::string countryCode, language;
	int medals = 0, level = 0;
	int arenaTier = 0;
	bool isMale = false;											// his figure
	std::optional<bool> useFBAvatar;								// the picture of the social network stands for him
	OrderedMap<GameItem::ItemType, std::string> equippedItems;		// ids
	OrderedMap<std::string, GSBuddyData> buddies;
	int maxTierReached = 0, totalMedalsEarned = 0;
	int totalMatches = 0, totalMatchesWon = 0;
	int totalGoals = 0, totalGoalsBlocked = 0, highestScore = 0, totalShots = 0;
	Stats stats;
	int totalBallsUnlocked = 0;
	OrderedMap<std::string, Value> publicData;						// whatever the parts of the game keep with the player
	std::vector<std::string> loadout;								// ids of items
	std::string lastUploadId;										// of his picture
	bool _NewArenaUnlocked = false;									// and not shown yet

	DESCRIBE(PlayerData, playerId, buddyCode, displayName, countryCode, language, medals, level, arenaTier, isMale, useFBAvatar, equippedItems, buddies,
		maxTierReached, totalMedalsEarned, totalMatches, totalMatchesWon, totalGoals, totalGoalsBlocked, highestScore, totalShots, stats, publicData,
		loadout, lastUploadId, WRITE_ONLY(_NewArenaUnlocked))
};

/// Another player.
struct RemotePlayerData : PlayerData
{
	std::string buddyStatus, status;
	bool isOnline = false;
	int64_t lastSeen = 0;											// Unix seconds
	std::string facebookId;

	DESCRIBE(RemotePlayerData, BASE(PlayerData), buddyStatus, status, isOnline, lastSeen, facebookId)
};
