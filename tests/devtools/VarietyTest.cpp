#include "devtools/PlayedGame.h"

#include "match/ScenarioLogic.h"
#include "platform/scene/Scenes.h"

/// Free kicks of every kind in the real scenes.
struct VarietyTest : PlayedGame
{
	ShotResult Shoot(const std::string& inScenario)				{ return mRunner->Play(inScenario + " 0:0.5:0.2 0.2:0.56:0.62"); }
};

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

TEST_F(VarietyTest, NothingStaysBehind)
{
	const auto shootPlain = [&] {
		const ShotResult result = Shoot("open_goal");
		EXPECT_EQ(result.touched, std::vector<std::string>{"net"});
		return std::pair(result.x, result.y);
	};
	const auto plain = shootPlain();
	std::vector<size_t> components;
	for (int round = 0; round < 3; ++round)							// the first one fills the pools
	{
		for (const std::string& scenario : mRunner->Scenarios())
			EXPECT_NE(Shoot(scenario).verdict, "none") << scenario;
		EXPECT_EQ(shootPlain(), plain);
		mWorld.Advance(5);											// effects come to their end
		components.push_back(Scenes::Components().size());
	}
	EXPECT_EQ(components[1], components[2]);
}

TEST_F(VarietyTest, AFreeKickWithUnknownThingsCanBePlayed)
{
	ScenarioData& scenario = Scenario("ring");
	scenario.obstacles = {{.type = static_cast<ObstacleType>(99), .position = {2, 0, -8}}};
	scenario._CollectibleData.front()._CollectibleType = static_cast<CollectibleType>(99);
	scenario._MovingObstacles = {{.type = static_cast<MovingObstacleType>(99)}};
	scenario._AddMovingObstacle = true;
	EXPECT_NE(Shoot("ring").verdict, "none");
}
