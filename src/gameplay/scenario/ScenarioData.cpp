#include "gameplay/scenario/ScenarioData.h"

#include "framework/log/TDDebug.h"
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
