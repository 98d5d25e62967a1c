#include "avatar/figure/CustomJerseyColorStrings.h"

#include "platform/core/Text.h"

std::string CustomJerseyColorStrings::GetColorMarkup(CustomJerseyColor inColor)
{
	static constexpr const char* colorStrings[] = {"141414", "e3e3e3", "eed507", "bb2007", "018d18", "0934ad", "b307c7", "FFFFFF"};
	return std::string("[") + colorStrings[static_cast<int>(inColor)] + "]";
}

std::string CustomJerseyColorStrings::GetMarkupString(const std::string& inText, CustomJerseyColor inColor)
{
	using enum CustomJerseyColor;
	if (inColor != RAINBOW)
		return GetColorMarkup(inColor) + inText;

	static constexpr CustomJerseyColor cCycle[] = {RED, YELLOW, GREEN, BLUE, PURPLE};
	std::string text;
	size_t color = 0;
	for (size_t at = 0; at < inText.size();)
	{
		text += GetColorMarkup(cCycle[color++ % std::size(cCycle)]);
		AddCharacter(text, NextCharacter(inText, at));
	}
	return text;
}
