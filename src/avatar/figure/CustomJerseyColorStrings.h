#pragma once

#include "player/configuration/records/CustomJerseyColor.h"

#include <string>

/// Names and numbers of shirts in the mark-up of labels: "[bb2007]Name".
class CustomJerseyColorStrings
{
public:
	static std::string GetColorMarkup(CustomJerseyColor inColor);
	static std::string GetMarkupString(const std::string& inText, CustomJerseyColor inColor);	// a rainbow colours each character
};
