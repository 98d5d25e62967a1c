/*
 * Cuts a recipe into lines of words and hands the words out from left to right. Each line keeps
 * its own position, which moves on only when a word fits, so Fail can quote the word that didn't.
 */
#include "RecipeFile.h"

#include <charconv>
#include <fstream>
#include <sstream>

static bool ReadNumber(const std::string& inWord, float& outNumber)
{
	// The whole word has to be a number, so "12cm" is none.
	const char* end = inWord.data() + inWord.size();
	const auto [read, error] = std::from_chars(inWord.data(), end, outNumber);
	return error == std::errc{} && read == end;
}

std::string RecipeLine::Word(const char* inExpected)
{
	if (AtEnd())
		Fail(inExpected);
	return mWords[mNext++];
}

float RecipeLine::Number(const char* inExpected)
{
	float number = 0.0f;
	if (AtEnd() || !ReadNumber(mWords[mNext], number))
		Fail(inExpected);
	++mNext;
	return number;
}

bool RecipeLine::Take(std::string_view inWord)
{
	if (AtEnd() || mWords[mNext] != inWord)
		return false;
	++mNext;
	return true;
}

bool RecipeLine::NextIsNumber() const
{
	float number;
	return !AtEnd() && ReadNumber(mWords[mNext], number);
}

void RecipeLine::End() const
{
	if (!AtEnd())
		Fail("the end of the line");
}

void RecipeLine::Fail(const std::string& inExpected) const
{
	// Quotes the next word still waiting. A caller that rejects a word already taken therefore
	// names it in inExpected.
	throw SourceError(mPlace + ": expected " + inExpected + ", found " + (AtEnd() ? "the end of the line" : '"' + mWords[mNext] + '"'));
}

std::vector<RecipeLine> ReadRecipe(const std::filesystem::path& inFile)
{
	std::ifstream file(inFile);
	if (!file)
		throw SourceError(inFile.string() + ": can't be read");

	std::vector<RecipeLine> lines;
	std::string text;
	for (int number = 1; std::getline(file, text); ++number)
	{
		// Without a #, find gives npos and substr keeps the whole line.
		std::istringstream stream(text.substr(0, text.find('#')));
		std::vector<std::string> words;
		for (std::string word; stream >> word; )
			words.push_back(word);
		// Skipped lines still count, so numbers in errors match the file.
		if (!words.empty())
			lines.emplace_back(inFile.string() + ':' + std::to_string(number), std::move(words));
	}
	return lines;
}
