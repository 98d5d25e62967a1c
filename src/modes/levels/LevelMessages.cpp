#include "modes/levels/LevelMessages.h"

#include "framework/device/ConnectivityMonitor.h"
#include "platform/core/Random.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "player/configuration/CommonData.h"
#include "ui/messages/Notices.h"

void LevelMessages::ShowNoAds()
{
	ShowNotice("no_ads_available", "no_ads");
}

bool LevelMessages::CheckNetwork()
{
	const bool isThere = ConnectivityMonitor::pIsInternetAvailable();
	if (!isThere)
		ShowNotice("nonetwork", "nonetwork_title");
	return isThere;
}

void LevelMessages::ShowFact(Label& inLabel, const std::string& inFact, const char* inCount)
{
	LocalizedLabel& text = inLabel.GetOrAdd<LocalizedLabel>();
	std::vector<std::string> others;
	for (int i = 1; i <= CommonData::GetInt(inCount, 0); ++i)
		if (const std::string key = inFact + std::to_string(i); key != text.pKey())
			others.push_back(key);
	if (!others.empty())
		text.pKey(Random::AnyOf(others));
}
