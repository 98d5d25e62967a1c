#include "app/flow/SaveWarning.h"

#include "platform/data/Preferences.h"
#include "ui/panels/GuiManager.h"

REGISTER(SaveWarning)

void SaveWarning::Frame()
{
	if (mIsTold || Preferences::pCanSave() || !GuiManager::HasInstance() || GuiManager::pProcessing())
		return;
	const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel;
	if (!popup || popup->isShown)
		return;
	mIsTold = true;
	PopupData message;
	message.title = "error_title";
	message.message = "not_saved";
	message.okayText = "ok";
	message.onOkayClicked = Callback<>::Free(&Preferences::Save);		// he may have made room before
	message.showOk = true;
	popup->ShowPanel(message, true);
}
