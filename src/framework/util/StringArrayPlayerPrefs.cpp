#include "framework/util/StringArrayPlayerPrefs.h"

#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/data/Hashes.h"
#include "platform/data/Preferences.h"

// Stored as "<Base64 of: 0, then each text's length in UTF-16 units>|<all texts>".

bool StringArrayPlayerPrefs::SetStringArray(const std::string& inKey, const std::vector<std::string>& inTexts)
{
	Bytes header{0};
	for (const std::string& text : inTexts)
	{
		const size_t length = ToUtf16(text).size();
		if (length > 255)
		{
			Log::Error("Strings cannot be longer than 255 characters when setting " + inKey);
			return false;
		}
		header.push_back(static_cast<uint8_t>(length));
	}
	Preferences::SetText(inKey, Hashes::Base64(header) + "|" + Join(inTexts, ""));
	return true;
}

std::vector<std::string> StringArrayPlayerPrefs::GetStringArray(const std::string& inKey)
{
	if (!Preferences::Has(inKey))
		return {};

	const std::string stored = Preferences::Text(inKey);
	const size_t bar = stored.find('|');
	const auto header = bar == std::string::npos || bar < 4 ? std::nullopt : Hashes::FromBase64(stored.substr(0, bar));
	if (header && !header->empty() && header->front() != 0)
	{
		Log::Error(inKey + " is not a string array");
		return {};
	}

	const std::u16string all = header ? ToUtf16(stored.substr(bar + 1)) : std::u16string();
	std::vector<std::string> texts;
	size_t at = 0;
	for (size_t i = 1; header && i < header->size() && at + (*header)[i] <= all.size(); at += (*header)[i++])
		texts.push_back(ToUtf8(all.substr(at, (*header)[i])));
	if (!header || texts.size() + 1 != header->size())
	{
		Log::Error("Corrupt preference file for " + inKey);
		return {};
	}
	return texts;
}
