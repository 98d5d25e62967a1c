#include "match/MatchScoreRecord.h"

#include "framework/log/TDDebug.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Text.h"
#include "platform/data/Json.h"
#include "player/profile/Data.h"

#include <algorithm>

static constexpr float cBonusMultiplier = 1.5f;

MatchScoreRecord::MatchScoreRecord(std::string_view inJson)
{
	const Value stored = Json::Parse(inJson);
	const Value::Map& members = stored.GetMap();
	for (auto* list : {&scenarioScores, &mulligans})
		for (const Value& record : members.at(list == &scenarioScores ? "scenarioScores" : "mulligans").GetList())
			list->emplace_back(record);
	stage = static_cast<Stage>(members.at("StageInt").GetWhole());
	matchType = EnumValue<MatchType>(members.at("matchType").GetText()).value();
	matchID = static_cast<int>(members.at("matchID").GetWhole());
}

int MatchScoreRecord::Goals() const
{
	return static_cast<int>(std::count_if(scenarioScores.begin(), scenarioScores.end(), [](const ScenarioScoreRecord& r) { return r.Goal(); }));
}

int MatchScoreRecord::Score() const
{
	switch (StageManager::CurrentMatchType())
	{
		case MatchType::Vrask:
		{
			const AssetOf<MatchData> match = StageManager::GetMatch(stage, matchID);
			if (!match || match->scenarios.empty())
				return 0;
			float sum = 0.0f;
			for (const ScenarioScoreRecord& record : scenarioScores)
				sum += static_cast<float>(record.score);
			const float bonus = static_cast<float>(Goals() * match->scoreBonus) * cBonusMultiplier / static_cast<float>(match->scenarios.size());
			return static_cast<int>(RoundHalfEven(sum + bonus));
		}
		case MatchType::Challenge:
			return Data::Persistent().challengeScore;
		case MatchType::Career:
			return QuestManager::Instance() ? QuestManager::Instance()->GetTotalScenarioScore() : 0;
		default:
			return 0;
	}
}

OrderedMap<std::string, int> MatchScoreRecord::UsedPowerupCount() const
{
	OrderedMap<std::string, int> used;
	for (const auto* list : {&scenarioScores, &mulligans})
		for (const ScenarioScoreRecord& record : *list)
			for (const PowerupType type : record.powerupsUsed)
				if (type != PowerupType::GoldenBall)
					++used[EnumName(type)];
	return used;
}

void MatchScoreRecord::Mulligan(int inScenarioID)
{
	const auto found = std::find_if(scenarioScores.rbegin(), scenarioScores.rend(), [&](const ScenarioScoreRecord& r) { return r.scenarioID == inScenarioID; });
	if (found == scenarioScores.rend())
		return TDDebug::LogError("Tried to mulligan, but couldn't find the score record to mulligan away", TDDebug::Mask::None, TDDebug::Priority::High);
	const ScenarioScoreRecord record = *found;
	scenarioScores.erase(std::next(found).base());
	RecordMulligan(record);
	if (RoundData* round = QuestManager::Instance() ? QuestManager::Instance()->GetRoundData() : nullptr)
	{
		round->RecordRoundsMulligan(record);
		round->RemoveRoundScenario(inScenarioID);
	}
}
