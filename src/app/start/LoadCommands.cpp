#include "app/start/LoadCommands.h"

#include "framework/sound/AudioController.h"

void CmdMiscellaneousLoader::Execute()								{ AudioController::Init(CallbackTo<&CmdMiscellaneousLoader::OnAudioInitDone>(*this)); }

void CmdAllLoadDone::Execute()
{
	mSigAllLoadDone->Dispatch();
	Release();
}
