#include "match/OfflineVraskServer.h"

#include "app/profile/UserData.h"
#include "match/StageManager.h"
#include "platform/core/Random.h"

static constexpr const char* cBestScore = "VraskBestScore";
static constexpr int cMostScenarios = 60;
static constexpr int cStages = 2;									// that it is played in
static constexpr int cFirstMatch = 10;								// of the first stage: those before are too easy

/// All free kicks of a stage, from a match on.
static std::vector<RandomScenarioData> Pool(Stage inStage, int inFirstMatch)
{
	std::vector<RandomScenarioData> pool;
	const auto& matches = StageManager::GetMatches(inStage);
	for (int match = inFirstMatch; match < std::ssize(matches); ++match)
	{
		const MatchData* data = matches[static_cast<size_t>(match)].Get();
		if (!data || !data->_QuestData || data->_QuestData->_RoundData.empty())
			continue;
		for (int scenario = 0; scenario < std::ssize(data->_QuestData->_RoundData.front()._Scenarios); ++scenario)
			pool.push_back({match, scenario});
	}
	return pool;
}

RandomVrask OfflineVraskServer::CreateRandomVraskMatch()
{
	RandomGenerator generator;
	RandomVrask run;
	run.stage = generator.Whole(0, cStages);
	std::vector<RandomScenarioData> pool = Pool(static_cast<Stage>(run.stage), run.stage == 0 ? cFirstMatch : 0);
	if (pool.empty())												// a stage with few matches gives all of them
		pool = Pool(static_cast<Stage>(run.stage), 0);
	while (!pool.empty() && run.randomScenarios.size() < cMostScenarios)
	{
		const auto drawn = pool.begin() + generator.Whole(0, static_cast<int>(pool.size()));
		run.randomScenarios.push_back(*drawn);
		pool.erase(drawn);
	}
	return run;
}

void OfflineVraskServer::GetVraskdData(const Callback<const VraskData&>& inCallback)
{
	UserData::AddData(cBestScore, 0);
	inCallback({CreateRandomVraskMatch()});
}

int OfflineVraskServer::SaveBestScore(int inNewScore) const
{
	const int stored = UserData::GetInt(cBestScore, 0);
	if (inNewScore > stored)
		UserData::AddData(cBestScore, inNewScore);
	return std::max(inNewScore, stored);
}
