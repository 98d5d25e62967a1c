#pragma once

#include "app/GameDataConfig.h"

/// The league's tables at the web service. There is none yet: what is posted goes nowhere.
class WSLeague
{
public:
	static std::string pAllTimeLeaderboard()						{ return GameDataConfig::GetString("AllTimeLBName", "alltime_top_players"); }
	static void PostToGlobalLeaderboard(const std::string& inTable, int64_t inScore, int64_t inRoundScore, int inGoals)		{ }
};
