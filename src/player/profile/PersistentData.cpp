#include "player/profile/PersistentData.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "player/backend/GSUserData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

static constexpr const char* cCompletedTutSet = "CompletedTutSet";		// in the player's public data
static constexpr const char* cBetween = "|";

bool PersistentData::IsTutorialComplete(const std::string& inName)
{
	if (!mAllCompletedTuts)
		mAllCompletedTuts = Split(Preferences::Text(GetTutorialPlayerPrefsKeyForLocalPlayer()), cBetween);
	return std::find(mAllCompletedTuts->begin(), mAllCompletedTuts->end(), inName) != mAllCompletedTuts->end();
}

int PersistentData::GetAttempts(int inLevelId) const
{
	return inLevelId >= 0 && inLevelId < std::ssize(_LevelAttempts) ? _LevelAttempts[static_cast<size_t>(inLevelId)] : 0;
}

int PersistentData::CountUp(std::vector<int>& ioCounts, int inLevelId)
{
	return inLevelId >= 0 && inLevelId < std::ssize(ioCounts) ? ++ioCounts[static_cast<size_t>(inLevelId)] : 0;
}

std::string PersistentData::GetTutorialPlayerPrefsKeyForLocalPlayer()
{
	return "CompletedTuts" + UserData::mPlayer().buddyCode;
}

void PersistentData::SyncLatestTutorialIfRequired()
{
	const std::string key = GetTutorialPlayerPrefsKeyForLocalPlayer();
	const std::string local = Preferences::Text(key);
	const auto& publicData = UserData::mPlayer().publicData;
	const auto set = publicData.find(cCompletedTutSet);
	const std::string server = set != publicData.end() && set->second.pKind() == ValueKind::Text ? set->second.GetText() : std::string();

	const size_t atServer = Split(server, cBetween).size(), here = Split(local, cBetween).size();
	const std::string& longer = atServer < here ? local : server;
	if (atServer == here || longer.empty())
		return;
	if (longer != local)
	{
		TDDebug::LogError("**********local data not up to date syncing now**********");
		Preferences::SetText(key, longer);
		reloadAllCompletedTuts();
	}
	else
	{
		TDDebug::LogError("**********server data not up to date syncing now**********");
		GSUserData::SavePlayerData({{cCompletedTutSet, longer}});
	}
}
