#include "app/start/CmdNoInternetMessage.h"

DESCRIBED(CmdNoInternetMessage)

void CmdNoInternetMessage::Execute()
{
	mSigShowGenericPopup->Dispatch({.mMessage = "nonetwork", .mTitle = "nonetwork_title"});
	Release();
}
