#pragma once

#include <string>
#include <string_view>

/// The cities, one for each chapter, and the names of their stadiums.
class ChapterStageMap
{
public:
	struct Chapter
	{
		const char* mCity;
		const char* mStage;
	};
	static const Chapter MapStadium[6];

	static std::string GetChapterKeyByValue(std::string_view inStage);		// the city, or an empty text
	static std::string CityName(int inChapter);						// counted from 1, in the player's language
};
