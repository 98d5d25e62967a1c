#include "platform/core/Text.h"

#include <utf8proc.h>

static char32_t Lower(char32_t inCharacter)			{ return static_cast<char32_t>(utf8proc_tolower(static_cast<utf8proc_int32_t>(inCharacter))); }
static char32_t Upper(char32_t inCharacter)			{ return static_cast<char32_t>(utf8proc_toupper(static_cast<utf8proc_int32_t>(inCharacter))); }

static std::string EachIn(std::string_view inText, char32_t (*inCase)(char32_t))
{
	std::string text;
	text.reserve(inText.size());
	for (size_t at = 0; at < inText.size();)
		AddCharacter(text, inCase(NextCharacter(inText, at)));
	return text;
}

LetterKind KindOfLetter(char32_t inCharacter)
{
	switch (utf8proc_category(static_cast<utf8proc_int32_t>(inCharacter)))
	{
		case UTF8PROC_CATEGORY_LU:	return LetterKind::Upper;
		case UTF8PROC_CATEGORY_LL:	return LetterKind::Lower;
		case UTF8PROC_CATEGORY_LT:	return LetterKind::Title;
		case UTF8PROC_CATEGORY_LM:	return LetterKind::Modifier;
		case UTF8PROC_CATEGORY_LO:	return LetterKind::Other;
		default:					return LetterKind::None;
	}
}

std::string ToLower(std::string_view inText)		{ return EachIn(inText, &Lower); }
std::string ToUpper(std::string_view inText)		{ return EachIn(inText, &Upper); }

std::string ToTitle(std::string_view inText)
{
	std::string text, word;
	const auto endWord = [&] {
		if (ToUpper(word) != word || CountCharacters(word) == 1)
		{
			size_t rest = 0;
			const char32_t first = NextCharacter(word, rest);
			AddCharacter(text, Upper(first));
			word = ToLower(std::string_view(word).substr(rest));
		}
		text += word;
		word.clear();
	};
	for (size_t at = 0; at < inText.size();)
	{
		const char32_t character = NextCharacter(inText, at);
		const bool inWord = KindOfLetter(character) != LetterKind::None || (character == '\'' && !word.empty());
		if (!inWord && !word.empty())
			endWord();
		AddCharacter(inWord ? word : text, character);
	}
	if (!word.empty())
		endWord();
	return text;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b)
{
	size_t atA = 0, atB = 0;
	while (atA < a.size() && atB < b.size())
		if (Lower(NextCharacter(a, atA)) != Lower(NextCharacter(b, atB)))
			return false;
	return atA == a.size() && atB == b.size();
}

char32_t NextCharacter(std::string_view inText, size_t& ioAt)
{
	utf8proc_int32_t character = 0;
	const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(inText.data());
	const utf8proc_ssize_t length = utf8proc_iterate(bytes + ioAt, static_cast<utf8proc_ssize_t>(inText.size() - ioAt), &character);
	ioAt += length > 0 ? static_cast<size_t>(length) : 1;
	return length > 0 ? static_cast<char32_t>(character) : 0xFFFD;
}

void AddCharacter(std::string& ioText, char32_t inCharacter)
{
	utf8proc_uint8_t bytes[4];
	const utf8proc_ssize_t length = utf8proc_encode_char(static_cast<utf8proc_int32_t>(inCharacter), bytes);
	ioText.append(reinterpret_cast<const char*>(bytes), static_cast<size_t>(length));
}

size_t CountCharacters(std::string_view inText)
{
	size_t count = 0;
	for (size_t at = 0; at < inText.size(); ++count)
		NextCharacter(inText, at);
	return count;
}

std::u16string ToUtf16(std::string_view inText)
{
	std::u16string text;
	text.reserve(inText.size());
	for (size_t at = 0; at < inText.size();)
	{
		const char32_t character = NextCharacter(inText, at);
		if (character >= 0x10000)
			text += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
		text += static_cast<char16_t>(character < 0x10000 ? character : 0xDC00 + ((character - 0x10000) & 0x3FF));
	}
	return text;
}

std::string ToUtf8(std::u16string_view inText)
{
	const auto isHalf = [](char32_t c, char32_t inFirst) { return c >= inFirst && c < inFirst + 0x400; };
	std::string text;
	text.reserve(inText.size());
	for (size_t i = 0; i < inText.size(); ++i)
	{
		char32_t character = inText[i];
		if (isHalf(character, 0xD800) && i + 1 < inText.size() && isHalf(inText[i + 1], 0xDC00))
			character = 0x10000 + ((character - 0xD800) << 10) + (inText[++i] - 0xDC00u);
		else if (isHalf(character, 0xD800) || isHalf(character, 0xDC00))
			character = 0xFFFD;
		AddCharacter(text, character);
	}
	return text;
}
