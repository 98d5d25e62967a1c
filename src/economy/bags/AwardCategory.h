#pragma once

/// What an award was given for.
struct AwardCategory
{
	static constexpr const char* TournamentAward = "LeaderboardAwards";
	static constexpr const char* ServerAward = "ServerAwards";
	static constexpr const char* ServerMessage = "ServerMessage";
	static constexpr const char* LeagueReward = "LeagueReward";
	static constexpr const char* AdminToolAward = "AdminToolAward";
};
