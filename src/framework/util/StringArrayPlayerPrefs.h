#pragma once

#include <string>
#include <vector>

/// Lists of short texts in one preference each.
namespace StringArrayPlayerPrefs
{
	/// False, and nothing is stored, when a text has more than 255 UTF-16 units.
	bool SetStringArray(const std::string& inKey, const std::vector<std::string>& inTexts);

	/// Empty when there is none; a damaged one is an error line.
	std::vector<std::string> GetStringArray(const std::string& inKey);
}
