#include "monkey/Look.h"
#include "screens/Visits.h"
#include "walks/InCopy.h"
#include "walks/Walk.h"

#include "app/flow/HomeLogic.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/device/Adverts.h"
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
	GiveUp();														// it has begun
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

static void PrintTo(const Visit& inVisit, std::ostream* outText)	{ *outText << inVisit.mName; }

/// On all screens that there are.
struct BackKeyWalk : Walk, testing::WithParamInterface<Visit>
{
	static bool IsAnswered()
	{
		return !InCopy([] {
			std::string answers;
			Ui::OnAnswer().Add(Callback<SceneObject&>::Free([&](SceneObject& inButton) { answers += inButton.pPath(); }));
			Press(Key::Escape);
			return answers;
		}).empty();
	}
	static bool GoesOnByItself()
	{
		constexpr int cSoon = 60;									// frames
		const auto later = [](int inFrames) { return InCopy([=] { Engine::Advance(inFrames); return Look::Now().mWhere; }); };
		return later(0) != later(cSoon);
	}
};

TEST_P(BackKeyWalk, IsNeverDead)
{
	Adverts::Use<PlaceholderAdverts>();
	Random::Seed(1);
	GetParam().mWalk([](const std::string& inScreen) { EXPECT_TRUE(IsAnswered() || GoesOnByItself() || Adverts::Get().pOnScreen()) << inScreen; });
}

INSTANTIATE_TEST_SUITE_P(, BackKeyWalk, testing::ValuesIn(Visit::All()), [](const auto& inInfo) {
	std::string name = inInfo.param.mName;
	std::erase(name, ' ');
	return name;
});
