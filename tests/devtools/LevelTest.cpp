#include "walks/Walk.h"

#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/Collectible.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "modes/levels/SwazzleLevelComplete.h"
#include "modes/levels/SwazzleLevelFail.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "player/levels/SwazzleManager.h"

/// The level mode from the start of the game on, played with straight swipes.
struct LevelTest : Walk
{
	static void Shoot(Vec2 inAim)
	{
		Walk::Shoot(inAim);
		Engine::Advance(45);										// 0.75 s: the result is on its way
	}
	template <class Screen>
	static bool IsShown()											{ const auto screen = Scenes::First<Screen>(); return screen && screen->isShown; }
	static SwazzleUserData& Profile()								{ return SwazzleManager::Instance().userData; }
};

TEST_F(LevelTest, AWonLevelIsPaidAndTheNextOneFollows)
{
	for (int kick = 0; kick < 3; ++kick)
	{
		EXPECT_FALSE(IsShown<SwazzleLevelComplete>());
		Shoot(cGoal);
	}
	ASSERT_TRUE(Wait([] { return IsShown<SwazzleLevelComplete>(); }));
	EXPECT_FALSE(IsShown<SwazzleLevelFail>());
	EXPECT_EQ(Profile().LevelCompleted, 1);
	EXPECT_GT(Profile().TotalScore, 0);
	EXPECT_GT(Profile().TotalCurrency(), 100);
	EXPECT_EQ(SwazzleUserData::GetUserData(0, "", 0).LevelCompleted, 1) << "as it was stored";

	Scenes::First<SwazzleLevelComplete>()->OnNextClick();
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_EQ(CareerModeMatch::mCurrentLevel(), 2);
	EXPECT_EQ(CurrentRound::Kicks(), 0);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(LevelTest, TheFirstMissIsFreeAnyLaterOneEndsTheAttempt)
{
	Shoot(cOver);
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_FALSE(IsShown<SwazzleLevelFail>());
	EXPECT_EQ(CurrentRound::Kicks(), 0);
	Shoot(cGoal);
	Shoot(cOver);
	ASSERT_TRUE(Wait([] { return IsShown<SwazzleLevelFail>(); }));
	EXPECT_EQ(Profile().LevelCompleted, 0);

	Scenes::First<SwazzleLevelFail>()->OnRestartClick();
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_EQ(CareerModeMatch::mCurrentLevel(), 1);
	EXPECT_EQ(CurrentRound::Kicks(), 0);
}

TEST_F(LevelTest, ASkippedOrRetakenShotGoesOnWhereItWas)
{
	const auto scenario = [] { return Scenes::First<ScenarioLogic>()->pScenarioData()->pName(); };
	Shoot(cGoal);
	Shoot(cOver);
	ASSERT_TRUE(Wait([] { return IsShown<SwazzleLevelFail>(); }));
	Scenes::First<SwazzleLevelFail>()->Revive();
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_EQ(scenario(), "l01b");
	Shoot(cOver);
	ASSERT_TRUE(Wait([] { return IsShown<SwazzleLevelFail>(); }));
	Scenes::First<SwazzleLevelFail>()->SkipShot();
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_EQ(scenario(), "l01c");
	Shoot(cGoal);
	EXPECT_TRUE(Wait([] { return IsShown<SwazzleLevelComplete>(); }));
}

TEST_F(LevelTest, WhoLeavesALevelInThePauseMenuBeginsItAnew)
{
	Shoot(cGoal);
	WayOut::Take();
	Engine::Advance(5);
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_EQ(CurrentRound::Kicks(), 0);
	Shoot(cGoal);
	ASSERT_TRUE(WaitForSwipes());
	EXPECT_EQ(Scenes::First<ScenarioLogic>()->pScenarioData()->pName(), "l01b");
}

TEST_F(LevelTest, ATimedRoundBeginsWithItsFirstKickAndWaitsForTheLastBall)
{
	ASSERT_TRUE(WaitForSwipes());
	ScenarioLogic& scenario = *Scenes::First<ScenarioLogic>();
	CareerModeRoundData round;
	round._MatchType = CareerModeRoundData::MatchType::TimeBased;
	round._MaxTimeAllowed = 2;
	round._Objectives = {{Objective::ObjectiveType::Goals, 1, {}}};
	CareerModeRoundHandler handler(round, scenario);
	std::optional<bool> won;
	handler.OnRoundCompleted.Add(handler, [&](bool inWon) { won = inWon; });
	Engine::Advance(300);
	ScenarioLogic::OnKick()();
	Engine::Advance(240);											// 4 s
	EXPECT_FALSE(won.has_value());
	scenario.OnScenarioComplete(scenario, false, false);
	Engine::Advance(2);
	EXPECT_EQ(won, false);
	handler.DeInit();
}

TEST_F(LevelTest, EachLevelCanBeWonWithStraightShots)
{
	ASSERT_TRUE(WaitForSwipes());
	const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch();
	const int levels = SwazzleManager::pLevelData()->_MaxLevels;
	for (int level = 1; level <= levels; ++level)
	{
		CareerModeMatch::SetCareerModeLevelAndRound(1, level);
		match->Init();
		int tries = 0;
		while (!IsShown<SwazzleLevelComplete>() && tries < 60)
		{
			ASSERT_TRUE(WaitForSwipes()) << "level " << level;
			const ScenarioData& scenario = *Scenes::First<ScenarioLogic>()->pScenarioData();
			Vec2 aim{(tries % 2 ? -1.0f : 1.0f) * (3.1f - 0.4f * static_cast<float>(tries / 2 % 4)), 0.5f + 0.5f * static_cast<float>(tries / 8 % 4)};
			for (const Ref<Collectible>& target : Scenes::All<Collectible>())
			{
				if (target->pData()._CollectibleSubType != CurrentRound::WantedColor())
					continue;										// of another colour
				const auto& way = target->pData()._MovementPos;		// some move
				const Vec3 item = Blend(way.front(), way.back(), std::fmod(0.3f * static_cast<float>(tries), 1.0f)), from = scenario.playerPosition;
				const float beyond = item.z / (from.z - item.z);	// part of the way that is left behind it
				aim = {item.x + (item.x - from.x) * beyond, item.y + 0.15f * static_cast<float>(tries % 5 - 2)};
			}
			++tries;
			Shoot(aim);
			if (Wait([] { return IsShown<SwazzleLevelFail>() || IsShown<SwazzleLevelComplete>() || Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }) && IsShown<SwazzleLevelFail>())
				Scenes::First<SwazzleLevelFail>()->Revive();
		}
		ASSERT_TRUE(IsShown<SwazzleLevelComplete>()) << "level " << level;
		std::cout << "level " << level << ": " << tries << " shots\n";
		Scenes::First<SwazzleLevelComplete>()->Hide(false);
	}
	EXPECT_EQ(Log::pErrors(), 0);
}
