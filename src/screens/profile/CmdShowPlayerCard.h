#pragma once

#include "framework/ioc/Command.h"

/// Opens the card of somebody whom the player meets.
class CmdShowPlayerCard : public Command
{
	void Execute() override;

	std::string mName;

	DESCRIBE(CmdShowPlayerCard, TAG(InjectParameter, mName))
};
