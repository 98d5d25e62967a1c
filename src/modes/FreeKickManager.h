#pragma once

#include <string>

/// The free-kick bonus game.
class FreeKickManager
{
public:
	static bool IsFreekickTutorialComplete(const std::string&)		{ return true; }
};
