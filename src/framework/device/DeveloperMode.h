#pragma once

#include "platform/core/Service.h"

/// Whether a developer has the device in his hands: the settings know a touch for it. Players never see what it opens.
struct DeveloperMode
{
	static bool& IsOn()												{ return State<DeveloperMode>().mIsOn; }

	bool mIsOn = false;
};
