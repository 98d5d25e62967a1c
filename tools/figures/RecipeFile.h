#pragma once

#include "common/Source.h"
#include "platform/core/Maths.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

/// One line of a recipe: words between blanks, taken from left to right. What doesn't fit throws with file and line.
class RecipeLine
{
public:
	RecipeLine(std::string inPlace, std::vector<std::string> inWords) : mPlace(std::move(inPlace)), mWords(std::move(inWords)) { }

	std::string		Word(const char* inExpected);
	float			Number(const char* inExpected);
	Vec3			Vector(const char* inExpected)							{ const float x = Number(inExpected), y = Number(inExpected); return {x, y, Number(inExpected)}; }
	bool			Take(std::string_view inWord);							// true, and past it, when this word comes next
	bool			NextIsNumber() const;
	bool			AtEnd() const											{ return mNext == mWords.size(); }
	void			End() const;											// nothing may follow

	[[noreturn]] void Fail(const std::string& inExpected) const;

private:
	std::string					mPlace;										// file and line, for errors
	std::vector<std::string>	mWords;
	size_t						mNext = 0;
};

/// Reads a recipe: one thing a line, # starts a comment, empty lines count for nothing.
std::vector<RecipeLine> ReadRecipe(const std::filesystem::path& inFile);
