#pragma once

#include "framework/core/BaseBehaviour.h"

/// The screen of a paused match.
class PauseMenu : public BaseBehaviour
{
public:
	static Event<>& OnRestarting();
	static Event<>& OnGivingUp();

	DESCRIBE(PauseMenu, BASE(BaseBehaviour))
};
