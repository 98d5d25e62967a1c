#include "walks/Walk.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/NextLevel.h"
#include "modes/levels/StrikoraPowerUpFireBall.h"
#include "platform/core/Engine.h"
#include "platform/core/Screen.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "player/levels/SwazzleManager.h"

/// The power-up of the level mode in the running game.
struct FireballTest : Walk
{
	/// Plays a free kick in a level that has just begun, straight into the middle of the goal. Tells whether it went in.
	static bool Shoot(const std::string& inScenario, bool inWithFire)
	{
		const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
		NextLevel::Get().mPlayAgain();
		EXPECT_TRUE(WaitForSwipes());
		logic->Initialize(Assets::Find(inScenario), nullptr, false, false);
		EXPECT_TRUE(WaitForSwipes());
		Engine::Advance(30);
		if (inWithFire)
		{
			StrikoraPowerUpManager::Instance().CurrentPowerUpType(StrikoraPowerUpType::FireBall);
			StrikoraPowerUpManager::Instance().OnClaimReward(AdState::AdRewardValid);
		}
		const Camera& eye = *Camera::pMain();
		const Vec3 start = eye.WorldToViewport(logic->pScenarioData()->playerPosition + Vec3{0, 0.11f, 0}), end = eye.WorldToViewport({0, 1.1f, 0});
		Input::Script({ScriptedTouch::Swipe({Screen::At({start.x, start.y}), Screen::At({end.x, end.y})}, 0.2f)});
		EXPECT_TRUE(Wait([&] { return logic->GoalMissHappened(); }));
		const bool isGoal = logic->GoalHappened();
		Engine::Advance(10);
		return isGoal;
	}
};

TEST_F(FireballTest, ItBurnsThroughAllThatStopsAPlainShot)
{
	ASSERT_TRUE(WaitForSwipes());
	for (const char* scenario : {"freekicks/wall_centre", "freekicks/sliding_board", "freekicks/planks", "freekicks/dummies", "freekicks/first_keeper", "chapter1/l06a"})
	{
		EXPECT_FALSE(Shoot(scenario, false)) << scenario;
		EXPECT_TRUE(Shoot(scenario, true)) << scenario;
		EXPECT_FALSE(StrikoraPowerUpManager::Instance().ISPowerUpActive(StrikoraPowerUpType::FireBall)) << scenario;
		EXPECT_FALSE(Scenes::First<StrikoraPowerUpEffect>()) << scenario;
		EXPECT_FALSE(Shoot(scenario, false)) << scenario << " is as solid as before";
	}
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(FireballTest, AfterANewStartItBurnsThroughPlanksThatComeLater)
{
	ASSERT_TRUE(WaitForSwipes());
	SwazzleManager::LevelCompleted(16);
	StrikoraPowerUpManager::Instance().CurrentPowerUpType(StrikoraPowerUpType::FireBall);
	StrikoraPowerUpManager::Instance().OnClaimReward(AdState::AdRewardValid);
	Engine::Advance(60);											// until it is stored
	Start();
	Walk::Shoot({0.0f, 0.8f});
	EXPECT_EQ(Scenes::First<ScenarioLogic>()->pScenarioData()->pName(), "l17a");
	EXPECT_TRUE(Scenes::First<ScenarioLogic>()->GoalHappened());
}

TEST_F(FireballTest, AfterItsUseItIsLockedForAWhile)
{
	ASSERT_TRUE(WaitForSwipes());
	StrikoraPowerUpManager& manager = StrikoraPowerUpManager::Instance();
	std::vector<std::pair<std::string, bool>> told;
	manager.OnPowerUpTimerUpdating.Add(manager, [&](StrikoraPowerUpType, const std::string& inTime, bool inIsUnlocked) {
		if (told.empty() || told.back().first != inTime)
			told.emplace_back(inTime, inIsUnlocked);
	});
	manager.CurrentPowerUpType(StrikoraPowerUpType::FireBall);
	manager.OnClaimReward(AdState::AdRewardValid);
	EXPECT_GT(SwazzleManager::Instance().userData.PowerUpFireBallResetTImer, 0);
	Engine::Advance(60 * 40);
	ASSERT_EQ(told.size(), 38u) << "36 to 0, and the end";
	EXPECT_EQ(told.front(), (std::pair<std::string, bool>("36", false)));
	EXPECT_TRUE(told.back().second);

	manager.CurrentPowerUpType(StrikoraPowerUpType::FireBall);
	manager.OnClaimReward(AdState::AdFailedToLoad);
	EXPECT_EQ(manager.CurrentPowerUpType(), StrikoraPowerUpType::None);
	Engine::Advance(5);
	EXPECT_EQ(told.size(), 38u) << "a video that didn't come locks nothing";
}
