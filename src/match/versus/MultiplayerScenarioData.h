#pragma once

#include "match/MatchData.h"

/// The free kicks of matches against others, by stage and difficulty.
class MultiplayerScenarioData : public DataAsset
{
public:
	static constexpr int totalScenariosPerMatch = 5;
	static constexpr int TotalScenariosPerMatch()					{ return totalScenariosPerMatch; }
	std::vector<TierScenarioData>& TierData()						{ return tierData; }

	std::vector<TierScenarioData> tierData;
	DESCRIBE(MultiplayerScenarioData, tierData)
};
