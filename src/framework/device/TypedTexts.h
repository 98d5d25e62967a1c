#pragma once

#include "platform/core/Text.h"

/// Reads a text as a number, flag or text; none when it is no such thing.
template <class T>
std::optional<T> ReadAs(const std::string& inText)
{
	if constexpr (std::is_same_v<T, std::string>)
		return inText;
	else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, uint8_t>)
		return ParseBool(inText);
	else if constexpr (std::is_same_v<T, int>)
	{
		const auto number = ParseWhole(inText);
		return number && *number == static_cast<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
	}
	else
		return ParseNumber(inText);
}

/// The parts between the commas; what can't be read counts as 0.
template <class T>
std::vector<T> ReadListAs(const std::string& inText)
{
	std::vector<T> list;
	for (const std::string& part : Split(inText, ","))
		list.push_back(ReadAs<T>(part).value_or(T{}));
	return list;
}
