#pragma once

#include "framework/ioc/Command.h"
#include "platform/core/Routine.h"

/// What follows it waits until no free kick is under way, from the finger to the verdict.
class CmdAwaitKick : public Command
{
	void Execute() override;
	Routine Wait();

	DESCRIBE(CmdAwaitKick)
};
