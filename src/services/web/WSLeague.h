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
	static constexpr const char* mLBTargetRankUserV2 = "rankUserPerRound";
	static constexpr const char* mLBTargetRankUserSafeOff = "rankUserSafeOff";
	static constexpr const char* mLBTargetGetRank = "getRank";
	static constexpr const char* mLBTargetGetTopUsers = "getTopUsers";
	static constexpr const char* mLBTargetGetNearbyUsers = "getNearbyUsers";
	static constexpr const char* mLBTargetGetFriends = "getFriends";
	static constexpr const char* mLBTargetDeleteLeaderboard = "deleteLeaderboard";
	static constexpr const char* mLBTargetDeleteMember = "deleteMember";
	static constexpr const char* mLBTargetLastWeekWinners = "getPastWinners";
	static constexpr const char* mLBTargetWasPromoted = "wasPromoted";
	static constexpr const char* mLBTargetSetBlacklist = "setBlacklist";
	static constexpr const char* mLBTargetClearBlacklist = "clearBlacklist";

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
	static void PostToCountryLeaderboard(Table, int64_t inScore, int64_t inRoundScore, int inGoals, Text inCountry, Handler = {})			{ }
	static void PostToCountryLeaderboardV2(Table, int64_t inRoundScore, int inGoals, Text inCountry, Handler = {})						{ }

	static void GetZonedLeaderboardRank(Table, Text inZone, Handler = {})						{ }
	static void GetZonedLeaderboardRank(Table, Text inZone, Text inUuid, Handler = {})			{ }
	static void GetGlobalLeaderboardRank(Table, Handler = {})									{ }
	static void GetGlobalLeaderboardRank(Table, Text inUuid, Handler = {})						{ }
	static void GetCountryLeaderboardRank(Table, Handler = {})									{ }
	static void GetZonedLeaderboardLeaders(Table, int inPage, Text inZone, Handler = {})		{ }
	static void GetGlobalLeaderboardLeaders(Table, int inPage, Handler = {})					{ }
	static void GetCountryLeaderboardLeaders(Table, int inPage, Handler = {})					{ }
	static void GetNearbyPlayers(Table, Handler = {})											{ }
	static void GetFriendsGlobalLeaderboard(Table, Handler = {})								{ }
	static void GetLastWeekWinners(Table, Handler = {})											{ }
	static void WasPromoted(Text inZone, Handler = {})											{ }

	static void DeleteGlobalLeaderboard(Table, Handler = {})									{ }
	static void RemoveUserFromleaderboard(Table, Text inUuid, Handler = {})						{ }
	static void RemoveUserFromCountryLeaderboard(Table, Text inUuid, Handler = {})				{ }
	static void AddToBlackList(Table, Text inUuid, Handler = {})								{ }
	static void RemoveFromBlackList(Table, Text inUuid, Handler = {})							{ }
	static void ResetZonedLB(Handler = {})														{ }
};
