#include "match/MatchData.h"

#include <algorithm>

REGISTER(MatchData)

int MatchData::GetMaxScore() const
{
	const TDQuestData* quests = _QuestData.Get();
	return quests && !quests->_RoundData.empty() ? quests->_RoundData.back()._HighScore : 0;
}

const StageData* StageDatabase::GetStageDataFromID(std::string_view inId) const
{
	const auto found = std::find_if(StageDataList.begin(), StageDataList.end(), [&](const StageData& d) { return EnumName(d.stage) == inId; });
	return found == StageDataList.end() ? nullptr : &*found;
}

const StageData* StageDatabase::GetStageDataFromStage(Stage inStage) const
{
	return GetStageDataFromID(EnumName(inStage));
}

std::string StageDatabase::GetDisplayName(Stage inStage) const
{
	const StageData* data = GetStageDataFromStage(inStage);
	return data ? data->_DisplayName : std::string();
}
