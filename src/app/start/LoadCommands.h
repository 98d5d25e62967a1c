#pragma once

#include "framework/ioc/Command.h"
#include "ui/messages/GameSignals.h"

/// Starts the sound.
class CmdMiscellaneousLoader : public Command
{
	void Execute() override;
	void OnAudioInitDone()											{ Release(); }

	DESCRIBE(CmdMiscellaneousLoader)
};

class CmdAllLoadDone : public Command
{
	void Execute() override;

	Ref<SigAllLoadDone> mSigAllLoadDone;

	DESCRIBE(CmdAllLoadDone, TAG(InjectSignal, mSigAllLoadDone))
};
