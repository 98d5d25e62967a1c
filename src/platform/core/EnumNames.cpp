#include "platform/core/EnumNames.h"

#include <algorithm>

/// A value as an enumeration of that size holds it.
static int64_t Held(int64_t inValue, size_t inSize, bool inIsSigned)
{
	const int unused = 64 - static_cast<int>(inSize) * 8;
	return inIsSigned ? inValue << unused >> unused : static_cast<int64_t>(static_cast<uint64_t>(inValue) << unused >> unused);
}

// The text ends in "V... = <E::First, (E)1, E::Second>]"; a value without a name stands there with a cast. An unnamed
// namespace has brackets, too: "(anonymous namespace)::E::First".
EnumNames::EnumNames(std::string_view inCompilerText, size_t inSize, bool inIsSigned)
{
	size_t at = inCompilerText.rfind('<') + 1;
	for (const int64_t value : EnumText::cValues)
	{
		const size_t end = std::min(inCompilerText.find(", ", at), inCompilerText.rfind('>'));
		const std::string_view text = inCompilerText.substr(at, end - at);
		at = end + 2;
		if (const size_t bracket = text.rfind(')'); bracket != std::string_view::npos && text[bracket + 1] != ':')
			continue;
		const size_t colon = text.rfind(':');
		std::string name(colon == std::string_view::npos ? text : text.substr(colon + 1));
		if (!Value(name))
			mEntries.push_back({Held(value, inSize, inIsSigned), std::move(name)});
	}
	std::sort(mEntries.begin(), mEntries.end(), [](const Entry& a, const Entry& b) { return a.mValue < b.mValue; });
}

std::string EnumNames::Name(int64_t inValue) const
{
	const auto found = std::find_if(mEntries.begin(), mEntries.end(), [&](const Entry& e) { return e.mValue == inValue; });
	return found == mEntries.end() ? std::to_string(inValue) : found->mName;
}

std::optional<int64_t> EnumNames::Value(std::string_view inName) const
{
	const auto found = std::find_if(mEntries.begin(), mEntries.end(), [&](const Entry& e) { return e.mName == inName; });
	return found == mEntries.end() ? std::nullopt : std::optional(found->mValue);
}
