#include "player/profile/OtherPlayerUserIDCollector.h"

#include "framework/core/UtBehaviour.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

using Collector = OtherPlayerUserIDCollector;

namespace
{
	struct Collecting { bool mInitialized = false; };
}

void Collector::Init()
{
	State<Collecting>().mInitialized = true;
	UtBehaviour::OnAppQuit().Add(Callback<>::Free(&Collector::OnAppQuit));
	UtBehaviour::OnAppFocusEvent().Add(Callback<bool>::Free(&Collector::OnAppFocus));
}

void Collector::Add(const std::string& inId)
{
	if (!State<Collecting>().mInitialized)
		Init();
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

void Collector::OnAppQuit()											{ Preferences::Save(); }

void Collector::OnAppFocus(bool inIsFocus)
{
	if (!inIsFocus)
		Preferences::Save();
}
