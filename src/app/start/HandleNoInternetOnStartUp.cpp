#include "app/start/HandleNoInternetOnStartUp.h"

#include "framework/assets/ResourceManager.h"
#include "framework/device/ConnectivityMonitor.h"
#include "ui/panels/GuiManager.h"

REGISTER(HandleNoInternetOnStartUp)

void HandleNoInternetOnStartUp::Started()
{
	if (ResourceManager::pCurrentScene() == "Startup")
		StartRoutine(CheckInternet());
}

Routine HandleNoInternetOnStartUp::CheckInternet()
{
	for (;; co_await Seconds{1.0f})
	{
		if (ConnectivityMonitor::pStatus() == ConnectivityMonitor::Status::Online)
		{
			timeElapsedSinceLastInternet = 0;
			GuiManager::Instance().HideNoInternetPopup();
		}
		else if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel; ++timeElapsedSinceLastInternet >= _NoInternetTime && !(popup && popup->isShown))
			GuiManager::Instance().ShowNoInternetPopUp();
	}
}
