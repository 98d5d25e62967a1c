#pragma once

#include <string>

/// The game configuration, with a default for each value.
class GameDataConfig
{
public:
	static float GetFloat(const std::string& inKey, float inDefault)				{ return inDefault; }
	static std::string GetString(const std::string& inKey, std::string inDefault)	{ return inDefault; }
};
