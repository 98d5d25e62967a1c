#include "services/web/WSLeague.h"

#include "framework/device/GameDataConfig.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"

namespace
{
	struct Names
	{
		std::string mDailyLeaderboard = GameDataConfig::GetString("DailyLBName", "daily_top_players");
		std::string mWeeklyLeaderboard = GameDataConfig::GetString("WeeklyLBName", "pl_weekly_top_players");
		std::string mAllTimeLeaderboard = GameDataConfig::GetString("AllTimeLBName", "alltime_top_players");
	};
}

const std::string& WSLeague::pDailyLeaderboard()					{ return State<Names>().mDailyLeaderboard; }
const std::string& WSLeague::pWeeklyLeaderboard()					{ return State<Names>().mWeeklyLeaderboard; }
const std::string& WSLeague::pAllTimeLeaderboard()					{ return State<Names>().mAllTimeLeaderboard; }

void WSLeague::PostToZonedLeaderboardRandom(Table inTable, int inTotalWinnings, Text inName, Text inCountry, Text inZone, Text inUuid, Handler inHandler)
{
	const std::string data = Json::Write(OrderedMap<std::string, std::string>{{"leaderboard_name", inTable}, {"name", inName},
		{"totalWinnings", std::to_string(inTotalWinnings)}, {"country", inCountry}, {"target", mLBTargetRankUser}, {"zone", inZone}});
	Log::Info(Format("Post {0}\t{1}\t{2}\t{3}", inName, inZone, inTotalWinnings, data));

	const auto request = WebRequest::Make(GetZonedLeaderboardURL(), inHandler);
	request->AddUUID(inUuid);
	request->AddData(Utilities::EncryptAndEncode(data));
	request->Execute(WebRequestType::POST);
}
