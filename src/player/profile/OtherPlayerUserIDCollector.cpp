#include "player/profile/OtherPlayerUserIDCollector.h"

#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

using Collector = OtherPlayerUserIDCollector;

void Collector::Add(const std::string& inId)
{
	ResetIfRequired();
	if (!Preferences::Has(mOtherPlayerIdsKey))
		return Preferences::SetText(mOtherPlayerIdsKey, inId);
	const std::vector<std::string> known = GetAllSavedUserIds();
	if (std::find(known.begin(), known.end(), inId) == known.end())
		Preferences::SetText(mOtherPlayerIdsKey, Preferences::Text(mOtherPlayerIdsKey) + "," + inId);
}

void Collector::ResetIfRequired()
{
	const std::string& league = UserData::mPlayer().leagueLeaderboard;
	if (Preferences::Has(mLeagueLeaderBoardShortCodeKey))
	{
		if (Preferences::Text(mLeagueLeaderBoardShortCodeKey) == league)
			return;
		Preferences::Delete(mOtherPlayerIdsKey);
	}
	Preferences::SetText(mLeagueLeaderBoardShortCodeKey, league);
}

std::vector<std::string> Collector::GetAllSavedUserIds()
{
	const std::string ids = Preferences::Text(mOtherPlayerIdsKey);
	return ids.empty() ? std::vector<std::string>() : Split(ids, ",");
}
