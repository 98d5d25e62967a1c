#pragma once

#include "platform/core/Describe.h"

#include <string>

/// A text of the game in all its languages.
struct GSLocalization
{
	/// In the player's language, else in English. A key without a text is its own.
	static std::string Get(const std::string& inKey);

	std::string _id;												// the key
	OrderedMap<std::string, std::string> values;					// by language code

	DESCRIBE(GSLocalization, _id, values)
};
