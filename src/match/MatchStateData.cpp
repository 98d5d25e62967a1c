#include "match/MatchStateData.h"

#include "framework/device/GameDataConfig.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "player/profile/Data.h"

static RoundData* RoundOfQuest()									{ return QuestManager::Instance() ? QuestManager::Instance()->GetRoundData() : nullptr; }

/// The round that a career match has come to, or none.
static RoundData* RoundOf(const AssetOf<MatchData>& inMatch)
{
	if (!inMatch || !inMatch->_QuestData)
		return nullptr;
	std::vector<RoundData>& rounds = inMatch->_QuestData->_RoundData;
	const int round = StageManager::pCurrentRound();
	return round >= 0 && round < std::ssize(rounds) ? &rounds[static_cast<size_t>(round)] : nullptr;
}

MatchStateData::MatchStateData(int inMatchID, MatchType inType)
	: matchScoreRecord(inType, inMatchID, StageManager::currentStage())
{
	if (StageManager::pCurrentRound() == 0 && QuestManager::Instance())
		QuestManager::Instance()->ResetRoundScenarios();
}

int MatchStateData::ScenariosPerMatch() const
{
	const MatchType type = StageManager::CurrentMatchType();
	if (type == MatchType::Career)
		if (const RoundData* round = RoundOf(StageManager::GetMatch(matchScoreRecord.matchID)))
			return round->_Type() == Quest_Type::SHOOT ? round->_NumberOfShots() : static_cast<int>(round->_Scenarios.size());
	const AssetOf<MatchData> match = IsCustomMatch(type) ? StageManager::GetCustomMatchData() : StageManager::GetVraskMatchData();
	return match ? static_cast<int>(match->scenarios.size()) : 0;
}

std::vector<AssetOf<ScenarioData>>* MatchStateData::GetScenarios() const
{
	const AssetOf<MatchData> match = StageManager::GetMatch();
	if (StageManager::CurrentMatchType() != MatchType::Career)
		return match ? &match->scenarios : nullptr;
	RoundData* round = RoundOf(match);
	return round ? &round->pScenariosData : nullptr;
}

int MatchStateData::Streak(bool inGoals) const
{
	const auto& scores = matchScoreRecord.scenarioScores;
	int streak = 0;
	for (auto record = scores.rbegin(); record != scores.rend() && record->Goal() == inGoals; ++record)
		++streak;
	return streak;
}

int MatchStateData::GetLastShotScore() const
{
	return matchScoreRecord.scenarioScores.empty() ? 0 : matchScoreRecord.scenarioScores.back().score;
}

int MatchStateData::GetLastShotScorePercentage() const
{
	return matchScoreRecord.scenarioScores.empty() ? 0 : matchScoreRecord.scenarioScores.back().percentageValue;
}

// Results ------------------------------------------------------------------------------------------------------------

ScenarioScoreRecord MatchStateData::Record(bool inGoal, float inMultiplier, Vec2 inRelBallPos, int inScoreRangeIdx, int inScoreBonus) const
{
	return {inGoal, inMultiplier, inRelBallPos, _currentScenario, matchScoreRecord.powerupsUsed, true, inScoreRangeIdx, inScoreBonus};
}

void MatchStateData::Keep(const ScenarioScoreRecord& inRecord)
{
	matchScoreRecord.scenarioScores.push_back(inRecord);
	if (RoundData* round = RoundOfQuest())
	{
		round->AddRoundScenario(inRecord);
		round->AddScenario(StageManager::GetScenarioData(), inRecord.Goal());
	}
	matchScoreRecord.powerupsUsed.clear();
}

void MatchStateData::GoalKickResult(float inMultiplier, Vec2 inRelBallPos, int inScoreRangeIdx, int inScoreBonus)
{
	const ScenarioScoreRecord record = Record(true, inMultiplier, inRelBallPos, inScoreRangeIdx, inScoreBonus);
	Keep(record);
	if (QuestManager::Instance())
		QuestManager::Instance()->QuestEventOneHitScore(record.score);
	Data::Persistent().score += record.score;
	OnChange(MatchChangeType::Goal);
}

void MatchStateData::MissedKickResult()
{
	Keep(Record(false, 0.0f, {}, 0, 0));
	OnChange(MatchChangeType::Miss);
}

void MatchStateData::DoMulligan(bool inKicked, bool inGoalMissHappened)
{
	if (!inKicked)
		currentScenario(_currentScenario - 1);
	if (!inKicked || inGoalMissHappened)
		matchScoreRecord.Mulligan(_currentScenario);
	else
	{
		const ScenarioScoreRecord record = Record(false, 0.0f, {}, 0, 0);
		matchScoreRecord.RecordMulligan(record);
		if (RoundData* round = RoundOfQuest())
			round->RecordRoundsMulligan(record);
	}
	matchScoreRecord.powerupsUsed.clear();
	canMulligan = false;
	OnChange(MatchChangeType::Mulligan);
}

float MatchStateData::MaxVraskTime()								{ return GameDataConfig::GetFloat("TournamentTime", 120.0f); }

bool MatchStateData::DeductVraskTime(float inSeconds)
{
	timeRemaining -= inSeconds;
	return timeRemaining <= 0.0f;
}
