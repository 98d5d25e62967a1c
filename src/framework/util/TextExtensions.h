#pragma once

#include "platform/core/Text.h"

inline bool	IsNullOrEmpty(std::string_view inText)					{ return inText.empty(); }
bool		IsNumber(std::string_view inText);						// nothing but digits; an empty text is one
bool		IsEmail(std::string_view inText);
bool		HasSpecialCharacter(std::string_view inText);			// anything but a to z and 0 to 9
int			indexOf(const std::vector<std::string>& inTexts, std::string_view inItem);		// -1: none
std::string	Shuffle(std::string_view inText);						// its characters in another order
std::optional<int> FirstNumber(std::string_view inText);			// none without digits, or with too many

namespace Korvath
{
	int			ExtractNumber(const std::string& inText);			// the first one; 0 with a log line when there is none
	std::string	ToString(int inNumber, int inDigits);				// zeros in front, also of a minus sign
	inline std::string ToUSNumber(int inNumber)						{ return ToText(inNumber, "N0"); }		// "3,860": money and scores
	std::string	FileNameFromURL(std::string_view inAddress);		// what follows the last "/"
}
