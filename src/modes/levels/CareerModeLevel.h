#pragma once

#include "framework/assets/ResourceTypes.h"
#include "gameplay/targets/CareerModeRoundData.h"
#include "match/MatchData.h"
#include "player/levels/SwazzleLevelData.h"

/// Where a stadium lies.
struct StadiumChapterMap
{
	Stage _Stage{};
	const char* _BundledPrefabName = nullptr;
};

/// A level as it was made: its rounds and its keeper. "chapter1/level5" is the fifth of the first chapter.
class CareerModeLevel : public DataAsset
{
public:
	/// By `SwazzleStadium`.
	static const StadiumChapterMap _StadiumChapterMap[6];

	/// Puts together what the match hub needs for a round, counted from 1. Answers with none when the free kicks can't be loaded.
	void CreateMatchData(int inRound, SwazzleStadium inStadium, Callback<AssetOf<MatchData>> inCallBack);

	int _EnergyCost = 0;
	bool _OverridScenarioGoalieDifficulty = true;					// the level's keeper takes the place of those of the free kicks
	int goalieDifficulty = 1;
	std::vector<CareerModeRoundData> _Rounds;

	DESCRIBE(CareerModeLevel, _EnergyCost, _OverridScenarioGoalieDifficulty, goalieDifficulty, _Rounds)

private:
	void HandleScenariosLoaded(ResourceEvent inEvent, const Asset& inBundle, std::shared_ptr<MatchData> inMatch);

	int mRound = 1;													// for which the match is made
	Callback<AssetOf<MatchData>> mCallBack;
};
