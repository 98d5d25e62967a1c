#include "walks/Walk.h"

#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/versus/TurnBasedMatch.h"
#include "match/versus/TurnBasedResult.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "screens/menu/MainScreen.h"
#include "screens/menu/UiMainMenu.h"

/// A match against a bot, from the main screen on.
struct VersusTest : Walk
{
	void Begin()
	{
		ASSERT_TRUE(WaitForSwipes());
		Scenes::First<MainScreen>()->OnMenuBtnClicked();
		UiMainMenu::Instance()->OnModeSelect(States::TurnBased);
		mMatch = Scenes::First<TurnBasedMatch>();
		ASSERT_TRUE(Wait([&] { return mMatch->pTurns() && mMatch->pTurns()->Turn() == 1; }));
	}
	/// Until the player may kick again, or there is a result.
	bool WaitForTurn(int inTurn)
	{
		return Wait([&] { return IsOver() || (mMatch->pTurns()->Turn() == inTurn && mMatch->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes()); });
	}
	/// From the menu, which the match was entered from.
	static void ReturnToLevel()
	{
		EXPECT_EQ(TarrowFSM::pCurrentStateName(), States::MainMenu);
		UiMainMenu::Instance()->OnBackToPitch();
		ASSERT_TRUE(Wait([] { return StageManager::CurrentMatchType() == MatchType::NewCareerMode && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }));
	}
	bool IsOver() const												{ const auto result = Scenes::First<TurnBasedResult>(); return result && result->isShown; }

	Ref<TurnBasedMatch> mMatch;
};

TEST_F(VersusTest, BothTakeEachFreeKickUntilThereIsAResult)
{
	Begin();
	int turn = 1;
	for (; !IsOver(); ++turn)
	{
		ASSERT_TRUE(WaitForTurn(turn));
		if (!IsOver())
			Shoot(turn % 2 ? Vec2{-2.9f, 1.0f} : Vec2{2.9f, 1.0f});
		ASSERT_LT(turn, 12);
		std::cout << "turn " << turn << ": " << mMatch->pScoreCard()._Score << " : " << mMatch->pOpponent()->Score() << "\n";
		if (!Wait([&] { return IsOver() || mMatch->pTurns()->Turn() > turn; }))
			break;
	}
	ASSERT_TRUE(IsOver());
	EXPECT_EQ(Log::pErrors(), 0);
	const int own = mMatch->pScoreCard()._Score, his = mMatch->pOpponent()->Score();
	const Ref<Player> winner = mMatch->pMatch()->GetWinner();
	EXPECT_EQ(winner == mMatch->pLocalPlayer(), own > his);
	EXPECT_EQ(winner == mMatch->pOpponent(), his > own);
	EXPECT_EQ(mMatch->pMatch()->GetStatus(), TDMatch::Status::Ended);

	mMatch->OnRematch();
	ASSERT_TRUE(Wait([&] { return mMatch->pTurns() && mMatch->pTurns()->Turn() == 1; }));
	mMatch->OnLeave();
	ReturnToLevel();
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusTest, WhoGivesUpSeesHisLevelAgain)
{
	Begin();
	WayOut::Take();
	ReturnToLevel();
	EXPECT_TRUE(Scenes::First<SwazzleGamePlayHud>(true)->isShown);
}

TEST_F(VersusTest, WhoDoesNothingLosesHisKicks)
{
	Begin();
	ASSERT_TRUE(Wait([&] { return mMatch->pScoreCard()._AttemptedShots == 1; }, 60));
	Engine::Advance(2);
	EXPECT_FALSE(Scenes::Find("Gui/StatePanels/Panel - Versus/Row/Time")) << "the countdown is over";
	ASSERT_TRUE(Wait([&] { return IsOver(); }, 250));
	EXPECT_EQ(mMatch->pScoreCard()._AttemptedShots, mMatch->pTurns()->Turn());
	EXPECT_EQ(mMatch->pScoreCard()._Score, 0);
}
