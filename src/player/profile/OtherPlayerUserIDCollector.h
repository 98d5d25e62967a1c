#pragma once

#include <string>
#include <vector>

/// The players that were met in the current league. They are forgotten when the player gets into another one.
class OtherPlayerUserIDCollector
{
public:
	static constexpr const char* mOtherPlayerIdsKey = "OtherPlayerIds";
	static constexpr const char* mLeagueLeaderBoardShortCodeKey = "leagueLeaderboard";

	static void Add(const std::string& inId);
	static void ResetIfRequired();
	static std::vector<std::string> GetAllSavedUserIds();
};
