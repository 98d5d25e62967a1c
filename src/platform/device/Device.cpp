#include "platform/device/Device.h"

#include "platform/core/Log.h"
#include "platform/data/Hashes.h"
#include "platform/data/Preferences.h"

#include <algorithm>

namespace
{
	struct LanguageCode
	{
		std::string_view mCode;
		int mNumber;
	};

	constexpr int cUnknownLanguage = 42;
	constexpr LanguageCode cLanguages[] = {
		{"af", 0}, {"ar", 1}, {"eu", 2}, {"be", 3}, {"bg", 4}, {"ca", 5}, {"zh", 6}, {"cs", 7}, {"da", 8}, {"nl", 9},
		{"en", 10}, {"et", 11}, {"fo", 12}, {"fi", 13}, {"fr", 14}, {"de", 15}, {"el", 16}, {"he", 17}, {"iw", 17}, {"hu", 18},
		{"is", 19}, {"id", 20}, {"in", 20}, {"it", 21}, {"ja", 22}, {"ko", 23}, {"lv", 24}, {"lt", 25}, {"no", 26}, {"nb", 26},
		{"nn", 26}, {"pl", 27}, {"pt", 28}, {"ro", 29}, {"ru", 30}, {"sr", 31}, {"hr", 31}, {"bs", 31}, {"sh", 31}, {"sk", 32},
		{"sl", 33}, {"es", 34}, {"sv", 35}, {"th", 36}, {"tr", 37}, {"uk", 38}, {"vi", 39}
	};

	std::string Lower(std::string_view inText)
	{
		std::string text(inText);
		std::transform(text.begin(), text.end(), text.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
		return text;
	}
}

int LanguageNumber(std::string_view inLocale)
{
	const std::string locale = Lower(inLocale);
	const std::string_view language = std::string_view(locale).substr(0, locale.find_first_of("-_.@"));
	if (language == "zh")
	{
		const auto has = [&](std::string_view inPart) { return locale.find(inPart) != std::string::npos; };
		if (has("hant") || has("tw") || has("hk") || has("mo"))
			return 41;
		if (has("hans") || has("cn") || has("sg"))
			return 40;
	}
	for (const LanguageCode& known : cLanguages)
		if (known.mCode == language)
			return known.mNumber;
	return cUnknownLanguage;
}

int Device::pLanguage()
{
	return LanguageNumber(pFacts().mLocale);
}

std::string Device::pId()
{
	constexpr std::string_view cKey = "DeviceId";
	std::string id = Preferences::Text(cKey);
	if (id.empty())
	{
		id = Hashes::RandomId();
		Preferences::SetText(cKey, id);
	}
	return id;
}

bool Device::OpenAddress(const std::string& inAddress)
{
	constexpr std::string_view cAllowed[] = {"http://", "https://", "mailto:", "market:"};
	const std::string lower = Lower(inAddress);
	const bool isKnown = std::any_of(std::begin(cAllowed), std::end(cAllowed), [&](std::string_view a) { return lower.starts_with(a); });
	const bool isClean = std::none_of(lower.begin(), lower.end(), [](unsigned char c) { return c <= ' ' || c == 127; });
	if (!isKnown || !isClean)
	{
		Log::Error("Refused to open an address that is no web page, mail or store entry");
		return false;
	}
	return Open(inAddress);
}
