#include "app/start/CmdNoInternetMessage.h"

void CmdNoInternetMessage::Execute()
{
	mSigShowGenericPopup->Dispatch({.mMessage = "nonetwork", .mTitle = "nonetwork_title"});
	Release();
}
