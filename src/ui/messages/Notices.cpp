#include "ui/messages/Notices.h"

#include "framework/device/ConnectivityMonitor.h"
#include "ui/panels/GuiManager.h"

void ShowNotice(const std::string& inMessage, const std::string& inTitle)
{
	if (GuiManager::HasInstance() && GuiManager::Instance().popupPanel)
		GuiManager::Instance().popupPanel->ShowPanel({.title = inTitle, .message = inMessage, .showOk = true}, true);
}

bool CheckNetwork()
{
	const bool isThere = ConnectivityMonitor::pIsInternetAvailable();
	if (!isThere && GuiManager::HasInstance())
		GuiManager::Instance().ShowNoInternetPopUp({}, true, true);
	return isThere;
}
