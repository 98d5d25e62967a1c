#include "walks/Walk.h"

#include "app/flow/HomeLogic.h"
#include "player/profile/UserData.h"

TEST_F(Walk, AllRoadsLeadBack)
{
	Shoot(cGoal);
	GiveUpForMenu();
	Tap("MainMenu/Profile");
	See("Gui/OverlayPanels/Panel - Profile");
	Engine::Advance(60);
	Press(Key::Escape);
	Tap("Career");
	Await("Career Map");
	Engine::Advance(200);
	Press(Key::Escape);
	Await("MainMenu");
	Tap("Versus");
	Await("TurnBased");
	Shoot(cGoal);
	GiveUp();
	Await("MainMenu");
	Tap("Career");
	Await("Career Map");
	Tap("Panel - CareerMapHUD/Versus");
	Await("TurnBased");
	Shoot(cGoal);
	GiveUp();
	Await("Career Map");
	Tap("Panel - CareerMapHUD/FreeKick");
	Tap("Panel - FreeKick/Centre/Frame/Close");
	Await("Career Map");
	Tap("Panel - CareerMapHUD/Locker");
	Await("Locker Room");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("Career Map");
	Engine::Advance(120);
	Press(Key::Escape);
	Await("MainMenu");
	Tap("MainMenu/Play");
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(Walk, WhoConnectsInTheMiddleOfTheGamePlaysOn)
{
	Shoot(cGoal);
	Scenes::First<HomeLogic>(true)->HandleOnFacebookPressed();		// no button of today's screens calls it
	Tap("OK");														// there is no network to connect to
	Shoot(cGoal);
}

TEST_F(Walk, TheBackKeyClosesThePause)
{
	Shoot(cGoal);
	Tap("Hud/Pause");
	Press(Key::Escape);
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("Gui/OverlayPanels/Panel - Pause"));
}

TEST_F(Walk, WhoClosesTheWindowKeepsHisGoal)
{
	Shoot(cGoal);
	Scenes::TellQuit();
	Start();
	Await("NewCareerMode");
	EXPECT_EQ(UserData::pInstance()->TotalGoals, 1);
}
