#pragma once

#include "platform/core/Event.h"

#include <string>

/// The free-kick bonus game.
class FreeKickManager
{
public:
	static FreeKickManager* pInstance()								{ return nullptr; }		// or none
	static bool IsFreekickTutorialComplete(const std::string&)		{ return true; }
	void InitializeFreeKick(bool inPlayForFree)						{ }

	Event<bool> OnActivateFreeKick;									// whether the next kick has to wait
	Event<double> onFreeKickTimerUpdate;							// seconds until then
};
