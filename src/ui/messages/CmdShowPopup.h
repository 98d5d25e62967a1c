#pragma once

#include "framework/ioc/Command.h"
#include "ui/messages/GameSignals.h"

/// Shows what `SigShowGenericPopup` asks for.
class CmdShowPopup : public Command
{
	void Execute() override;

	GenericPopup popupParameters;

	DESCRIBE(CmdShowPopup, TAG(InjectParameter, popupParameters))
};
