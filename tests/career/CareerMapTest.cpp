#include "app/profile/PlayerIOManager.h"
#include "career/map/BallMoveAnimator.h"
#include "career/play/CareerProgress.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "platform/desktop/Headless.h"
#include "platform/scene/SceneObject.h"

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

TEST_F(CareerMapTest, AWonLevelCountsOnceAndKeepsItsBestResult)
{
	EXPECT_TRUE(CareerProgress::RecordWin(0, 50));
	EXPECT_FALSE(CareerProgress::RecordWin(0, 80));
	EXPECT_FALSE(CareerProgress::RecordWin(0, 20));
	EXPECT_FALSE(CareerProgress::RecordWin(4, 20)) << "there is no such level";
	ASSERT_EQ(Stored().size(), 1u);
	EXPECT_EQ(Stored()[0].highScore, 80u);
	EXPECT_EQ(CareerProgress::PlayedLevels(), 1);
	EXPECT_EQ(CareerProgress::CurrentLevel(), 1);
}

TEST_F(CareerMapTest, LevelsWonOnTheMainScreenAreOpenOnTheMap)
{
	EXPECT_TRUE(CareerProgress::RecordWin(2, 50));
	EXPECT_EQ(Stored().size(), 3u);
	EXPECT_EQ(Stored()[1].CountBalls(), 1);
	CareerProgress::CatchUp(100);
	EXPECT_EQ(Stored().size(), 4u);
	EXPECT_EQ(CareerProgress::CurrentLevel(), 3) << "the last one stays";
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
