#include "modes/levels/LevelMessages.h"

#include "framework/device/ConnectivityMonitor.h"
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
