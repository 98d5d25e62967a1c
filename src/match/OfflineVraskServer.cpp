#include "match/OfflineVraskServer.h"

#include "framework/device/GameDataConfig.h"
#include "match/MatchScoreRecord.h"
#include "match/StageManager.h"
#include "platform/core/Dates.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/UserData.h"

#include <limits>

static constexpr const char* cBestScore = "VraskBestScore";
static constexpr const char* cSeed = "VraskSeed";					// of the free kicks
static constexpr int cMostScenarios = 60;
static constexpr int cStages = 2;									// that it is played in
static constexpr int cFirstMatch = 10;								// of the first stage: those before are too easy

OfflineVraskServer& OfflineVraskServer::Instance()					{ return State<OfflineVraskServer>(); }

/// All free kicks of a stage, from a match on. Those of a match that is played elsewhere have boats and rocks in them.
static std::vector<RandomScenarioData> Pool(Stage inStage, int inFirstMatch)
{
	std::vector<RandomScenarioData> pool;
	const auto& matches = StageManager::GetMatches(inStage);
	for (int match = inFirstMatch; match < std::ssize(matches); ++match)
	{
		const MatchData* data = matches[static_cast<size_t>(match)].Get();
		if (!data || data->stage != inStage || !data->_QuestData || data->_QuestData->_RoundData.empty())
			continue;
		for (int scenario = 0; scenario < std::ssize(data->_QuestData->_RoundData.front()._Scenarios); ++scenario)
			pool.push_back({match, scenario});
	}
	return pool;
}

/// Each free kick comes once; when all have come they are drawn again.
RandomVrask OfflineVraskServer::CreateRandomVraskMatch(int inSeed)
{
	RandomGenerator generator(static_cast<uint64_t>(inSeed));
	RandomVrask run;
	run.stage = generator.Whole(0, cStages);
	std::vector<RandomScenarioData> all = Pool(static_cast<Stage>(run.stage), run.stage == 0 ? cFirstMatch : 0), pool;
	if (all.empty())												// a stage with few matches gives all of them
		all = Pool(static_cast<Stage>(run.stage), 0);
	while (!all.empty() && run.randomScenarios.size() < cMostScenarios)
	{
		if (pool.empty())
			pool = all;
		const auto drawn = pool.begin() + generator.Whole(0, static_cast<int>(pool.size()));
		run.randomScenarios.push_back(*drawn);
		pool.erase(drawn);
	}
	return run;
}

static double Rest()												{ return GameDataConfig::GetFloat("TournamentReplayTime", 240.0f) * 60.0; }

double OfflineVraskServer::SecondsToFreeRun()
{
	return ServerTime::SecondsLeft(UserData::GetData(cNextPlayTime, {}).AsDate(), Rest());
}

void OfflineVraskServer::CountFreeRun()
{
	UserData::AddData(cNextPlayTime, Dates::StoredText(ServerTime::pCurrentTime().PlusSeconds(Rest())));
}

void OfflineVraskServer::GetVraskdData(const Callback<const VraskData&>& inCallback)
{
	if (!UserData::HasKey(cSeed) || SecondsToFreeRun() == 0.0)
	{
		UserData::AddData(cSeed, Random::Whole(0, std::numeric_limits<int>::max()));
		UserData::AddData(cBestScore, 0);
	}
	inCallback({CreateRandomVraskMatch(UserData::GetInt(cSeed, 0))});
}

/// A table with nobody else in it.
void OfflineVraskServer::MatchFinish(const Callback<bool, const std::vector<PostVraskUserData>&>& inCallback, const MatchScoreRecord& inRecord) const
{
	PostVraskUserData row;
	row.username = "Player name";
	row.rank = 1;
	row.score = SaveBestScore(inRecord.Score());
	inCallback(true, {row, row, row});
}

int OfflineVraskServer::BestScore()									{ return UserData::GetInt(cBestScore, 0); }

int OfflineVraskServer::SaveBestScore(int inNewScore) const
{
	const int stored = BestScore();
	if (inNewScore > stored)
		UserData::pInstance()->SetCustomData(cBestScore, inNewScore);
	return std::max(inNewScore, stored);
}
