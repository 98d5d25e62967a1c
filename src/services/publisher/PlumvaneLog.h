#pragma once

#include <string>

/// The log of the publisher's part: "[Plumvane] text". Errors always appear, the rest once it is switched on.
struct PlumvaneLog
{
	static constexpr const char* cTag = "[Plumvane]";

	static void		Info(const std::string& inText, const std::string& inTag = cTag);
	static void		Error(const std::string& inText, const std::string& inTag = cTag);
	static void		pEnabled(bool inEnabled);
};
