#include "gameplay/scenario/ScenarioData.h"

#include "framework/log/TDDebug.h"
#include "match/StageManager.h"
#include "platform/core/Text.h"

REGISTER(ScenarioData)
REGISTER(ScenarioCamSettings)

std::string ObstacleData::ToString() const
{
	return Format("ObstacleData - ID: {0}, Type: {1}, Pos: {2}, MoveDistance{3}", id, type, position, moveDistance);
}

void ScenarioData::GrabCamSettings(const std::vector<CamSettings>& inSettings)
{
	const auto found = std::find_if(inSettings.begin(), inSettings.end(), [&](const CamSettings& s) { return s._KickType == kickType; });
	if (found != inSettings.end())
		mCamSettings = *found;
}

AssetOf<ScenarioData> ScenarioData::GetScenarioData(int inMatchID, int inScenarioID)
{
	TDDebug::Log(Format("{0} - {1}", inMatchID, inScenarioID));
	TDDebug::Log(EnumName(StageManager::currentStage()));
	const auto& matches = StageManager::GetMatches();
	const auto fail = [&](const char* inWhat) {
		TDDebug::LogException(Format("{0}Match ID : {1} Scenario ID : {2}", inWhat, inMatchID, inScenarioID));
	};
	if (inMatchID < 0 || inMatchID >= static_cast<int>(matches.size()))
	{
		fail("There is no such match. ");
		return {};
	}
	const MatchData& match = *matches[static_cast<size_t>(inMatchID)].Get();
	const auto& own = match.scenarios;
	const size_t index = inScenarioID < 0 || inScenarioID >= static_cast<int>(own.size()) ? 0 : static_cast<size_t>(inScenarioID);
	const bool hasRounds = match._QuestData && !match._QuestData->_RoundData.empty();
	const auto& candidates = hasRounds ? match._QuestData->_RoundData.front()._Scenarios : own;
	if (index < candidates.size())
		return candidates[index];
	fail("The first round has no such scenario. ");
	return index < own.size() ? own[index] : AssetOf<ScenarioData>();
}

void ScenarioData::AddPlankData()
{
	_PlankGridData.clear();
	for (int row = 0; row < 3; ++row)
		for (int column = 0; column < 8; ++column)
			_PlankGridData.emplace_back(row, column);
}

std::string ScenarioData::ToString() const
{
	return Format("[ScenarioData: Defender Count={0}, kickType={1}, goalieDifficulty={2}, playerPosition={3}]", obstacles.size(), kickType, goalieDifficulty, playerPosition);
}
