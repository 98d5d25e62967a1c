#include "walks/Walk.h"

#include "match/cards/AudibleManager.h"
#include "match/versus/TurnBasedHud.h"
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
	/// Takes each of the player's kicks in the same way, and plays each card that is offered, until there is a result.
	static void Play(Vec2 inAim)
	{
		const auto offers = [] { const auto hud = Scenes::First<TurnBasedHud>(); return hud && hud->pOffersCard(); };
		while (!Scenes::Find("Gui/Panel - Versus Result"))
		{
			Need(Wait([&] { return Scenes::Find("Gui/Panel - Versus Result") || IsMyKick() || offers(); }), "no kick and no result");
			if (offers())
				Tap("Panel - Versus/Card");
			else if (IsMyKick())
				Shoot(inAim);
			Engine::Advance();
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

TEST_F(VersusWalk, BothSidesPlayCards)
{
	GoToMatch();
	int mine = 0, his = 0;
	AudibleManager::OnAudibleConsumed().Add(Callback<AudibleType>::Free([&](AudibleType) { ++(Scenes::First<TurnBasedMatch>()->pTurns()->IsLocalPlayerTurn() ? his : mine); }));
	Play(cGoal);
	EXPECT_GE(mine, 2);
	EXPECT_GE(his, 1);
	EXPECT_EQ(Log::pErrors(), 0);
}
