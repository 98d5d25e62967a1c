#include "devtools/PlayedGame.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/Collectible.h"
#include "platform/scene/Scenes.h"

/// Free kicks with more than a wall in the real scenes.
using VarietyTest = PlayedGame;

TEST_F(VarietyTest, TheBallHitsWhatItIsAimedAt)
{
	struct Case { const char* mScenario; Vec2 mAim; const char* mHit; int mMultiplier; };
	for (const Case& c : {Case{"ring", {-1.7f, 1.35f}, "ring", 1}, {"ring", {2, 1}, "net", 1}, {"bullseyes", {2.5f, 1.75f}, "target", 1}, {"color_target", {2.2f, 1.5f}, "target", 1},
						  {"board", {0.8f, 1.3f}, "board", 3}, {"board", {0, 1.3f}, "board", 4}, {"board", {2.5f, 1}, "net", 1}})
	{
		Scenario(c.mScenario).goalieDifficulty = 0;
		const std::string line = Straight(Look(), c.mAim);
		Scenes::First<ScenarioLogic>()->ResetScoringSystem();
		const ShotResult result = mRunner->Play(line);
		ASSERT_FALSE(result.touched.empty());
		EXPECT_EQ(result.touched.front(), c.mHit) << line;
		EXPECT_EQ(result.multiplier, static_cast<float>(c.mMultiplier)) << line;
	}
}

TEST_F(VarietyTest, OneShotCanGoThroughSeveralRings)
{
	Scenario("rings_row");
	const std::string line = Straight(Look(), {0.95f, 1.45f});
	int rings = 0;
	Collectible::OnCollected().Add(*Scenes::First<ScenarioLogic>(), [&](CollectibleType, CollectibleSubType) { ++rings; });
	mRunner->Play(line);
	EXPECT_EQ(rings, 2);
}

TEST_F(VarietyTest, AFreeKickWithUnknownThingsCanBePlayed)
{
	ScenarioData& scenario = Scenario("ring");
	scenario.obstacles = {{.type = static_cast<ObstacleType>(99), .position = {2, 0, -8}}};
	scenario._CollectibleData.front()._CollectibleType = static_cast<CollectibleType>(99);
	scenario._MovingObstacles = {{.type = static_cast<MovingObstacleType>(99)}};
	scenario._AddMovingObstacle = true;
	EXPECT_NE(mRunner->Play("ring 0:0.5:0.2 0.2:0.56:0.62").verdict, "none");
}
