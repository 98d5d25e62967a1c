#include "walks/Walk.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/kick/KickHandler.h"

/// In the levels all balls fly alike; in a match the equipped one's values hold from the first kick to the last.
TEST_F(Walk, TheBallCountsInMatchesAndNotInLevels)
{
	const auto range = [] { return Scenes::First<ScenarioLogic>()->kickHandler->minNormalKickDistance; };
	Need(Wait([] { const auto l = Scenes::First<ScenarioLogic>(); return l && l->AcceptingSwipes(); }), "no swipes");
	SwazzleWardrobe::Wear("gold");
	Shoot(cGoal);
	const float inLevels = range();
	EXPECT_FLOAT_EQ(inLevels, BallSystemManager::RangeForSpeed(0.5f)) << "also right after it was put on";
	GiveUpForMenu();
	Tap("Versus");
	Await("TurnBased");
	Shoot(cGoal);
	EXPECT_FLOAT_EQ(range(), BallSystemManager::RangeForSpeed(BallSystemManager::LevelOf(BallSystemManager::GetDataFor("gold"))->speed / 100.0f));
	EXPECT_GT(range(), inLevels + 1.0f);
	GiveUp();
	Await("MainMenu");
	Tap("MainMenu/Points");
	Shoot(cGoal);
	EXPECT_FLOAT_EQ(range(), inLevels) << "wherever the player comes from";
}
