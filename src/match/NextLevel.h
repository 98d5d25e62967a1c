#pragma once

#include "platform/core/Event.h"
#include "platform/core/Service.h"

/// The next level stands ready behind the menus. Here all rooms say what is to become of it; `NoPlayFlowManager` does it.
struct NextLevel
{
	static NextLevel& Get()											{ return State<NextLevel>(); }

	Event<bool> mShowMenus;											// those that stand over it come or go
	Event<bool> mShowTopBar;										// coins and lives, also over a result
	Event<> mReturn;												// from anywhere else: it is set up under the menus
	Event<> mGoOn;													// a level is over: to the next one
	Event<> mPlayAgain;												// or to the same again
};
