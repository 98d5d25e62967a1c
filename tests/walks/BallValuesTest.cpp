#include "walks/Walk.h"

#include "avatar/articles/BallData.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/Mannequin.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/scenario/Occasion.h"

/// In the levels all balls fly alike; in a match the equipped one's values hold from the first kick to the last, but not for the rival.
TEST_F(Walk, TheBallCountsInMatchesAndNotInLevels)
{
	const auto range = [] { return Scenes::First<ScenarioLogic>()->kickHandler->minNormalKickDistance; };
	const auto accuracy = [] { return Mannequin::Instance().ball()->_Accuracy; };
	Need(Wait([] { const auto l = Scenes::First<ScenarioLogic>(); return l && l->AcceptingSwipes(); }), "no swipes");
	SwazzleWardrobe::Wear("falcon");
	Shoot(cGoal);
	const float inLevels = range();
	EXPECT_FLOAT_EQ(inLevels, BallSystemManager::RangeForSpeed(0.5f)) << "also right after it was put on";
	GiveUpForMenu();
	Tap("Versus");
	Await("TurnBased");
	Shoot(cGoal);
	EXPECT_FLOAT_EQ(range(), BallSystemManager::RangeForSpeed(BallSystemManager::LevelOf(BallSystemManager::GetDataFor("falcon"))->speed / 100.0f));
	EXPECT_GT(range(), inLevels + 1.0f);
	Need(Wait([&] { return Occasion::Now().mRivalKicks && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no rival");
	EXPECT_FLOAT_EQ(range(), inLevels);
	EXPECT_EQ(accuracy(), 100.0f);
	Need(Wait([&] { return !Occasion::Now().mRivalKicks && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no second kick");
	EXPECT_LT(accuracy(), 100.0f);
	GiveUp();
	Await("MainMenu");
	Tap("MainMenu/Points");
	Shoot(cGoal);
	EXPECT_FLOAT_EQ(range(), inLevels) << "wherever the player comes from";
	GiveUp();
	Await("MainMenu");
	Tap("MainMenu/Play");
	Need(WaitForSwipes(), "no swipes");
	for (const char* ball : {"classic", "falcon"})
	{
		SwazzleWardrobe::Wear(ball);
		EXPECT_EQ(accuracy(), 100.0f) << ball;
	}
}
