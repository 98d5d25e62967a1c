#include "ui/messages/MissingFile.h"

#include "ui/panels/GuiManager.h"

void TellOfMissingFile(Callback<> inTryAgain, bool inGoesOnWithoutIt)
{
	if (!GuiManager::HasInstance() || !GuiManager::Instance().popupPanel)
		return;
	PopupData message;
	message.title = "error_title";
	message.message = "file_missing";
	message.okayText = "tryAgain";
	message.showOk = true;
	message.showCancel = inGoesOnWithoutIt;
	message.onOkayClicked = std::move(inTryAgain);
	GuiManager::Instance().popupPanel->ShowPanel(message, true);
}
