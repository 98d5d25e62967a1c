#pragma once

#include "framework/ioc/BindingManager.h"

/// All signals and shared data of the game, and which commands follow which signal.
class StrikoraBindings : public BindingManager
{
protected:
	void SetBindings() override;
	void SetFlow() override;

	DESCRIBE(StrikoraBindings, BASE(BindingManager))
};
