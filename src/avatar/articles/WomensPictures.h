#pragma once

#include <algorithm>
#include <array>
#include <string>

/// Pictures of what is worn on the head, and of kits, show who wears it. So there is each of them once more, on a woman; others stay as
/// they are.
inline std::string OnWoman(const std::string& inPicture)
{
	constexpr std::array cFolders{"hairicons/", "beardicons/", "eyewearicons/", "faceicons/", "skinicons/", "costumeicons/"};
	const bool hasHead = std::ranges::any_of(cFolders, [&](const char* inFolder) { return inPicture.starts_with(inFolder); });
	return hasHead ? "womensicons" + inPicture.substr(inPicture.find('/')) : inPicture;
}
