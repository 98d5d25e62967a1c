#pragma once

#include "match/MatchData.h"

/// What two players agree upon: a stage and its free kicks.
struct MultiplayerMatchData
{
	int _Stage = 0;
	std::vector<MatchScenarioData> _Scenarios;
	DESCRIBE(MultiplayerMatchData, _Stage, _Scenarios)
};

/// Puts together the match that is played against others.
class MultiplayerMatch
{
public:
	void	Init(MatchType inType)									{ mMatchType = inType; }
	void	SetScenariosAndStage(std::vector<AssetOf<ScenarioData>> inScenarios, int inStage);
	void	SetMatchData(MultiplayerMatchData inMatchData)			{ mMatchGenerated = std::move(inMatchData); }
	const MultiplayerMatchData& GetGeneratedMatchData() const		{ return mMatchGenerated; }

	// A fresh one, without free kicks.
	const MultiplayerMatchData& GenerateRandomMatchData(int inStageId);
	const MultiplayerMatchData& GenerateRandomTurnbasedMatch(int inStageId)		{ return GenerateRandomMatchData(inStageId); }

	/// Makes it the match that is played next, and begins it with a voice and the whistle.
	AssetOf<MatchData> GetMatchDataToSetup() const;

private:
	MatchType mMatchType{};
	MultiplayerMatchData mMatchGenerated;
	std::vector<AssetOf<ScenarioData>> mScenarios;
};
