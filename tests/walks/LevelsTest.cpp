#include "walks/Walk.h"

#include "gameplay/defenders/Defender.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/kick/AimControlManager.h"
#include "match/NextLevel.h"
#include "modes/league/UiLeaderboard.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Widget.h"
#include "player/levels/SwazzleManager.h"

/// The levels of the first screen.
struct LevelWalk : Walk
{
	static bool Accepts()											{ const auto l = Scenes::First<ScenarioLogic>(); return l && MatchLogic::pIsMatchOngoing() && l->AcceptingSwipes(); }
	static void WaitForSwipes()										{ Need(Wait(Accepts), "no swipes"); }
	/// As if all levels before it had been won.
	static void Begin(int inLevel)
	{
		WaitForSwipes();
		SwazzleManager::LevelCompleted(inLevel - 1);
		NextLevel::Get().mGoOn();
		Engine::Advance(10);
		WaitForSwipes();
	}
	static void GoOn()
	{
		Need(Wait([] { return Reads("Next"); }), "no way on");
		Tap("Next");
	}
	static bool Reads(const std::string& inText)
	{
		return std::ranges::any_of(Scenes::All<Label>(), [&](const Ref<Label>& inLabel) { return inLabel->pText() == inText; });
	}
	static Vec2 OnScreen(Vec3 inPlace)								{ return Camera::pMain()->WorldToScreen(inPlace).XY(); }
	static Vec2 Ball()												{ return OnScreen(Scenes::First<ScenarioLogic>()->pScenarioData()->playerPosition + Vec3{0, 0.11f, 0}); }
	/// Waits for the verdict, and notes what is written meanwhile and shortly after.
	static std::string Verdict()
	{
		std::string read;
		Wait([] { return Scenes::First<ScenarioLogic>()->GoalMissHappened(); });
		for (int frame = 0; frame < 60; ++frame)
		{
			for (const char* text : {"GOAL!", "Missed", "Through the ring!", "On target!"})
				if (Reads(text) && read.find(text) == std::string::npos)
					read += text;
			Engine::Advance();
		}
		return read;
	}
};

TEST_F(LevelWalk, TheHandCanBeCopiedAndScores)
{
	constexpr Vec3 cTip{-11.5f, 53.7f, 0.0f};						// of its finger
	for (int kick = 1; kick <= 6; ++kick)
	{
		if (kick == 4)
			GoOn();
		WaitForSwipes();
		std::vector<Vec2> way;
		Need(Wait([] { return Reads("Swipe to shoot!"); }, 1), "no hint");
		const Ref<SceneObject> finger = Scenes::Find("Tutorial/Hand/Finger");
		for (int frame = 0; frame < 200 && (way.empty() || finger->Get<Widget>()->pColor().a > 0.5f); ++frame)
		{
			if (finger->Get<Widget>()->pColor().a > 0.5f)
				way.push_back(Ui::pCamera()->WorldToScreen(finger->pTransform().ToWorld(cTip)).XY());
			Engine::Advance();
		}
		Input::Script({ScriptedTouch::Swipe(way, 0.3f)});
		EXPECT_EQ(Verdict(), "GOAL!") << "kick " << kick;
	}
}

TEST_F(LevelWalk, ASwipeMayBeginWellBesideTheBall)
{
	WaitForSwipes();
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball() + Vec2{0.3f * Screen::pSize().x, 0}, OnScreen({-2.5f, 1.2f, 0})}, 0.2f)});
	EXPECT_EQ(Verdict(), "GOAL!");
}

TEST_F(LevelWalk, ASecondFingerChangesNoSwipe)
{
	WaitForSwipes();
	Engine::Advance(30);
	const Vec2 above = OnScreen({0, 6, 0});
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen({2.5f, 1.2f, 0})}, 0.2f), {{{0.1f, above}, {0.6f, above}}}});
	EXPECT_EQ(Verdict(), "GOAL!");
}

TEST_F(LevelWalk, ALevelBeginsWithAnEmptyBoard)
{
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	GoOn();
	WaitForSwipes();
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen({2.9f, 1.2f, 0})}, 0.2f)});
	Need(Wait([] { return Scenes::First<ScenarioLogic>()->Kicked(); }), "no kick");
	EXPECT_FALSE(Reads("GOAL!"));
	EXPECT_TRUE(Reads("0000"));
}

TEST_F(LevelWalk, TheWindLiesWhenItsFreeKickIsOver)
{
	const auto expectWind = [](bool inBlows) {
		for (const char* sign : {"Wind/Signs", "Gui/Panel - Wind"})
			EXPECT_EQ(static_cast<bool>(Scenes::Find(sign)), inBlows) << sign;
	};
	Begin(10);
	float aim = -3.5f;
	do
		Shoot({aim += 0.5f, 1.2f});
	while (Verdict() != "GOAL!");
	Shoot(cOver);
	Need(Wait([] { return Reads("Repeat kick"); }), "the miss is free");
	Engine::Advance(60);
	expectWind(false);
	Tap("Repeat kick");
	WaitForSwipes();
	expectWind(true);
}

TEST_F(LevelWalk, WhereSomethingMustBeHitOnlyThatIsCheered)
{
	Begin(8);														// rings
	const Vec3 ring = Scenes::First<ScenarioLogic>()->pScenarioData()->_CollectibleData.front()._MovementPos.front();
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen({-ring.x, 1.2f, 0})}, 0.2f)});
	EXPECT_EQ(Verdict(), "Missed");
	WaitForSwipes();												// the first miss is free
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen(ring)}, 0.2f)});
	EXPECT_EQ(Verdict(), "Through the ring!");
	EXPECT_GT(CareerModeUtility::_LastLevelScore(), 0);
}

TEST_F(LevelWalk, NobodyWaitsLongForTheNextKickOrLevel)
{
	WaitForSwipes();
	EXPECT_LE(Time::pReal(), 1.0) << "since the start of the game";
	Shoot(cGoal);
	double since = Time::pReal();
	EXPECT_TRUE(Scenes::Find("CloseUp/Camera")) << "meanwhile the goal is seen from behind the net";
	WaitForSwipes();
	EXPECT_LE(Time::pReal() - since, 2.2);
	EXPECT_FALSE(Scenes::Find("CloseUp/Camera"));
	EXPECT_EQ(Time::pScale(), 1.0f);
	Shoot(cGoal);
	Shoot(cGoal);
	since = Time::pReal();
	Need(Wait([] { return Reads("Next"); }), "no way on");
	EXPECT_LE(Time::pReal() - since, 1.5);
}

TEST_F(LevelWalk, WhoPullsTheBallBackAimsAndThenSwipes)
{
	Need(Wait([] { return AimControlManager::Instance(); }), "no pitch");
	AimControlManager::Instance()->SubscribeEvents();				// as the scene does where `_DragToAim` is set
	WaitForSwipes();
	Engine::Advance(30);
	const auto place = [](const char* inName) { return Ui::pCamera()->WorldToScreen(Scenes::Find("Gui/Panel - Aim")->Child(inName)->pTransform().pPosition()).XY(); };
	const Vec2 ball = Ball(), before = place("Aim");
	EXPECT_LT(Distance(place("Control"), ball), 10.0f);
	Input::Script({ScriptedTouch::Swipe({ball, ball + Vec2{-20, -60}}, 0.3f)});
	Engine::Advance(40);
	EXPECT_GT(place("Aim").x, before.x + 20.0f) << "it goes to the other side";
	EXPECT_FALSE(Scenes::First<ScenarioLogic>()->Kicked());

	Shoot({2, 1});
	EXPECT_TRUE(Scenes::First<ScenarioLogic>()->GoalHappened());
	WaitForSwipes();
	Engine::Advance(30);
	EXPECT_LT(Distance(place("Control"), Ball()), 10.0f) << "ready for the next aim";
}

TEST_F(LevelWalk, WallAndKeeperStayBehindTheResult)
{
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	Need(Wait([] { return Reads("Level complete!"); }), "no result");
	Engine::Advance(30);
	EXPECT_FALSE(Scenes::All<Defender>().empty());
	EXPECT_TRUE(Scenes::First<GoalieController>());
}

TEST_F(LevelWalk, TheLeagueLeavesByATapOrByItself)
{
	const auto isOpen = [] { const auto league = Scenes::First<UiLeaderboard>(); return league && league->isShown; };
	for (const bool taps : {true, false})
	{
		Begin(1);
		for (int kick = 0; kick < 3; ++kick)
			Shoot(cGoal);
		Need(Wait(isOpen), "no league");
		Engine::Advance(15);
		if (taps)
			Input::Script({ScriptedTouch::Tap(Screen::pSize() * 0.5f)});
		EXPECT_TRUE(Wait([&] { return !isOpen(); }, taps ? 0.2f : 2.0f)) << (taps ? "tapped" : "left alone");
		GoOn();
	}
}

TEST_F(LevelWalk, TrophiesAndThePrizeOfALeagueAreBookedOnce)
{
	WaitForSwipes();
	const auto& player = SwazzleManager::Instance().userData;
	const auto isOpen = [] { const auto league = Scenes::First<UiLeaderboard>(); return league && league->isShown; };
	const auto win = [] {
		Begin(1);
		for (int kick = 0; kick < 3; ++kick)
			Shoot(cGoal);
		Need(Wait([] { return Reads("Next"); }), "no way on");
	};
	win();
	const int each = static_cast<int>(Preferences::Whole(UiLeaderboard::NEW_TROPHIES));
	GoOn();															// before the league has come
	for (const int trophies : {2 * each, 3 * each})
	{
		win();
		Need(Wait(isOpen) && Wait([&] { return !isOpen(); }), "no league");
		EXPECT_EQ(player.trophies, trophies);
		GoOn();
	}
	Begin(1);
	Shoot(cGoal);
	Engine::Advance(60 * 60);										// who takes his time gets fewer
	Shoot(cGoal);
	Shoot(cGoal);
	Need(Wait(isOpen) && Wait([&] { return !isOpen(); }), "no league");
	EXPECT_LT(player.trophies, 4 * each);
	GoOn();
	SwazzleManager::Instance().userData.trophies = 60 - each;		// now they are enough for the next league
	for (const int prize : {100, 0})
	{
		win();
		const int coins = player.TotalCurrency();
		Need(Wait(isOpen), "no league");
		if (prize > 0)
			Tap("Leaderboard/Body/Collect");
		Need(Wait([&] { return !isOpen(); }), "the league stays");
		EXPECT_EQ(player.TotalCurrency(), coins + prize);
		GoOn();
	}
}

TEST_F(LevelWalk, TheFireballIsExplainedInTheFirstFreeKickAfterAStart)
{
	WaitForSwipes();
	SwazzleManager::LevelCompleted(3);
	SwazzleManager::Save();
	Start();
	WaitForSwipes();
	EXPECT_TRUE(Wait([] { return Reads("Burn through the wall!"); }, 1));
}

TEST_F(LevelWalk, ARoundThatIsOverCantBeGoneOnWith)
{
	Shoot({2, 1});
	WaitForSwipes();
	CareerModeUtility::_CareerModeMatch()->ForceRoundFail();		// as its clock does
	Need(Wait([] { return Reads("Restart level"); }), "no result");
	EXPECT_FALSE(Reads("Repeat kick") || Reads("Skip shot"));
	Tap("Restart level");
	WaitForSwipes();
	Shoot({2, 1});
	WaitForSwipes();
	Shoot(cOver);
	Need(Wait([] { return Reads("Restart level"); }), "no result");
	EXPECT_TRUE(Reads("Repeat kick") && Reads("Skip shot"));
}
