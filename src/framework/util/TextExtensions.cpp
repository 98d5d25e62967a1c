#include "framework/util/TextExtensions.h"

#include "framework/log/KDebug.h"
#include "platform/core/Random.h"

static bool IsDigit(char32_t inCharacter)
{
	return inCharacter >= '0' && inCharacter <= '9';
}

bool IsNumber(std::string_view inText)
{
	return std::all_of(inText.begin(), inText.end(), [](char c) { return IsDigit(static_cast<unsigned char>(c)); });
}

/// Not empty, and each character is a letter, a digit, "_" or one of the given signs.
static bool IsWord(std::string_view inText, std::string_view inSigns)
{
	for (size_t at = 0; at < inText.size();)
	{
		const char32_t c = NextCharacter(inText, at);
		const bool isSign = c < 128 && inSigns.find(static_cast<char>(c)) != std::string_view::npos;
		if (!isSign && c != '_' && !IsDigit(c) && KindOfLetter(c) == LetterKind::None)
			return false;
	}
	return !inText.empty();
}

bool IsEmail(std::string_view inText)
{
	const auto sides = Split(inText, "@");
	if (sides.size() != 2)
		return false;
	for (const std::string& part : Split(sides[0], "."))
		if (!IsWord(part, "!#$%&'*+-/=?^`{|}~"))
			return false;

	const auto labels = Split(sides[1], ".");
	if (labels.size() == 4 && std::all_of(labels.begin(), labels.end(), [](const std::string& l) { return IsNumber(l) && l.size() >= 1 && l.size() <= 3; }))
		return true;
	const std::string& last = labels.back();
	return labels.size() >= 2 && last.size() >= 2 && last.size() <= 4 &&
		   std::all_of(last.begin(), last.end(), [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }) &&
		   std::all_of(labels.begin(), labels.end() - 1, [](const std::string& l) { return IsWord(l, "-"); });
}

bool HasSpecialCharacter(std::string_view inText)
{
	return !std::all_of(inText.begin(), inText.end(), [](char c) { return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9'); });
}

int indexOf(const std::vector<std::string>& inTexts, std::string_view inItem)
{
	const auto found = std::find(inTexts.begin(), inTexts.end(), inItem);
	return found == inTexts.end() ? -1 : static_cast<int>(found - inTexts.begin());
}

std::string Shuffle(std::string_view inText)
{
	std::vector<std::string_view> characters;
	for (size_t at = 0; at < inText.size();)
	{
		const size_t start = at;
		NextCharacter(inText, at);
		characters.push_back(inText.substr(start, at - start));
	}
	std::string shuffled;
	for (size_t left = characters.size(); left > 0; --left)
	{
		std::swap(characters[left - 1], characters[static_cast<size_t>(Random::Whole(0, static_cast<int>(left)))]);
		shuffled += characters[left - 1];
	}
	return shuffled;
}

std::optional<int> FirstNumber(std::string_view inText)
{
	const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
	const auto start = std::find_if(inText.begin(), inText.end(), isDigit);
	const auto number = ParseWhole({start, std::find_if_not(start, inText.end(), isDigit)});
	return number && *number <= INT32_MAX ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

int Korvath::ExtractNumber(const std::string& inText)
{
	const auto number = FirstNumber(inText);
	if (!number)
		KDebug::LogException("Failed to extract number from string : " + inText);
	return number.value_or(0);
}

std::string Korvath::ToString(int inNumber, int inDigits)
{
	const std::string text = std::to_string(inNumber);
	return std::string(static_cast<size_t>(std::max(0, inDigits - static_cast<int>(text.size()))), '0') + text;
}

std::string Korvath::FileNameFromURL(std::string_view inAddress)
{
	return std::string(inAddress.substr(inAddress.rfind('/') + 1));
}
