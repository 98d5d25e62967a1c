#include "walks/Walk.h"

#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/quests/Quest.h"
#include "match/quests/UiObjectivePanel.h"
#include "platform/core/Engine.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

/// A match of a few free kicks, run by its hub.
struct MatchTest : PlayedGame
{
	MatchTest()
	{
		auto match = std::make_shared<MatchData>();
		match->type = MatchType::FTUE;
		match->stage = Stage::Street;
		match->stageModel = "street/Street.vantor3d";
		match->scenarios = {Assets::Find("freekicks/open_goal"), Assets::Find("freekicks/open_goal"), Assets::Find("freekicks/open_goal")};
		mMatch = Asset("match", AssetKind::Data, match);
		StageManager::SetCustomMatchData(mMatch);
		mLogic = Scenes::First<MatchLogic>();
		MatchLogic::OnMatchEnded().Add(*mLogic, [this] { ++mEnded; });
	}

	bool WaitForSwipes(int inScenario)
	{
		return Walk::Wait([&] { return MatchLogic::pIsMatchOngoing() && StageManager::matchStateData().currentScenario() == inScenario && mLogic->scenarioLogic->AcceptingSwipes(); });
	}
	void Shoot(float inHeight)
	{
		Input::Script({ScriptedTouch::Swipe({Screen::At({0.5f, 0.2f}), Screen::At({0.55f, inHeight})}, 0.2f)});
		Walk::Wait([&] { return mLogic->scenarioLogic->GoalMissHappened(); });
	}

	Ref<MatchLogic> mLogic;
	AssetOf<MatchData> mMatch;
	int mEnded = 0;
};

TEST_F(MatchTest, OneFreeKickFollowsTheOtherUntilTheResult)
{
	mLogic->Initialize(mMatch, "", true);
	ASSERT_TRUE(WaitForSwipes(0));
	EXPECT_EQ(mLogic->GetLoadedStage()->pName(), "Street");
	Shoot(0.6f);
	ASSERT_TRUE(WaitForSwipes(1));
	Shoot(0.95f);
	ASSERT_TRUE(WaitForSwipes(2));
	EXPECT_EQ(mEnded, 0);
	Shoot(0.6f);
	ASSERT_TRUE(Walk::Wait([&] { return mEnded > 0; }));
	EXPECT_EQ(StageManager::matchStateData().goals(), 2);
	EXPECT_EQ(StageManager::matchStateData().misses(), 1);
	mLogic->DeInitialize();
	EXPECT_FALSE(MatchLogic::pIsMatchOngoing());
	EXPECT_FALSE(mLogic->GetLoadedStage());
}

TEST_F(MatchTest, ARetakePlaysTheSameFreeKickAgain)
{
	mLogic->Initialize(mMatch, "", true);
	ASSERT_TRUE(WaitForSwipes(0));
	Shoot(0.95f);
	EXPECT_TRUE(mLogic->CanMulligan());
	StageManager::matchStateData().DoMulligan(true, true);
	mLogic->ActivateRetake(true);
	ASSERT_TRUE(WaitForSwipes(0));
	EXPECT_EQ(StageManager::matchStateData().misses(), 0);
	Shoot(0.6f);
	ASSERT_TRUE(WaitForSwipes(1));
	EXPECT_EQ(StageManager::matchStateData().goals(), 1);
}

TEST_F(MatchTest, TheFreeKickBeginsWhenTheObjectivesHaveBeenRead)
{
	StageManager::CurrentMatchType(MatchType::NewCareerMode);
	ScenarioLogic& scenario = *mLogic->scenarioLogic;
	ASSERT_TRUE(Walk::Wait([&] { return scenario.AcceptingSwipes(); }));	// the run-up of the game's start is over
	scenario.Initialize(mMatch->scenarios.front(), nullptr, true, false);
	EXPECT_FALSE(Walk::Wait([&] { return scenario.AcceptingSwipes(); }));
	UiObjectivePanel::OnObjectiveUIClosed()();
	ASSERT_TRUE(Walk::Wait([&] { return scenario.AcceptingSwipes(); }));
	EXPECT_FALSE(QuestTimer::pStartTimer());
	Shoot(0.6f);
	EXPECT_TRUE(QuestTimer::pStartTimer());
}

TEST_F(MatchTest, TheKickerIsBackForTheBonusShot)
{
	StageManager::CurrentMatchType(MatchType::Career);
	ScenarioLogic& scenario = *mLogic->scenarioLogic;
	scenario.player->pObject().pActive(false);						// while its multiplier was counted
	scenario.Initialize(mMatch->scenarios.front(), nullptr, false, true);
	EXPECT_TRUE(Walk::Wait([&] { return scenario.AcceptingSwipes(); }));
}
