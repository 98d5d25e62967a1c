#pragma once

#include "services/web/WebRequest.h"

/// The tables of the league at the web service. It doesn't keep them yet: all that follows `PostToZonedLeaderboardRandom` sends
/// nothing, and its handlers are never called.
class WSLeague
{
	using Table = const std::string&;								// name of a leaderboard
	using Text = const std::string&;
	using Handler = const WebServiceEventHandler&;

public:
	// What a request is about: its field "target".
	static constexpr const char* mLBTargetRankUser = "rankUser";

	// Names of the tables, as the game's variables had them at the first call.
	static const std::string& pDailyLeaderboard();
	static const std::string& pWeeklyLeaderboard();
	static const std::string& pAllTimeLeaderboard();

	static std::string GetZonedLeaderboardURL()						{ return {}; }		// there is none yet

	/// Enters a made-up player, for tests of the league.
	static void PostToZonedLeaderboardRandom(Table inTable, int inTotalWinnings, Text inName, Text inCountry, Text inZone, Text inUuid, Handler inHandler = {});

	static void PostToZonedLeaderboard(Table, int inTotalWinnings, Text inZone, Handler = {})											{ }
	static void PostToGlobalLeaderboard(Table, int64_t inScore, int64_t inRoundScore, int inGoals, Handler = {})							{ }
	static void PostToGlobalLeaderboardSafeOff(Table, int64_t inScore, int inTotalLevels, int64_t inRoundScore, int inGoals, Handler = {})	{ }
	static void PostToGlobalLeaderboardRandom(Table, int64_t inScore, int64_t inRoundScore, int inGoals, Text inName, Text inCountry, Text inUuid, Handler = {})	{ }

	static void GetZonedLeaderboardRank(Table, Text inZone, Handler = {})						{ }
	static void GetZonedLeaderboardRank(Table, Text inZone, Text inUuid, Handler = {})			{ }
	static void GetGlobalLeaderboardRank(Table, Handler = {})									{ }
	static void GetGlobalLeaderboardRank(Table, Text inUuid, Handler = {})						{ }
	static void GetGlobalLeaderboardLeaders(Table, int inPage, Handler = {})					{ }
	static void GetNearbyPlayers(Table, Handler = {})											{ }
	static void GetFriendsGlobalLeaderboard(Table, Handler = {})								{ }
	static void GetLastWeekWinners(Table, Handler = {})											{ }

	static void DeleteGlobalLeaderboard(Table, Handler = {})									{ }
	static void RemoveUserFromleaderboard(Table, Text inUuid, Handler = {})						{ }
	static void AddToBlackList(Table, Text inUuid, Handler = {})								{ }
	static void RemoveFromBlackList(Table, Text inUuid, Handler = {})							{ }
	static void ResetZonedLB(Handler = {})														{ }
};
