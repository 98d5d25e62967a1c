#include "walks/Walk.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/obstacles/MovingObstacle.h"
#include "gameplay/obstacles/ScenarioObstacles.h"
#include "gameplay/obstacles/WoodenGridObstacle.h"
#include "gameplay/targets/Collectible.h"
#include "gameplay/targets/TargetBoard.h"
#include "match/MatchStateData.h"
#include "match/NextLevel.h"
#include "match/StageManager.h"
#include "modes/league/UiLeaderboard.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/device/Adverts.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Widget.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergyManager.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

#include <set>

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
		if (Wait([] { return Reads("Next") || Reads("Not now"); }) && Reads("Not now"))
			Tap("Not now");											// a gift for a video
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
			for (const char* text : {"GOAL!", "Missed", "Oops!", "Through the ring!", "On target!"})
				if (Reads(text) && read.find(text) == std::string::npos)
					read += text;
			Engine::Advance();
		}
		return read;
	}
};

/// The same levels in each city.
struct RoadWalk : LevelWalk
{
	static constexpr const char* cCities[][4]{{"Paris", "l01a", "l02a", "l03a"}, {"Rio", "c2l1a", "c2l2b", "c2l3a"}, {"New York", "c3l1b", "c3l2a", "c3l3a"}};

	RoadWalk()														{ Adverts::Use<PlaceholderAdverts>(); }

	/// As if all cities before it had been won.
	static void BeginCity(int inCity)
	{
		WaitForSwipes();
		UserData::mPlayer().arenaTier = inCity + 1;
		auto& chapters = UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters;
		chapters.assign(static_cast<size_t>(inCity + 1), {{{}}});
		UserData::AddData("AnnouncedChapter", inCity + 1);
		Begin(inCity == 0 ? 1 : 16 + 5 * inCity);
	}
	static std::string FreeKick()
	{
		WaitForSwipes();
		return Scenes::First<ScenarioLogic>()->pScenarioData()->pName();
	}
	/// Tries all over the goal until it has gone in.
	static void Score()
	{
		SwazzleManager::Instance().userData.Lives = 100;
		for (int i = 0; i < 40; ++i)
		{
			Shoot({static_cast<float>(i % 8) - 3.4f, i / 8 % 2 ? 2.0f : 0.8f});
			if (Scenes::First<ScenarioLogic>()->GoalHappened())
				return;
			Engine::Advance(90);
			if (Reads("Repeat kick"))
				Tap("Repeat kick");
		}
		Need(false, "no way into the goal");
	}
	static void Lose()
	{
		Score();
		Shoot(cOver);
	}
	static void Watch(const std::string& inButton)					{ Tap(inButton); Engine::Advance(400); }
};

TEST_F(RoadWalk, EachCityIsBegunAnewSkippedAndWonAlike)
{
	for (int city = 0; city < 3; ++city)
	{
		const auto [name, first, second, third] = cCities[city];
		BeginCity(city);
		EXPECT_EQ(FreeKick(), first);
		Engine::Advance(30);
		EXPECT_EQ(Reads("Swipe to shoot!"), city == 0) << "only beginners need it";
		for (const char* way : {"Restart level", "Body/Home", "Restart level"})
		{
			Lose();
			Tap(way);
			EXPECT_EQ(FreeKick(), first) << way << ", in " << name;
		}
		Watch("Skip/Button");
		EXPECT_EQ(FreeKick(), second) << name;
		const int coins = SwazzleManager::Instance().userData.TotalCurrency();
		for (int kick = 0; kick < 3; ++kick)
			Score();
		GoOn();
		EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency() - coins, city == 0 ? 20 : 60) << "later levels bring more";
		EXPECT_EQ(FreeKick(), third) << "a tap after the last goal, in " << name;
	}
}

TEST_F(RoadWalk, ALevelThatComesBackUnderANewNumberIsPaidLikeTheNewestOnes)
{
	BeginCity(0);
	LevelRoad::Played().mNumber = 31;
	const int coins = SwazzleManager::Instance().userData.TotalCurrency();
	for (int kick = 0; kick < 3; ++kick)
		Score();
	GoOn();
	EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency() - coins, 60);
}

TEST_F(RoadWalk, TheLastGoalIsCelebratedMoreAlsoAfterASkippedKick)
{
	BeginCity(0);
	Score();
	Shoot(cOver);
	Engine::Advance(120);
	Watch("Body/Skip");
	EXPECT_FALSE(Scenes::Find("GoalHit/Last"));
	EXPECT_EQ(FreeKick(), "l01c");
	Score();
	EXPECT_TRUE(Scenes::Find("GoalHit/Last"));
}

TEST_F(RoadWalk, ResultsOnShowChangeTheirLanguage)
{
	const auto read = [](const std::string& inPanel) {
		std::set<std::string> texts;
		for (const Ref<Label>& label : Scenes::Find("Gui/" + inPanel)->AllBelow<Label>())
			if (label->pObject().pActiveInTree() && label->pText().size() > 4)		// no numbers
				texts.insert(label->pText());
		return texts;
	};
	const auto change = [&](const char* inPanel, const char* inLanguage) {
		const std::set<std::string> before = read(inPanel);
		for (const char* step : {"Bar/Settings", "Frame/Language", inLanguage, "Frame/Close"})
			Tap(step);
		for (const std::string& text : read(inPanel))
			EXPECT_FALSE(before.contains(text)) << text;
	};
	BeginCity(0);
	SwazzleManager::TotalScore(480);
	Lose();
	Need(Wait([] { return Reads("Skip kick"); }), "no result");
	EXPECT_TRUE(Reads("480 points")) << "what he has won so far";
	change("Panel Level Fail", "List/es");
	Tap("Small/Again");
	for (int kick = 0; kick < 3; ++kick)
		Score();
	Need(Wait([] { return Reads("Siguiente"); }), "no way on");
	change("LevelCompleted", "List/en");
}

TEST_F(RoadWalk, WhoEndsTheGameInACityComesBackToIt)
{
	for (int city = 0; city < 3; ++city)
	{
		BeginCity(city);
		Preferences::Save();
		Start();
		EXPECT_EQ(FreeKick(), cCities[city][1]);
	}
}

TEST_F(RoadWalk, ALevelWonAgainBringsNoGiftAndLeadsBackToItsMap)
{
	Begin(5);														// four are won, which brought a gift
	for (const char* step : {"Menu", "MainMenu/Chapters", "Paris", "node1", "Panel- Career pre match/Frame/Play"})
		Tap(step);
	Lose();
	Tap("Restart level");											// this one, not the newest
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	Need(Wait([] { return Reads("Levels"); }), "no way back");
	EXPECT_FALSE(Scenes::Find("Gui/Reward"));
	EXPECT_EQ(SwazzleManager::LevelCompleted(), 4);
	Tap("Levels");
	Await("CareerModeMap");
	const int trophies = SwazzleManager::Instance().userData.trophies;
	for (const char* step : {"node1", "Panel- Career pre match/Frame/Play"})
		Tap(step);
	WaitForSwipes();
	Engine::Advance(60 * 60);										// its clock waits for the first kick, too
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	Need(Wait([] { return Reads("Levels"); }), "no way back");
	EXPECT_EQ(SwazzleManager::Instance().userData.trophies, 2 * trophies);
}

TEST_F(RoadWalk, EnergyWithoutLimitOpensAWonLevelWithoutEnergy)
{
	Begin(5);
	EnergyManager::GetInstance()->SetPlayerCurrentEnergy(0);
	EnergyManager::GetInstance()->AddUnlimitedEnergy(60);
	for (const char* step : {"Menu", "MainMenu/Chapters", "Paris", "node1", "Panel- Career pre match/Frame/Play"})
		Tap(step);
	EXPECT_EQ(FreeKick(), "l01a");
	EXPECT_EQ(EnergyManager::GetInstance()->EnergyCount(), 0);
}

TEST_F(RoadWalk, NobodyIsSoldEnergyForTheLevelThatHeHasForNothing)
{
	Begin(5);
	EnergyManager::GetInstance()->SetPlayerCurrentEnergy(0);
	for (const char* step : {"Menu", "MainMenu/Chapters", "Paris", "node1", "Panel- Career pre match/Frame/Play", "Panel - BuyLives/Frame/Close",
							 "Panel- Career pre match/Frame/Close", "node5"})
		Tap(step);
	See("Panel- Career pre match");
	EXPECT_FALSE(Scenes::Find("Panel- Career pre match/Frame/Play/Energy"));
	Tap("Panel- Career pre match/Frame/Play");
	EXPECT_EQ(FreeKick(), "l05a");
}

TEST_F(RoadWalk, WhoTapsALevelTwiceReadsItsCardBeforeItCostsEnergy)
{
	Begin(4);
	for (const char* step : {"Menu", "MainMenu/Chapters", "Paris"})
		Tap(step);
	Rap("node2", 2, 25);											// "Play" comes there
	See("Panel- Career pre match");
	Engine::Advance(60);
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "CareerModeMap");
}

TEST_F(RoadWalk, AVideoThatOpensAfterThePlayerHasLeftSkipsNothing)
{
	BeginCity(0);
	Lose();
	Engine::Advance(120);
	std::string above;
	const Vec2 home = Find("Body/Home", above).value();
	Rap("Body/Skip", 1, 1);
	Input::FeedPress(1, home);
	Engine::Advance();
	Input::FeedRelease(1, home);
	Engine::Advance(400);
	EXPECT_EQ(FreeKick(), cCities[0][1]);
}

TEST_F(RoadWalk, AKickThatIsSkippedIsNoGoalOnThePlayerCard)
{
	BeginCity(0);
	Lose();
	Engine::Advance(120);
	const int goals = UserData::pInstance()->TotalGoals;
	Watch("Body/Skip");
	WaitForSwipes();
	EXPECT_EQ(UserData::pInstance()->TotalGoals, goals);
	Score();
	EXPECT_EQ(UserData::pInstance()->TotalGoals, goals + 1);
}

TEST_F(RoadWalk, ANewKitIsWornByThePlayersFigureUntilHeHasAnswered)
{
	Begin(4);
	for (const GameItem* ball : BallSystemManager::pBalls())		// else it could be one of them
		SwazzleWardrobe::Own(ball->_id);
	for (const char* kit : {"Away", "Retro", "Mint", "Street", "Beach", "Sunset"})		// the dear ones are given, too
		SwazzleWardrobe::Own(kit);
	for (int kick = 0; kick < 3; ++kick)
		Score();
	See("Gui/Reward");
	Engine::Advance(10);
	Input::Script({ScriptedTouch::Tap(Screen::At({0.5f, 0.2f}))});	// for "Next", which mostly comes there
	Need(Wait([] { return Scenes::Find("KitOnShow/Male"); }, 2), "nobody wears it");
	EXPECT_NE(Scenes::Find("KitOnShow/Male/CharM_TShirt")->Get<SkinnedRenderer>()->pMesh().pName(), "shirt_home_mesh");
	Watch("Reward/Body/Yes");
	See("Gui/Reward_Equip");
	EXPECT_TRUE(Scenes::Find("KitOnShow/Male"));
	Tap("Reward_Equip/Body/No");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("KitOnShow"));
}

TEST_F(RoadWalk, WhoGoesOnBeforeAVideoHasOpenedIsntCalledBack)
{
	Begin(4);
	dynamic_cast<PlaceholderAdverts&>(Adverts::Get()).mSeconds = 15;
	for (int kick = 0; kick < 3; ++kick)
		Score();
	Tap("Reward/Body/Yes");
	GoOn();
	WaitForSwipes();
	Engine::Advance(900);
	EXPECT_FALSE(Scenes::Find("Gui/Reward_Equip"));
	for (int i = 0; i < 2; ++i)
	{
		Lose();
		Tap("Restart level");
	}
	Tap("Skip/Button");
	Tap("Menu");
	Await("MainMenu");
	Engine::Advance(900);
	EXPECT_FALSE(MatchLogic::pIsMatchOngoing());
	Tap("MainMenu/Play");
	EXPECT_EQ(FreeKick(), "l06a");
}

TEST_F(RoadWalk, ANewLevelSpringsOpenOnItsMapOnce)
{
	constexpr const char* cCard = "Gui/Panel- Career pre match";
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	GoOn();
	WaitForSwipes();
	for (const char* step : {"Menu", "MainMenu/Chapters", "Paris"})
		Tap(step);
	Engine::Advance(30);
	EXPECT_TRUE(Scenes::Find("LevelSelection/View/Nodes/node2/Locked")) << "it shakes off its padlock";
	EXPECT_FALSE(Scenes::Find(cCard));
	See(cCard);
	EXPECT_FALSE(Scenes::Find("LevelSelection/View/Nodes/node2/Locked"));
	Engine::Advance(60);
	Press(Key::Escape);
	Engine::Advance(60);
	Press(Key::Escape);
	Tap("Paris");
	Engine::Advance(150);
	EXPECT_FALSE(Scenes::Find(cCard));
}

TEST_F(RoadWalk, ItLeadsOnAsFarAsTheArenaAllowsAndThenToOldLevels)
{
	WaitForSwipes();
	const auto win = [](int inLevels) {
		for (int i = 0; i < inLevels; ++i)
		{
			LevelRoad::Played() = LevelRoad::Next();
			const int after = LevelRoad::NumberAfter();				// as the pitch shows it
			EXPECT_TRUE(LevelRoad::Win(1));
			EXPECT_EQ(LevelRoad::Next().mNumber, after);
			EXPECT_FALSE(LevelRoad::Win(1)) << "once more";
		}
	};
	const auto next = [] { const LevelRoad::Level level = LevelRoad::Next(); return std::array{level.mChapter, level.mNumber}; };
	const auto reachArena = [](int inTier) { UserData::mPlayer().arenaTier = inTier; Preferences::Save(); };
	win(20);
	EXPECT_EQ(next(), (std::array{1, 21}));
	EXPECT_TRUE(LevelRoad::NeedsMedals());
	const int drawn = LevelRoad::Next().mLevel;
	Preferences::Save();
	for (int start = 0; start < 3; ++start, Start(), WaitForSwipes())
		EXPECT_EQ(LevelRoad::Next().mLevel, drawn) << "it can't be chosen by starting again";
	win(2);
	reachArena(2);
	EXPECT_EQ(next(), (std::array{2, 1}));
	win(5);
	EXPECT_EQ(next(), (std::array{1, 28}));
	reachArena(3);
	EXPECT_EQ(next(), (std::array{3, 1}));
	win(4);
	LevelRoad::Played() = LevelRoad::Next();
	LevelRoad::Skip();
	EXPECT_EQ(next(), (std::array{1, 33})) << "the very last one can be skipped, too";
	EXPECT_FALSE(LevelRoad::NeedsMedals()) << "there is no other city";
}

TEST_F(RoadWalk, ACityIsDoneWithItsLastLevelSkipped)
{
	WaitForSwipes();
	for (int level = 0; level < 20; ++level)
	{
		LevelRoad::Played() = LevelRoad::Next();
		LevelRoad::Skip();
	}
	Tap("Menu");
	Tap("MainMenu/Chapters");
	EXPECT_TRUE(Wait([] { return Reads("20/20"); }, 1));
}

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
		Need(Wait([] { return Scenes::First<ScenarioLogic>()->GoalMissHappened(); }), "no end");
		EXPECT_EQ(StageManager::matchStateData().goals(), (kick - 1) % 3 + 1) << "kick " << kick;
	}
}

TEST_F(LevelWalk, GoalsInARowArePraised)
{
	Shoot(cGoal);
	WaitForSwipes();
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen({2.5f, 1.2f, 0})}, 0.2f)});
	EXPECT_TRUE(Wait([] { return Reads("Keep it going!") || Reads("Way to go!") || Reads("Sweet!"); }, 5));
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
	Kick(cGoal);
	EXPECT_FALSE(Reads("GOAL!"));
	EXPECT_TRUE(Reads("0000"));
	EXPECT_EQ(CareerModeUtility::_LastLevelScore(), 0);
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

TEST_F(LevelWalk, WhatIsInTheWayIsGoneWhenTheLevelIsLeft)
{
	const auto isInTheWay = [] {
		return Scenes::First<ScenarioObstacles>() || Scenes::First<MovingObstacle>() || Scenes::First<Collectible>() || Scenes::First<WoodenGridObstacle>() || Scenes::First<TargetBoard>();
	};
	for (const int level : {6, 7, 8, 17, 20})						// the car, boards, rings, planks, and boards that multiply
	{
		Begin(level);
		EXPECT_TRUE(isInTheWay()) << level;
		Tap("Menu");
		Await("MainMenu");
		EXPECT_FALSE(isInTheWay()) << level;
		Tap("MainMenu/Play");
	}
}

TEST_F(LevelWalk, WhereSomethingMustBeHitOnlyThatIsCheered)
{
	Begin(8);														// rings
	const Vec3 ring = Scenes::First<ScenarioLogic>()->pScenarioData()->_CollectibleData.front()._MovementPos.front();
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen({-ring.x, 1.2f, 0})}, 0.2f)});
	const std::string verdict = Verdict();
	EXPECT_TRUE(verdict == "Missed" || verdict == "Oops!") << verdict;
	WaitForSwipes();												// the first miss is free
	Engine::Advance(30);
	Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen(ring)}, 0.2f)});
	EXPECT_EQ(Verdict(), "Through the ring!");
	EXPECT_GT(CareerModeUtility::_LastLevelScore(), 0);
}

TEST_F(LevelWalk, WhatALevelAsksForCountsInNoOtherMode)
{
	for (const int level : {1, 5})									// goals, targets
	{
		Begin(level);
		Shoot(cOver);
		GiveUpForMenu();
		Tap("MainMenu/Points");
		Await("PointCollectingMode");
		WaitForSwipes();
		Engine::Advance(60);
		EXPECT_FALSE(Reads("Hit the target!"));
		for (int goals = 0; goals < 2; goals += Scenes::First<ScenarioLogic>()->GoalHappened())
			Shoot({3.0f, 1.9f});
		EXPECT_TRUE(Scenes::Find("GoalHit/Effect"));
		EXPECT_FALSE(Scenes::Find("GoalHit/Last")) << "that is for the last shot of a level";
		GiveUp();
		Tap("MainMenu/Play");
	}
}

TEST_F(LevelWalk, WhatMustBeHitIsSaidUntilItWasTriedThere)
{
	Begin(5);
	Engine::Advance(60);
	EXPECT_TRUE(Reads("Hit the target!"));
	for (const char* button : {"Bar/Settings", "Frame/Language", "List/es", "Frame/Close"})
		Tap(button);
	Engine::Advance(30);
	EXPECT_TRUE(Reads("¡Dale a la diana!"));
	Tap("MainScreen/Menu/Button");
	Tap("MainMenu/Versus");
	Await("TurnBased");
	Shoot(cGoal);
	GiveUp();
	Tap("MainMenu/Play");
	WaitForSwipes();
	Engine::Advance(60);
	EXPECT_TRUE(Reads("¡Dale a la diana!"));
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
	EXPECT_LE(Time::pReal() - since, 3.5) << "result and league";
}

TEST_F(LevelWalk, TheRingOfAShotIntoTheWallIsGoneWhenTheNextOneWaits)
{
	const auto isNearBy = [] { return Scenes::Find("CloseUp/Camera"); };
	Begin(4);
	Shoot({2.4f, 1.5f});
	Need(Wait(isNearBy, 1) && Wait([&] { return !isNearBy(); }, 2), "no look from near by");
	EXPECT_FALSE(Scenes::Find("Aim/Reticle"));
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

TEST_F(LevelWalk, AThumbThatRestsOnTheScreenKeepsNobodyFromShooting)
{
	Input::FeedPress(7, Screen::At({0.05f, 0.3f}));
	for (int kick = 0; kick < 2; ++kick)
	{
		Shoot(cGoal);
		EXPECT_TRUE(Scenes::First<ScenarioLogic>()->GoalHappened());
		Input::FeedMove(7, Screen::At({0.08f, 0.25f}));				// he takes the phone another way
	}
}

TEST_F(LevelWalk, ASwipeCountsThatBeganAMomentBeforeTheKickerWasReady)
{
	Shoot(cGoal);
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	Need(Wait([&] { return !logic->Kicked(); }), "no second free kick");
	Engine::Advance(60);
	ASSERT_FALSE(Accepts());
	const Vec2 ball = Ball(), end = OnScreen({cGoal.x, cGoal.y, 0});
	Input::FeedPress(1, ball);
	Engine::Advance();
	Input::FeedMove(1, Blend(ball, end, 0.6f));
	WaitForSwipes();
	Engine::Advance(2);
	Input::FeedMove(1, end);
	Engine::Advance();
	Input::FeedRelease(1, end);
	Need(Wait([&] { return logic->GoalMissHappened(); }, 5), "no kick");
	EXPECT_TRUE(logic->GoalHappened());
}

TEST_F(LevelWalk, WhoseTelephoneDiesRightAfterTheLastGoalHasWonTheLevel)
{
	WaitForSwipes();
	const int coins = SwazzleManager::Instance().userData.TotalCurrency();
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	Engine::Advance(12);
	Start();
	WaitForSwipes();
	EXPECT_EQ(SwazzleManager::LevelCompleted(), 1);
	EXPECT_GT(SwazzleManager::TotalScore(), 0);
	EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency(), coins + 20);
	EXPECT_GT(Preferences::Whole(UiLeaderboard::NEW_TROPHIES), 0);
	Begin(4);
	CareerModeUtility::_CareerModeMatch()->CompleteLevel();
	Engine::Advance(60);
	Start();
	WaitForSwipes();
	CareerModeUtility::_CareerModeMatch()->CompleteLevel();
	See("Gui/Reward");												// its gift comes with the next one
	EXPECT_EQ(SwazzleManager::Instance().userData.GetMiscUserData("lastGivenReward").AsText(), "sky") << "it is still his first one";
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

TEST_F(LevelWalk, TheLeagueLetsTheStoreBeAndThenTheWayOnStays)
{
	const auto isOpen = [] { const auto league = Scenes::First<UiLeaderboard>(); return league && league->isShown; };
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	Need(Wait([] { return Reads("Level complete!"); }), "no result");
	Tap("Bar/Coins");
	Engine::Advance(240);
	EXPECT_FALSE(isOpen());
	EXPECT_FALSE(Reads("Next"));
	Tap("Panel - Currency_IAP/Frame/Close");
	Need(Wait(isOpen, 1), "no league");
	Need(Wait([] { return Reads("Next"); }), "no way on");
	std::string above;
	for (int frame = 0; frame < 300; ++frame, Engine::Advance())
		ASSERT_TRUE(frame < 20 || Find("Body/Next", above)) << above;
}

TEST_F(LevelWalk, ALeagueThatWasOpenAllNightShowsTheNewDay)
{
	const auto shown = [] {
		std::string text;
		for (const Ref<Label>& label : Scenes::First<UiLeaderboard>()->AllBelow<Label>())
			text += label->pText() + " ";
		return text;
	};
	const auto open = [] { Tap("League/Button"); Engine::Advance(60); };
	WaitForSwipes();
	SwazzleManager::Instance().userData.trophies = 30;				// the last ones of the table win nothing
	open();
	const std::string yesterday = shown();
	ServerTime::pSettings().mUnixTime += 86400;
	Engine::Advance(2);
	const std::string today = shown();
	EXPECT_NE(today, yesterday);
	Tap("Leaderboard/Body/Close");
	open();
	EXPECT_EQ(shown(), today);
}

TEST_F(LevelWalk, TrophiesAndThePrizeOfALeagueAreBookedOnce)
{
	const auto isOpen = [] { const auto league = Scenes::First<UiLeaderboard>(); return league && league->isShown; };
	const auto win = [] {
		Begin(1);
		for (int kick = 0; kick < 3; ++kick)
			Shoot(cGoal);
		Need(Wait([] { return Reads("Level complete!"); }), "no result");
	};
	win();
	const int each = static_cast<int>(Preferences::Whole(UiLeaderboard::NEW_TROPHIES));
	Start([] { Adverts::Use<PlaceholderAdverts>(); });				// the telephone has died before the league came
	WaitForSwipes();
	auto& player = SwazzleManager::Instance().userData;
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
	for (const auto& [enough, button, prize] : {std::tuple{60, "Collect", 100}, {0, "", 0}, {200, "Video", 300}, {500, "", 200}})
	{
		if (enough > 0)												// for the next league
			player.trophies = enough - each;
		win();
		const int coins = player.TotalCurrency();
		Need(Wait(isOpen), "no league");
		if (prize > 0)
		{
			Engine::Advance(15);
			Input::Script({ScriptedTouch::Tap(Screen::pSize() * 0.5f)});		// away with it, before he has seen what he has won
			if (*button)
				Rap(std::string("Leaderboard/Body/") + button, 2, 6);
			else
			{
				See("Gui/Leaderboard/Body/Collect");
				Press(Key::Escape);
			}
		}
		Need(Wait([&] { return !isOpen(); }), "the league stays");
		EXPECT_EQ(player.TotalCurrency(), coins + prize);
		GoOn();
	}
}

TEST_F(LevelWalk, ThePrizeOfALeagueStaysWhenTheGameEndsBeforeItIsCollected)
{
	WaitForSwipes();
	SwazzleManager::Instance().userData.trophies = 59;
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	Need(Wait([] { return SwazzleManager::Instance().userData.playerLeague == "Amateur"; }), "no promotion");
	Start();
	EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency(), 100 + 20 + 100) << "what he had, the level's and the league's";
}

TEST_F(LevelWalk, TheFireballIsExplainedInTheFirstFreeKickAfterAStart)
{
	WaitForSwipes();
	SwazzleManager::LevelCompleted(3);
	Preferences::Save();
	Start();
	WaitForSwipes();
	EXPECT_TRUE(Wait([] { return Reads("Watch a video and burn through the wall!"); }, 1));
}

TEST_F(LevelWalk, ANumberOfLevelsThatWasDamagedEndsInALevel)
{
	for (const int won : {std::numeric_limits<int>::min(), std::numeric_limits<int>::max()})
	{
		WaitForSwipes();
		SwazzleManager::LevelCompleted(won);
		Preferences::Save();
		Start();
		Shoot(cGoal);
	}
	SwazzleManager::Instance().userData.SetMiscUserData("Drawn_Level", Value::List{SwazzleManager::CurrentLevelNo(), 0});
	Preferences::Save();
	Start();
	Shoot(cGoal);
}

TEST_F(LevelWalk, WhatIsNewInALevelIsSaidBeforeTheFireball)
{
	Begin(18);
	EXPECT_TRUE(Wait([] { return Reads("Bounce it off the board!"); }, 1));
	EXPECT_FALSE(Reads("Watch a video and burn through the wall!"));
}

TEST_F(LevelWalk, AHintGoesWithItsFreeKick)
{
	constexpr const char* cHint = "Watch a video and burn through the wall!";
	Begin(9);
	Shoot(cGoal);
	EXPECT_TRUE(Wait([] { return Reads(cHint); }, 3));				// the second one has a wall
	GiveUp();
	WaitForSwipes();
	EXPECT_FALSE(Reads(cHint));
}

TEST_F(LevelWalk, TheFireballIsOfferedOnceAndAgainToWhoGoesOnMissing)
{
	Begin(4);
	for (const bool isOffered : {true, false, false, true, false})
	{
		WaitForSwipes();
		EXPECT_EQ(Wait([] { return Reads("Watch a video and burn through the wall!"); }, 1), isOffered);
		Shoot(cOver);
	}
}

TEST_F(LevelWalk, NoVideoIsAskedForAFireballThatHasNothingToBurn)
{
	std::string above;
	for (const auto& [level, isOffered] : {std::pair{1, false}, {2, true}, {5, false}, {17, true}})		// an open goal, a keeper, targets, planks
	{
		Begin(level);
		Engine::Advance(30);
		EXPECT_EQ(Find("PowerUps/FireBall", above).has_value(), isOffered) << level;
	}
}

TEST_F(LevelWalk, NobodyIsToldToBurnWhatStoodThereInAnEarlierLevel)
{
	for (const int level : {7, 16, 8})								// a board, a fan; rings alone
		Begin(level);
	for (int kick = 0; kick < 3; ++kick)
	{
		WaitForSwipes();
		Engine::Advance(30);
		EXPECT_FALSE(Reads("Watch a video and burn through the wall!")) << kick;
		Shoot(cOver);
	}
}

TEST_F(LevelWalk, WhoLooksAtKitsIsRemindedToShootAfterwards)
{
	Begin(3);
	Tap("Wardrobe/Button");
	Engine::Advance(500);
	EXPECT_FALSE(Reads("Swipe to shoot!"));
	Press(Key::Escape);
	EXPECT_TRUE(Wait([] { return Reads("Swipe to shoot!"); }, 2));
}

TEST_F(LevelWalk, ARoundThatIsOverCantBeGoneOnWith)
{
	Shoot({2, 1});
	WaitForSwipes();
	CareerModeUtility::_CareerModeMatch()->ForceRoundFail();		// as its clock does
	Need(Wait([] { return Reads("Restart level"); }), "no result");
	EXPECT_FALSE(Reads("Repeat kick") || Reads("Skip kick"));
	Tap("Restart level");
	WaitForSwipes();
	Shoot({2, 1});
	WaitForSwipes();
	Shoot(cOver);
	Need(Wait([] { return Reads("Restart level"); }), "no result");
	EXPECT_TRUE(Reads("Repeat kick") && Reads("Skip kick"));
}
