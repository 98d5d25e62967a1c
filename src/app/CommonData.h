#pragma once

#include <string>

/// The common configuration table, with a default for each value.
class CommonData
{
public:
	static float GetFloat(const std::string& inKey, float inDefault)				{ return inDefault; }
	static int GetInt(const std::string& inKey, int inDefault)						{ return inDefault; }
	static std::string GetString(const std::string& inKey, std::string inDefault)	{ return inDefault; }
};
