#include "match/ChapterStageMap.h"

const ChapterStageMap::Chapter ChapterStageMap::MapStadium[]{
	{"Paris", "National"}, {"Rio", "Street"}, {"New York", "CityPlayground"}, {"London", "National_II"}, {"Berlin", "International_II"}, {"Barcelona", "International"},
};

std::string ChapterStageMap::GetChapterKeyByValue(std::string_view inStage)
{
	for (const Chapter& chapter : MapStadium)
		if (chapter.mStage == inStage)
			return chapter.mCity;
	return {};
}
