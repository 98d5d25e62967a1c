#include "modes/levels/LevelMessages.h"

#include "framework/device/ConnectivityMonitor.h"
#include "ui/panels/GuiManager.h"

static void Show(const char* inMessage, const char* inTitle)
{
	PopupData message;
	message.message = inMessage;
	message.title = inTitle;
	message.okayText = "ok";
	message.showOk = true;
	if (GuiManager::HasInstance() && GuiManager::Instance().popupPanel)
		GuiManager::Instance().popupPanel->ShowPanel(message, true);
}

void LevelMessages::ShowNoAds()
{
	Show("no_ads_available", "no_ads");
}

bool LevelMessages::CheckNetwork()
{
	const bool isThere = ConnectivityMonitor::pIsInternetAvailable();
	if (!isThere)
		Show("nonetwork", "nonetwork_title");
	return isThere;
}
