#pragma once

#include "economy/purchases/StoreData.h"
#include "framework/core/BaseBehaviour.h"

// The leagues of the level mode, their invented players, and what the files about them hold.

struct LeaderBoardLeagueData
{
	std::string leagueName;
	std::string leagueIconPath;
	int leagueTrophiesRequiredToPass = 0;							// into the next one
	RewardData leagueRewardData;									// for passing
	int botsCount = 100;
	int leagueStartingTrophies = 0;
	int leagueId = 0;												// counted from 1, in their order

	DESCRIBE(LeaderBoardLeagueData, leagueName, leagueIconPath, leagueTrophiesRequiredToPass, leagueRewardData, botsCount, leagueStartingTrophies, leagueId)
};

struct LeaderboardTophiesRules
{
	float timeTaken = 0.0f;											// seconds for a level; below it there are
	int trophiesCount = 0;

	DESCRIBE(LeaderboardTophiesRules, timeTaken, trophiesCount)
};

/// The file "leaderboard.json".
struct LeaderBoardPromotionData
{
	std::vector<LeaderBoardLeagueData> leaderBoardLeagueDatas;
	std::vector<LeaderboardTophiesRules> leaderboardTophiesRules;	// the shortest time first

	// None when there is no such league.
	const LeaderBoardLeagueData* Find(int inLeagueId) const;
	const LeaderBoardLeagueData* Find(std::string_view inName) const;
	const LeaderBoardLeagueData* ForTrophies(int inTrophies) const;	// the first one that they don't pass, or the last

	int TrophiesFor(float inSeconds) const;							// that a level brings
	DESCRIBE(LeaderBoardPromotionData, leaderBoardLeagueDatas, leaderboardTophiesRules)
};

/// The files "bot_names.json" and "flags.json".
struct StringArray
{
	std::vector<std::string> arrayValues;
	DESCRIBE(StringArray, arrayValues)
};

/// An invented player.
struct LeagueBotData
{
	std::string _BotName;
	int _BotRank = 0;												// counted from 1
	int _BotTrophies = 0;
	std::string _BotFlagCode;

	DESCRIBE(LeagueBotData, _BotName, _BotRank, _BotTrophies, _BotFlagCode)
};

/// The table of a league, stored among the preferences under the league's name. It has 100 places; one is the player's, and
/// the bot there isn't shown.
struct LeagueBots
{
	static constexpr int cPlaces = 100;

	/// No bot has more trophies than the one above it, and the first one fewer than the league asks for. Most stand near the
	/// start, so that a player climbs with each level, and nobody leaps to the top. Whom he knows from the league before isn't
	/// there again, as long as there are other names. The higher the league, the stronger they are. Their flags are still to come.
	static LeagueBots GenerateRandomBotData(const LeaderBoardLeagueData& inLeague, const std::vector<std::string>& inNames, const std::vector<LeagueBotData>& inBefore = {});
	void PlayOn(const LeaderBoardLeagueData& inLeague);				// the others win trophies, too
	/// Once for each day since they last played. True when there was one.
	bool PlayUntil(int64_t inDay, const LeaderBoardLeagueData& inLeague);
	static LeagueBots Stored(const std::string& inLeagueName);		// empty when there is none
	void Store(const std::string& inLeagueName) const;

	/// The place before the first bot with no more trophies, counted from 0; none below all of them.
	std::optional<int> IndexFor(int inTrophies) const;
	/// The player moves from one rank to another place; the bots between them move up or down by one.
	void ShiftBotsRank(int inOldRank, int inNewIndex);

	std::vector<LeagueBotData> leagueBotsData;
	int64_t lastDay = 0;											// of 1970 and after; 0: not known

	DESCRIBE(LeagueBots, leagueBotsData, lastDay)
};

// What the game reads at its start, and shares ------------------------------------------------------------------------

class LeaderBoardDataModel : public KVModel
{
public:
	LeaderBoardPromotionData _LeaderBoardPromotionData;
	DESCRIBE(LeaderBoardDataModel, BASE(KVModel), _LeaderBoardPromotionData)
};

class AvailableDummyNames : public KVModel
{
public:
	StringArray DummyNames;
	DESCRIBE(AvailableDummyNames, BASE(KVModel), DummyNames)
};

class AvailableFlagsModel : public KVModel
{
public:
	StringArray flagNameCodes;										// each has a picture "flagicons/" + code
	DESCRIBE(AvailableFlagsModel, BASE(KVModel), flagNameCodes)
};
