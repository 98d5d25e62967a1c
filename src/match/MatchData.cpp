#include "match/MatchData.h"

#include "match/quests/QuestManager.h"

#include <algorithm>

REGISTER(MatchData)

int MatchData::GetMaxScore()										{ return QuestManager::Instance() ? QuestManager::Instance()->GetHighScore() : 0; }

MatchInfo MatchInfo::FromJson(const Value& inStored)
{
	MatchInfo info;
	const auto number = [&](const char* inName) { return inStored.GetMap().at(inName).GetWhole(); };
	info.highScore = static_cast<uint32_t>(number("highScore"));
	for (const Value& ball : inStored.GetMap().at("matchBalls").GetList())
		info.matchBalls.emplace_back(ball.GetBool());
	info.matchID = static_cast<int>(number("matchID"));
	info.stageID = static_cast<int>(number("stageID"));
	info.index = static_cast<int>(number("index"));
	info.bagAwarded = inStored.GetMap().at("bagAwarded").GetBool();
	return info;
}

int MatchInfo::CountBalls() const
{
	return static_cast<int>(std::count_if(matchBalls.begin(), matchBalls.end(), [](const Value& b) { return b.AsBool(); }));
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
