#include "walks/Walk.h"

#include "match/StageManager.h"
#include "match/versus/TurnBasedMatch.h"
#include "ui/messages/UiTransitionPanel.h"

/// Matches against others, by touches alone.
struct VersusWalk : Walk
{
	static void GoToMatch()
	{
		Shoot(cGoal);
		Tap("Hud/Pause");
		Tap("Give up");
		Tap("Menu");
		Await("MainMenu");
		Tap("Versus");
		Await("TurnBased");
	}
	/// Takes each of the player's kicks in the same way until there is a result.
	static void Play(Vec2 inAim)
	{
		while (!Scenes::Find("Gui/Panel - Versus Result"))
		{
			Need(Wait([] { return Scenes::Find("Gui/Panel - Versus Result") || IsMyKick(); }), "no kick and no result");
			if (IsMyKick())
				Shoot(inAim);
		}
	}
	static bool IsMyKick()
	{
		const Ref<TurnBasedMatch> match = Scenes::First<TurnBasedMatch>();
		return match->pTurns() && match->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes();
	}
};

TEST_F(VersusWalk, WhoGoesBackWhileTheMatchLoadsCanPlayOn)
{
	Shoot(cGoal);
	Tap("Hud/Pause");
	Tap("Give up");
	Tap("Menu");
	Await("MainMenu");
	Tap("Versus");
	Press(Key::Escape);
	Engine::Advance(120);
	EXPECT_FALSE(UiTransitionScreen::Instance()->isShown);
	Tap("Hud/Pause");
	Tap("Give up");
	Await("NewCareerMode");
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, TheResultStaysUntilThePlayerLeaves)
{
	GoToMatch();
	Play(cGoal);
	Engine::Advance(60 * 20);
	Need(Scenes::Find("Gui/Panel - Versus Result").Get(), "the result has gone");
	Tap("To the levels");
	Await("NewCareerMode");
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}
