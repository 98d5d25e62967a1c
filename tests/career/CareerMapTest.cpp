#include "career/map/BallMoveAnimator.h"
#include "career/map/CareerProgress.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "modes/levels/LevelRoad.h"
#include "platform/desktop/Headless.h"
#include "platform/scene/SceneObject.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/UserData.h"

#include <gtest/gtest.h>

/// A career of four levels.
struct CareerMapTest : testing::Test
{
	CareerMapTest()
	{
		UserData::Initialize();
		SceneObject::Create("Levels").Add<QuestManager>([](QuestManager& m) { m.SetQuestData(std::vector<CampaignLevel>(4)); });
	}
	static std::vector<MatchInfo>& Stored()							{ return PlayerIOManager::UserData().pCareerProgress(); }

	Headless mWorld;
};

TEST_F(CareerMapTest, ProfilesWithOneListForAllLevelsLoseNothing)
{
	Stored() = {{.highScore = 120, .matchBalls = {true, false, false}, .stageID = static_cast<int>(Stage::National)}, {.highScore = 90, .stageID = static_cast<int>(Stage::CityPlayground)}};
	PlayerRecord::Restore();
	PlayerRecord::Restore();										// of a later start
	const auto& chapters = UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters;
	ASSERT_EQ(chapters.size(), 1u);
	ASSERT_EQ(chapters[0].levels.size(), 2u);
	EXPECT_EQ(chapters[0].levels[1].score, 90);
	EXPECT_EQ(Stored().size(), 2u) << "the map keeps them";
	EXPECT_TRUE(CareerProgress::IsGateOpen(Stage::CityPlayground));
	EXPECT_FALSE(CareerProgress::IsGateOpen(Stage::OverSea));
}

TEST_F(CareerMapTest, LevelsOfTheMainScreenAreNoneOfTheMap)
{
	PlayerRecord::Restore();
	SwazzleManager::LevelCompleted(1);
	LevelRoad::Played() = {1, 2, 2};
	EXPECT_TRUE(LevelRoad::Win(70));
	EXPECT_FALSE(LevelRoad::Win(60));
	UserData::SetPlayerData({});									// the next start
	Stored().push_back({});
	PlayerRecord::Restore();
	const auto& levels = UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters.at(0).levels;
	ASSERT_EQ(levels.size(), 3u) << "with the next one";
	EXPECT_EQ(levels[1].score, 70);
}

TEST_F(CareerMapTest, TheBallTellsOnceThatItHasArrived)
{
	SceneObject &from = SceneObject::Create("From"), &to = SceneObject::Create("To");
	to.pTransform().pPosition({0, 0, 10});
	BallMoveAnimator& ball = SceneObject::Create("Ball").Add<BallMoveAnimator>();
	int arrived = 0;
	for (int way = 1; way <= 2; ++way)
	{
		ball.StartMoving(from, to, Callback<>(ball, [&] { ++arrived; }));
		mWorld.Advance(1.5f);										// it waits for a second
		EXPECT_NEAR(ball.pTransform().pPosition().z, 5.0f, 0.3f);
		mWorld.Advance(0.7f);
		EXPECT_EQ(arrived, way);
	}
}
