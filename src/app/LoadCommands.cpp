#include "app/LoadCommands.h"

#include "presentation/AudioController.h"

void CmdMiscellaneousLoader::Execute()								{ AudioController::Init(CallbackTo<&CmdMiscellaneousLoader::OnAudioInitDone>(*this)); }

void CmdAllLoadDone::Execute()
{
	mSigAllLoadDone->Dispatch();
	Release();
}
