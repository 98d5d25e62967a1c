#pragma once

#include "gameplay/powers/PowerupType.h"
#include "match/quests/TDQuestData.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/MatchInfo.h"

/// What a match is made of.
class MatchData : public DataAsset
{
public:
	using Type = MatchType;

	struct FreePowerup
	{
		PowerupType powerupType{};
		int count = 0;
		DESCRIBE(FreePowerup, AS_NAME(powerupType), count)
	};

	int GetMaxScore() const;										// which its balls are measured by

	MatchType type = MatchType::Career;
	int id = 0;														// its place in the stage; -1 for one made at run time
	int stageId = 0;
	std::string _StageName;
	bool _OverridScenarioGoalieDifficulty = true;					// the match's keeper takes the place of those of the free kicks
	int goalieDifficulty = 1;										// 0 to 5
	std::vector<AssetOf<ScenarioData>> scenarios;					// in the order of play; those of a career match stand in its rounds
	AssetOf<TDQuestData> _QuestData;								// objectives; a career match has no rounds without them
	Stage stage = Stage::CityPlayground;							// its name is also that of the loaded stadium
	std::string defenderUniformBundleName;
	int scoreBonus = 10;											// for the score of a timed match
	std::vector<std::string> rewardPackageNames{3};
	std::string stageModel;											// path of the stadium
	int maxScore = 0;
	std::vector<FreePowerup> powerupList;							// given for this match

	DESCRIBE(MatchData, AS_NAME(type), id, stageId, _StageName, _OverridScenarioGoalieDifficulty, goalieDifficulty, scenarios, _QuestData, AS_NAME(stage),
		defenderUniformBundleName, scoreBonus, rewardPackageNames, stageModel, maxScore, powerupList)
};

/// What it takes to open a stage.
struct StageData
{
	Stage stage{};
	std::string _DisplayName;
	int RequiredBalls = 0;
	int softCost = 0, hardCost = 0;									// instead of the balls
	std::string _AssetPath;											// picture of the city, or none
	Stage _NextStage{};

	DESCRIBE(StageData, NAMED(stage, "Stage"), NAMED(_DisplayName, "DisplayName"), RequiredBalls, NAMED(softCost, "SoftCost"), NAMED(hardCost, "HardCost"),
		NAMED(_AssetPath, "AssetPath"), NAMED(_NextStage, "NextStage"))
};

/// The file "stage_unlock_data.xml".
struct StageDatabase
{
	std::vector<StageData> StageDataList;

	// The first one that fits, or none.
	const StageData*	GetStageDataFromID(std::string_view inId) const;		// the stage's name
	const StageData*	GetStageDataFromStage(Stage inStage) const;
	std::string			GetDisplayName(Stage inStage) const;

	DESCRIBE(StageDatabase, FLAT(StageDataList, "StageData"))
};

/// Free kicks of a stadium for matches against others, by difficulty.
struct TierScenarioData
{
	struct Data
	{
		int _Occurance = 0;											// how often this difficulty comes
		std::string _AssetName;										// bundle of its free kicks
		DESCRIBE(Data, _Occurance, _AssetName)
	};

	Stage stage = Stage::None;
	Data easyScenariosData, mediumScenariosData, hardScenariosData;
	std::vector<AssetOf<ScenarioData>> EasyScenarios, MediumScenarios, HardScenarios;		// once they are loaded

	int EasyOccurance() const										{ return easyScenariosData._Occurance; }
	int MediumOccurance() const										{ return mediumScenariosData._Occurance; }
	int HardOccurance() const										{ return hardScenariosData._Occurance; }
	const std::string& EasyAssetName() const						{ return easyScenariosData._AssetName; }
	const std::string& MediumAssetName() const						{ return mediumScenariosData._AssetName; }
	const std::string& HardAssetName() const						{ return hardScenariosData._AssetName; }

	DESCRIBE(TierScenarioData, AS_NAME(stage), easyScenariosData, mediumScenariosData, hardScenariosData)
};

/// One free kick of a match against others.
struct MatchScenarioData
{
	int MatchID = 0, ScenarioID = 0;
	DESCRIBE(MatchScenarioData, MatchID, ScenarioID)
};
