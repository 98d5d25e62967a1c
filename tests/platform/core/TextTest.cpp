#include "platform/core/Text.h"

#include "platform/core/Dates.h"

#include <gtest/gtest.h>

#include <limits>

TEST(TextTest, FormatFillsPatterns)
{
	enum class Power { Fireball };
	const struct { std::string mGot, mExpected; } cases[] = {
		{Format("{0:00}:{1}", 5, "x"), "05:x"},
		{Format("{0:n0}", 12345), "12,345"},
		{Format("{0", 1), "{0"},
		{Format("{0} of {3}, {x}, }", 1), "1 of {3}, {x}, }"},
		{Format("{{{0}}}{1}", 7, '!'), "{7}!"},
		{Format("{0,-6}|{1,8:F}|", "ab", 2.5f), "ab    |    2.50|"},
		{Format("{0:D2}:{1:D1}", -3, 12), "-03:12"},
		{Format("{0:0.0} K", 12.5f), "12.5 K"},
		{Format("{0} {1} {2} {3}", true, 5.0f, 0.1f, Power::Fireball), "True 5 0.1 Fireball"},
		{Format("{0} {1}", Vec3{1, 2.5f, -0.001f}, nullptr), "(1.00, 2.50, 0.00) "},
		{Format("{0:d}", Dates::Make(2020, 3, 5)), "3/5/2020"},
	};
	for (const auto& [got, expected] : cases)
		EXPECT_EQ(got, expected);
}

TEST(TextTest, NumbersByPattern)
{
	const struct { Printable mNumber; const char* mPattern; const char* mExpected; } cases[] = {
		{10.0f * 1.5f, "0.##mph", "15mph"},		{3.75f, "0.##mph", "3.75mph"},		{0.004f, "0.##", "0"},
		{4.99, "00.00", "04.99"},				{1234567, "#,##0", "1,234,567"},	{0, "#", ""},
		{1234, "00:00", "12:34"},				{-0.5, "0.0", "-0.5"},				{0.999, "0.0", "1.0"},
		{2.5, "0", "3"},						{1.005f, "F2", "1.01"},				{-2500.0, "N", "-2,500.00"},
		{1e20, "", "1E+20"},					{1.5e-7, "", "1.5E-07"},			{123456789.0, "", "123456789"},
		{std::numeric_limits<int64_t>::min(), "", "-9223372036854775808"},			{2.5, "D2", "D2"},
		{std::numeric_limits<double>::quiet_NaN(), "0.0", "NaN"},
	};
	for (const auto& [number, pattern, expected] : cases)
		EXPECT_EQ(ToText(number, pattern), expected) << pattern;
}

TEST(TextTest, ReadsNumbersAndNothingElse)
{
	EXPECT_EQ(ParseWhole(" +12 "), 12);
	EXPECT_EQ(ParseWhole("-9223372036854775808"), std::numeric_limits<int64_t>::min());
	for (const char* text : {"", "12a", "1.5", "9223372036854775808", "+-1", "- 1"})
		EXPECT_FALSE(ParseWhole(text)) << text;

	EXPECT_EQ(ParseNumber("-1,234.5"), -1234.5);
	EXPECT_EQ(ParseNumber(".5"), 0.5);
	EXPECT_EQ(ParseNumber("1e3"), 1000.0);
	for (const char* text : {"", "nan", "infinity", "1.2.3", "5 balls", ",5", "0x10"})
		EXPECT_FALSE(ParseNumber(text)) << text;

	EXPECT_EQ(ParseBool("TRUE"), true);
	EXPECT_EQ(ParseBool("False"), false);
	EXPECT_FALSE(ParseBool("1"));
}

TEST(TextTest, SplittingKeepsEmptyParts)
{
	EXPECT_EQ(Split(",a,,b,", ","), (std::vector<std::string>{"", "a", "", "b", ""}));
	EXPECT_EQ(Split("", ","), std::vector<std::string>{""});
	EXPECT_EQ(Replace("a--b--", "--", "+"), "a+b+");
}

TEST(TextTest, LettersOfAllLanguages)
{
	EXPECT_EQ(ToUpper("straße żółć привет ÿ"), "STRAẞE ŻÓŁĆ ПРИВЕТ Ÿ");
	EXPECT_EQ(ToLower("ΣΊΣΥΦΟΣ ĄĐ Ҕ"), "σίσυφοσ ąđ ҕ");
	EXPECT_EQ(ToTitle("left foot's KO élan"), "Left Foot's KO Élan");
	EXPECT_TRUE(EqualsIgnoringCase("GÖZTEPE", "göztepe"));
	EXPECT_FALSE(EqualsIgnoringCase("goal", "goals"));

	const struct { char32_t mCharacter; LetterKind mKind; } kinds[] = {
		{U'A', LetterKind::Upper}, {U'é', LetterKind::Lower}, {U'ǅ', LetterKind::Title}, {U'ー', LetterKind::Modifier}, {U'球', LetterKind::Other},
		{U'𠮟', LetterKind::Other}, {U'ש', LetterKind::Other}, {U'ก', LetterKind::Other}, {U'7', LetterKind::None}, {U'😀', LetterKind::None},
	};
	for (const auto& [character, kind] : kinds)
		EXPECT_EQ(KindOfLetter(character), kind) << static_cast<uint32_t>(character);
}

TEST(TextTest, Utf16ThereAndBack)
{
	const std::string text = "Ölçü 球 😀";
	EXPECT_EQ(ToUtf16(text), u"Ölçü 球 😀");
	EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
	EXPECT_EQ(CountCharacters(text), 8u);
	EXPECT_EQ(ToUtf8(ToUtf16(text).substr(0, 8)), "Ölçü 球 \uFFFD");		// cut through the middle of a pair
	EXPECT_EQ(ToUtf16("a\xC3(\xF0\x9F\x98"), u"a\uFFFD(\uFFFD\uFFFD\uFFFD");
	EXPECT_EQ(ToUtf16("\xC0\x80 \xED\xA0\x80"), u"\uFFFD\uFFFD \uFFFD\uFFFD\uFFFD");		// overlong, half a pair
}

TEST(TextTest, HalvesAreRoundedToEvenNumbers)
{
	EXPECT_EQ(RoundHalfEven(2.5), 2.0);
	EXPECT_EQ(RoundHalfEven(-2.5), -2.0);
	EXPECT_EQ(RoundHalfEven(3.5), 4.0);
}
