#include "match/ChapterStageMap.h"

#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "player/configuration/records/MatchTypes.h"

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

std::string ChapterStageMap::CityName(int inChapter)
{
	return Localization::Text(ToLower(GetChapterKeyByValue(EnumName(static_cast<Stage>(inChapter - 1)))));
}
