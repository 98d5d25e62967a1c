#include "ui/messages/CmdShowPopup.h"

#include "ui/panels/GuiManager.h"

void CmdShowPopup::Execute()
{
	PopupData data;
	data.title = popupParameters.mTitle;
	data.message = popupParameters.mMessage;
	data.okayText = popupParameters.mOkayText;
	data.cancelText = popupParameters.mCancelText;
	data.onOkayClicked = popupParameters.mOnOkay;
	data.onCancelClicked = popupParameters.mOnCancel;
	data.showOk = true;
	data.showCancel = popupParameters.mShowCancel;
	GuiManager::Instance().popupPanel->ShowPanel(data, true);
	Release();
}
