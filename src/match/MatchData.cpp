#include "match/MatchData.h"

#include "match/quests/QuestManager.h"

#include <algorithm>

REGISTER(MatchData)

int MatchData::GetMaxScore()										{ return QuestManager::Instance() ? QuestManager::Instance()->GetHighScore() : 0; }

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
