#pragma once

#include "framework/ioc/Command.h"
#include "ui/messages/GameSignals.h"

/// Tells the player that what he wanted needs the network.
class CmdNoInternetMessage : public Command
{
	void Execute() override;

	Ref<SigShowGenericPopup> mSigShowGenericPopup;

	DESCRIBE(CmdNoInternetMessage, TAG(InjectSignal, mSigShowGenericPopup))
};
