#pragma once

#include "player/configuration/records/RotatingDeal.h"
#include "player/profile/LocalPlayerData.h"

/// What a backend would keep of the player: balances, balls, loadout, deals, levels, arenas and his figure. It is stored with the profile.
struct PlayerRecord
{
	static void Restore();											// into the player's data, when his other items are there
	static void Keep();												// in the profile; nothing before `Restore`
	static void Release();											// for the last time, until the next `Restore`
	/// Balls of the level mode are balls of the inventory, and the other way round.
	static void ShareBalls();
	/// The ball that is worn belongs to the loadout: a new one takes the place of the one that was worn before. All others keep theirs.
	static void TakeAlong(const std::string& inBall, const std::string& inBefore);

	int softCurrency = 0, hardCurrency = 0;
	LocalPlayerData::Inventory balls;
	std::vector<std::string> loadout;
	OrderedMap<std::string, RotatingDeal> rotatingDeals;
	int64_t currentRotatingDealStartTime = 0;
	std::optional<GSCareerLevelProgress::CareerLevelProgress> careerModeProgress;		// levels of the main screen, by chapter
	bool isMale = true;
	int arenaTier = 1, medals = 0;									// everybody begins in the first arena
	std::vector<LocalPlayerData::ArenaProgress> arenas;
	OrderedMap<std::string, Value> publicData;

	DESCRIBE(PlayerRecord, softCurrency, hardCurrency, balls, loadout, rotatingDeals, currentRotatingDealStartTime, careerModeProgress, isMale,
		arenaTier, medals, arenas, publicData)
};
