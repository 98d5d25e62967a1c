#include "ui/messages/Notices.h"

#include "framework/device/ConnectivityMonitor.h"
#include "ui/panels/GuiManager.h"

void ShowNotice(const std::string& inMessage, const std::string& inTitle)
{
	if (GuiManager::HasInstance() && GuiManager::Instance().popupPanel)
		GuiManager::Instance().popupPanel->ShowPanel({.title = inTitle, .message = inMessage, .showOk = true}, true);
}

void TellOfMissingFile(Callback<> inTryAgain, bool inGoesOnWithoutIt)
{
	if (GuiManager::HasInstance() && GuiManager::Instance().popupPanel)
		GuiManager::Instance().popupPanel->ShowPanel({.title = "error_title", .message = "file_missing", .okayText = "tryAgain", .onOkayClicked = std::move(inTryAgain),
			.showOk = true, .showCancel = inGoesOnWithoutIt}, true);
}

bool CheckNetwork()
{
	const bool isThere = ConnectivityMonitor::pIsInternetAvailable();
	if (!isThere && GuiManager::HasInstance())
		GuiManager::Instance().ShowNoInternetPopUp({}, true, true);
	return isThere;
}
