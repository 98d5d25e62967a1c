#pragma once

#include "platform/data/Preferences.h"

#include <string>

class Utilities
{
public:
	static bool GetPrefBool(const std::string& inKey, bool inDefault = false)	{ return inDefault; }
};
