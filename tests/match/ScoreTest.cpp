#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "gameplay/scenario/ScoringSystem.h"

#include "platform/core/Engine.h"
#include "platform/data/Bundle.h"
#include "platform/data/Json.h"

#include <gtest/gtest.h>

namespace
{
	struct ScoreTest : testing::Test
	{
		~ScoreTest() override									{ Engine::Reset(); }

		std::shared_ptr<Bundle> LoadSettings()
		{
			const std::string text = R"({"class": "ScoringSetup", "_MaxCombo": 5, "_PenaltyComboReduction": 2, "_ScorePoints": [{}, {"_Points": 10, "_ComboProgress": 1},
				{"_Points": 25, "_PercentageValueForPoints": 50, "_ComboProgress": 1}, {"_Points": 30, "_ComboProgress": 1.2}]})";
			auto bundle = Bundle::FromBytes("configassets", Bundle::Pack({{"ScoringSystem", AssetKind::Data, Bytes(text.begin(), text.end())}}));
			ScoringSystem::Use(bundle->Find("ScoringSystem"));
			return bundle;
		}
	};
}

TEST_F(ScoreTest, AGoalIsWorthItsZoneTimesTheMultiplierAndTheBonus)
{
	struct Case { bool mGoal; float mMultiplier; int mZone, mBonus, mScore; };
	for (const Case& c : {Case{true, 3, 2, 5, 65}, {true, 1, 0, 5, 5}, {true, -2, 1, 0, 10}, {true, 2.5f, 1, 0, 25}, {false, 4, 3, 7, 0}})
		EXPECT_EQ(ScenarioScoreRecord(c.mGoal, c.mMultiplier, {}, 0, {}, false, c.mZone, c.mBonus).score, c.mScore) << c.mMultiplier;
}

TEST_F(ScoreTest, GoalsInARowRaiseTheMultiplierAndAMissTakesItDown)
{
	const auto bundle = LoadSettings();
	EXPECT_EQ(ScenarioScoreRecord(true, 1, {}, 0, {}, false, 2, 0).score, 25);

	ScoringSystem scoring;
	std::vector<int> multipliers;
	for (int i = 0; i < 6; ++i)
	{
		scoring.OnGoal(1);
		multipliers.push_back(scoring.pCurrentMultiplier());
	}
	EXPECT_EQ(multipliers, (std::vector{1, 2, 3, 4, 5, 5}));

	scoring.pCurrentMultiplier(3);
	scoring.pMultiplierInProgress(4.2f);
	scoring.OnMiss();
	EXPECT_EQ(scoring.pCurrentMultiplier(), 2);
	EXPECT_EQ(scoring.pMultiplierInProgress(), 2.0f);
	scoring.OnShotRetake();
	EXPECT_EQ(scoring.pCurrentMultiplier(), 4);
	for (int i = 0; i < 4; ++i)
		scoring.OnMiss();
	EXPECT_EQ(scoring.pCurrentMultiplier(), 1);
}

TEST_F(ScoreTest, StoredRecordsAreReadWholeOrNotAtAll)
{
	const std::string text = R"({"ScenarioMultiplier": 0, "relBallPositionX": 1, "relBallPositionY": 0.5, "gestureResult": null, "powerupsUsed": ["FireBall"],
		"score": 20, "miss": false, "scenarioID": 3})";
	const ScenarioScoreRecord record(Json::Parse(text));
	EXPECT_EQ(record.ScenarioMultiplier(), 1.0f);
	EXPECT_EQ(record.powerupsUsed, std::vector{PowerupType::FireBall});
	EXPECT_EQ(record.relBallPosition(), (Vec2{1.0f, 0.5f}));
	for (const char* broken : {R"({"score": 20})", R"({"ScenarioMultiplier": 1, "relBallPositionX": 1, "relBallPositionY": 0, "gestureResult": 1, "powerupsUsed": ["Fire"],
		"score": 1, "miss": false, "scenarioID": 3})"})
		EXPECT_ANY_THROW(ScenarioScoreRecord{Json::Parse(broken)});
}
