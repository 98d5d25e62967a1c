#pragma once

#include "app/flow/GameSignals.h"
#include "framework/ioc/Command.h"

/// Shows what `SigShowGenericPopup` asks for.
class CmdShowPopup : public Command
{
	void Execute() override;

	GenericPopup popupParameters;

	DESCRIBE(CmdShowPopup, TAG(InjectParameter, popupParameters))
};
