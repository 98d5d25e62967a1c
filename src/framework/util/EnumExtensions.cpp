#include "framework/util/EnumExtensions.h"

std::string SpacedName(const std::string& inName)
{
	const auto isUpper = [&](size_t i) { return i < inName.size() && inName[i] >= 'A' && inName[i] <= 'Z'; };
	const auto isLower = [&](size_t i) { return i < inName.size() && inName[i] >= 'a' && inName[i] <= 'z'; };
	std::string spaced;
	for (size_t i = 0; i < inName.size(); ++i)
	{
		if (i > 0 && isUpper(i) && (isLower(i - 1) || isLower(i + 1)))
			spaced += ' ';
		spaced += inName[i];
	}
	return spaced;
}
