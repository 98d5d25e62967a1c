#pragma once

#include <string>

/// The app-wide state machine.
class TarrowFSM
{
public:
	static std::string pCurrentStateName()							{ return "NewCareerMode"; }
};
