#include "match/quests/TDQuestData.h"

#include "platform/core/Random.h"

#include <algorithm>
#include <numeric>

REGISTER(TDQuestData)

static constexpr float cNearlyDone = 0.75f;

const CampaignLevel& RoundData::pLevel() const
{
	static const CampaignLevel none;
	return mQuestdata ? *mQuestdata : none;
}

void RoundData::RemoveRoundScenario(int inScenarioID)
{
	const auto found = std::find_if(pScenarioScores.rbegin(), pScenarioScores.rend(), [&](const ScenarioScoreRecord& r) { return r.scenarioID == inScenarioID; });
	if (found != pScenarioScores.rend())
		pScenarioScores.erase(std::next(found).base());
}

void RoundData::Clear()
{
	pScenarioScores.clear();
	mMulliganScenarios.clear();
	mCollectedStarsCount = 0;
}

int RoundData::GetRoundGoals() const
{
	return static_cast<int>(std::count_if(pScenarioScores.begin(), pScenarioScores.end(), [](const ScenarioScoreRecord& r) { return r.Goal(); }));
}

int RoundData::GetRoundMisses() const								{ return static_cast<int>(pScenarioScores.size()) - GetRoundGoals(); }

int RoundData::GetRoundScore() const
{
	return std::accumulate(pScenarioScores.begin(), pScenarioScores.end(), 0, [](int inSum, const ScenarioScoreRecord& r) { return inSum + r.score; });
}

OrderedMap<PowerupType, int> RoundData::GetRoundPowerUpsUsed() const
{
	OrderedMap<PowerupType, int> used;
	for (const ScenarioScoreRecord& record : pScenarioScores)
		for (const PowerupType type : record.powerupsUsed)
			++used[type];
	if (!mMulliganScenarios.empty())
		used[PowerupType::Retake] += GetMulliganRecordCount();
	return used;
}

bool RoundData::IsRoundCompleted() const
{
	const auto& items = _CollectData();
	return GetRoundGoals() >= _Goals() && GetRoundScore() >= _Score() && mCollectedStarsCount >= _CollectStarsCount()
		&& std::all_of(items.begin(), items.end(), [](const QuestCollectData& i) { return i.mCollectCount >= i.collectCount; });
}

bool RoundData::GetLevelProgression() const
{
	const auto nearlyDone = [](int inDone, int inRequired) { return inRequired <= 0 || static_cast<float>(inDone) / static_cast<float>(inRequired) > cNearlyDone; };
	const auto& items = _CollectData();
	return nearlyDone(GetRoundGoals(), _Goals()) && nearlyDone(GetRoundScore(), _Score()) && nearlyDone(mCollectedStarsCount, _CollectStarsCount())
		&& std::all_of(items.begin(), items.end(), [&](const QuestCollectData& i) { return nearlyDone(i.mCollectCount, i.collectCount); });
}

int TDQuestData::GetTotalScenarioCount() const
{
	return std::accumulate(_RoundData.begin(), _RoundData.end(), 0, [](int inSum, const RoundData& r) { return inSum + r._NumberOfShots(); });
}

int TDQuestData::GetTotalScore() const
{
	return std::accumulate(_RoundData.begin(), _RoundData.end(), 0, [](int inSum, const RoundData& r) { return inSum + r.GetRoundScore(); });
}

void TDQuestData::ClearRoundScenarios()
{
	for (RoundData& round : _RoundData)
		round.Clear();
}

void TDQuestData::ShuffleScenarios()
{
	for (RoundData& round : _RoundData)
	{
		round.mShuffled = round._Scenarios;
		Random::Shuffle(round.mShuffled);
	}
}

void TDQuestData::RestoreScenarios()
{
	for (RoundData& round : _RoundData)
		round.mShuffled.clear();
}
