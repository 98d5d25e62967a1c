#include "walks/Walk.h"

#include "app/flow/HomeLogic.h"
#include "platform/core/Time.h"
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
	Rap("Panel - CareerMapHUD/Locker", 1, 1);
	Await("Locker Room");
	EXPECT_FALSE(Scenes::Find("Gui/StatePanels/Hud")) << "the match's buttons flash up";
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

TEST_F(Walk, TheBackKeyPausesAMatchAndLetsItGoOn)
{
	Shoot(cGoal);
	Need(WaitForSwipes(), "no next kick");
	Tap("Hud/Pause");
	for (const float scale : {1.0f, 0.0f, 1.0f, 0.0f})
	{
		Press(Key::Escape);
		Engine::Advance(60);
		EXPECT_EQ(Time::pScale(), scale);
		EXPECT_EQ(static_cast<bool>(Scenes::Find("Gui/OverlayPanels/Panel - Pause")), scale == 0.0f);
	}
}

TEST_F(Walk, WhoClosesTheWindowKeepsHisGoal)
{
	Shoot(cGoal);
	Scenes::TellQuit();
	Start();
	Await("NewCareerMode");
	EXPECT_EQ(UserData::pInstance()->TotalGoals, 1);
}
