#include "framework/util/Utilities.h"

#include "framework/assets/ProductSettings.h"
#include "framework/log/TDDebug.h"
#include "framework/util/MobileUtilities.h"
#include "framework/util/TextExtensions.h"
#include "platform/device/Device.h"
#include "platform/render/Texture.h"
#include "platform/ui/Localization.h"

// Languages, numbers, texts, and the sizes of textures.

namespace
{
	struct SystemLanguage
	{
		const char* mName;
		const char* mCode;
	};

	// By the system's number. Some codes are old ones, and Hungarian is shown in English: the tables of texts know them so.
	constexpr SystemLanguage cLanguages[] = {
		{"Afrikaans", "af"}, {"Arabic", "ar"}, {"Basque", "eu"}, {"Belarusian", "by"}, {"Bulgarian", "bg"}, {"Catalan", "ca"}, {"Chinese", "zh"},
		{"Czech", "cs"}, {"Danish", "da"}, {"Dutch", "nl"}, {"English", "en"}, {"Estonian", "et"}, {"Faroese", "fo"}, {"Finnish", "fi"},
		{"French", "fr"}, {"German", "de"}, {"Greek", "el"}, {"Hebrew", "iw"}, {"Hungarian", "en"}, {"Icelandic", "is"}, {"Indonesian", "in"},
		{"Italian", "it"}, {"Japanese", "ja"}, {"Korean", "ko"}, {"Latvian", "lv"}, {"Lithuanian", "lt"}, {"Norwegian", "no"}, {"Polish", "pl"},
		{"Portuguese", "pt"}, {"Romanian", "ro"}, {"Russian", "ru"}, {"SerboCroatian", "sh"}, {"Slovak", "sk"}, {"Slovenian", "sl"},
		{"Spanish", "es"}, {"Swedish", "sv"}, {"Thai", "th"}, {"Turkish", "tr"}, {"Ukrainian", "uk"}, {"Vietnamese", "vi"},
		{"ChineseSimplified", "zh"}, {"ChineseTraditional", "zh"}, {"Unknown", "en"}};

	const SystemLanguage& DeviceLanguage()
	{
		const int number = Device::Get().pLanguage();
		return cLanguages[number >= 0 && number < std::ssize(cLanguages) ? number : std::ssize(cLanguages) - 1];
	}

	double Read(std::string_view inText)
	{
		if (const auto number = ParseNumber(inText))
			return *number;
		throw std::invalid_argument("\"" + std::string(inText) + "\" is no number");
	}
}

std::string Utilities::GetDeviceLanguageCode()
{
	return DeviceLanguage().mCode;
}

std::string Utilities::GetDeviceLanguageName()						{ return DeviceLanguage().mName; }

std::string Utilities::GetLanguageCodeFor(std::string_view inLanguage)
{
	constexpr std::pair<std::string_view, const char*> cDisplayNames[] = {
		{"German", "de"}, {"DEUTSCHE", "de"}, {"French", "fr"}, {"FRANÇAIS", "fr"}, {"Spanish", "es"}, {"ESPAÑOL", "es"},
		{"Italian", "it"}, {"ITALIANO", "it"}, {"Portuguese", "pt"}, {"PORTUGUÊS", "pt"}, {"Japanese", "ja"}, {"日本語", "ja"},
		{"Korean", "ko"}, {"한국어", "ko"}, {"Chinese", "zh"}, {"中文", "zh"}};
	for (const auto& [name, code] : cDisplayNames)
		if (name == inLanguage)
			return code;
	return "en";
}

std::string Utilities::GetLanguageCode()
{
	return GetLanguageCodeFor(Localization::pLanguage());
}

std::string Utilities::FormatBytes(int64_t inBytes)
{
	const int64_t size = std::abs(inBytes);
	const double bytes = static_cast<double>(inBytes);
	if (size <= 999)
		return Format("{0} bytes", inBytes);
	if (size <= 999'999)
		return Format("{0:0.0} KB", bytes / 1e3);
	if (size <= 999'999'999)
		return Format("{0:0.0} MB", bytes / 1e6);
	return Format("{0:0.0} GB", bytes / 1e9);
}

std::string Utilities::FormatNumber(int64_t inNumber)
{
	const int64_t size = std::abs(inNumber);
	return size < 1'000'000 ? Format("{0:N0}", size) : Format("{0}M", static_cast<double>(size) / 1e6);
}

std::string Utilities::GetNumInUSFormat(int inNumber)
{
	const auto shorten = [inNumber](int inUnit, const char* inLetter) {
		return Format(inNumber % inUnit == 0 ? "{0:0} {1}" : "{0:0.0} {1}", static_cast<float>(inNumber) / static_cast<float>(inUnit), inLetter);
	};
	if (inNumber < 10'000)
		return Format("{0:n0}", inNumber);
	return inNumber < 1'000'000 ? shorten(1'000, "K") : shorten(1'000'000, "M");
}

double Utilities::ParseMarketPrice(std::string_view inText)
{
	std::string digits;												// without separators
	std::string price;												// with them
	for (const char c : inText)
		if ((c >= '0' && c <= '9') || c == ',' || c == '.')
		{
			price += c;
			if (c != ',' && c != '.')
				digits += c;
		}
	if (digits.size() == price.size())
		return digits.empty() ? 0.0 : Read(digits);
	if (price.size() < 3)
		throw std::invalid_argument("\"" + std::string(inText) + "\" is no price");
	const char third = price[price.size() - 3];
	return Read(digits) / (third == ',' || third == '.' ? 100.0 : 1.0);
}

int Utilities::ExtractNumber(const std::string& inText)
{
	const auto number = FirstNumber(inText);
	if (!number)
		TDDebug::LogException("Faile to extract number from string : " + inText);
	return number.value_or(0);
}

bool Utilities::HasNonEnglishChar(std::string_view inText)
{
	for (size_t at = 0; at < inText.size();)
		if (KindOfLetter(NextCharacter(inText, at)) == LetterKind::Other)
			return true;
	return false;
}

std::string Utilities::GetFirstName(std::string_view inName)
{
	return std::string(inName.substr(0, inName.find(' ')));
}

std::string Utilities::TryReadValue(const Value::Map& inData, const std::string& inKey)
{
	const auto found = inData.find(inKey);
	return found == inData.end() ? std::string() : found->second.AsText();
}

std::vector<int> Utilities::ConvertStringToIntArray(std::string_view inText, char inSeparator)
{
	std::vector<int> numbers;
	for (const std::string& piece : Split(inText, {&inSeparator, 1}))
	{
		const auto number = ParseWhole(piece);
		if (!number || *number != static_cast<int>(*number))
			throw std::invalid_argument("\"" + piece + "\" is no whole number");
		numbers.push_back(static_cast<int>(*number));
	}
	return numbers;
}

std::vector<float> Utilities::ConvertStringToFloatArray(std::string_view inText, char inSeparator)
{
	std::vector<float> numbers;
	for (const std::string& piece : Split(inText, {&inSeparator, 1}))
		numbers.push_back(static_cast<float>(Read(piece)));
	return numbers;
}

Vec3 Utilities::GetVectorFromString(std::string_view inText)
{
	const auto pieces = Split(inText, ",");
	if (pieces.size() < 3)
		throw std::invalid_argument("number of items not matching");
	const auto part = [&](size_t i) { return static_cast<float>(ParseNumber(pieces[i]).value_or(0.0)); };
	return {part(0), part(1), part(2)};
}

int64_t Utilities::GetTextureMemoryInt(const Texture* inTexture)
{
	return inTexture ? static_cast<int64_t>(inTexture->pMemory()) : -1;
}

std::string Utilities::GetTextureMemory(const Texture* inTexture)
{
	if (!inTexture)
		return "NA";
	return FormatBytes(static_cast<int64_t>(GetBpp(inTexture->pFormat()) * static_cast<float>(inTexture->pWidth()) * static_cast<float>(inTexture->pHeight())));
}

float Utilities::GetBpp(TextureFormat inFormat)
{
	switch (inFormat)
	{
	case TextureFormat::RGB24:			return 3.0f;
	case TextureFormat::RGBA32:
	case TextureFormat::ARGB32:			return 4.0f;
	case TextureFormat::DXT1:			return 0.5f;
	case TextureFormat::PVRTC_RGB2:
	case TextureFormat::PVRTC_RGBA2:	return 0.25f;
	case TextureFormat::PVRTC_RGB4:
	case TextureFormat::PVRTC_RGBA4:	return 0.5f;
	case TextureFormat::ETC_RGB4:		return 4.0f;
	case TextureFormat::ETC2_RGBA8:		return 8.0f;
	default:							return 1.0f;
	}
}

Utilities::AudioType Utilities::GetAudioType(std::string_view inFileName)
{
	const size_t dot = inFileName.rfind('.');
	const std::string_view ending = dot == std::string_view::npos ? "" : inFileName.substr(dot);
	return Equals(ending, ".wav") ? AudioType::WAV : Equals(ending, ".mp3") ? AudioType::MPEG : Equals(ending, ".ogg") ? AudioType::OGGVORBIS : AudioType::UNKNOWN;
}
