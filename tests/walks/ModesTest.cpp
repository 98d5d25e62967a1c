#include "walks/Walk.h"

#include "framework/sound/AudioController.h"
#include "gameplay/goal/Goal.h"
#include "match/MatchData.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/versus/TurnBasedMatch.h"
#include "modes/bonus/FreeKickMiniGamePanel.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/device/Device.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Widget.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

namespace
{
	struct Phone : Device
	{
		bool pOnline() override										{ return mOnline; }
		bool mOnline = true;
	};

	/// Every mode has a button, and a way back to the first screen.
	struct ModesWalk : Walk
	{
		/// All that is on show before the first kick.
		static std::vector<std::string> FirstScreen()
		{
			Need(Wait([] { return TarrowFSM::pCurrentStateName() == "NewCareerMode" && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no free kick waits");
			Engine::Advance(90);
			std::vector<std::string> shown;
			for (const char* parent : {"Gui/StatePanels", "Gui/OverlayPanels", "MainScreen"})
				if (const Ref<SceneObject> object = Scenes::Find(parent))
					for (SceneObject* part : object->pChildren())
						if (part->pActiveInTree())
							shown.push_back(part->pName());
			return shown;
		}
		static void OpenMenu()
		{
			Tap("Menu");
			Await("MainMenu");
			Engine::Advance(60);
		}
		/// From the menu to the pitch, which is as it was.
		static void LeaveMenu(const std::vector<std::string>& inBefore)
		{
			Await("MainMenu");
			Engine::Advance(60);
			Tap("MainMenu/Play");
			EXPECT_EQ(FirstScreen(), inBefore);
			Shoot(cGoal);
			EXPECT_EQ(Log::pErrors(), 0);
		}
		/// From the menu to the career's map, into its free rush and back.
		static void RushToMap()
		{
			Tap("MainMenu/Career");
			Await("Career Map");
			Engine::Advance(120);
			Tap("Panel - CareerMapHUD/Rush");
			Tap("Panel - Rush/Frame/Play/Button");
			Shoot(cGoal);
			GiveUp();
			Tap("Panel - Rush/Frame/Close");
			Await("Career Map");
			Engine::Advance(120);
		}
		static void PauseInFlight(Vec2 inAim)						{ Kick(inAim); Press(Key::Escape); }
		static void WinChapterOne()
		{
			auto& chapters = UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters;
			chapters.resize(2);
			chapters[0].levels.assign(20, {5000});
			chapters[1].levels.resize(1);
		}
		/// Drags the map until the level can be tapped.
		static void TapLevel(const std::string& inNode, float inDrag)
		{
			std::string above;
			const Vec2 middle = Screen::At({0.5f, 0.5f});
			for (int i = 0; i < 10 && !Find(inNode, above); ++i)
			{
				Input::Script({ScriptedTouch::Swipe({middle, middle + Vec2{0, inDrag * middle.y}}, 0.3f)});
				Engine::Advance(90);
			}
			Tap(inNode);
		}
		static void PlayChosenLevel()
		{
			Tap("Panel- Career pre match/Frame/Play");
			Await("NewCareerMode");
			Shoot(cGoal);
			GiveUp();
			Await("CareerModeMap");
			Engine::Advance(60);
		}
	};
}

TEST_F(ModesWalk, TheRushLeadsBackToItsStartScreenAndTheMenu)
{
	const auto before = FirstScreen();
	OpenMenu();
	Tap("MainMenu/Rush");
	Await("Vrask Pre Match");
	Tap("Panel - Rush/Frame/Play/Button");
	Await("Vrask");
	const auto height = [] { const auto step = Scenes::Find("Panel - CountDown/Step"); return step ? step->Get<Widget>()->pHeight() * step->pTransform().pLocalScale().y : 0.0f; };
	EXPECT_TRUE(Wait([&] { return height() > 200.0f; }, 2)) << "the countdown is too small to be seen";
	while (StageManager::matchStateData().goals() == 0)				// some keepers are good
		Shoot(cGoal);
	Tap("Hud/Pause");
	Engine::Advance(30);
	std::string above;
	EXPECT_FALSE(Find("Restart", above)) << "the clock can't be set back";
	Tap("Give up");
	Await("Vrask Pre Match");
	EXPECT_EQ(UserData::GetSoftcurrency(), 3) << "each goal counts, also his who leaves early";
	Tap("Panel - Rush/Frame/Close");
	Await("MainMenu");
	Tap("MainMenu/Career");
	Await("Career Map");
	Engine::Advance(120);
	EXPECT_TRUE(Scenes::Find("Gui/StatePanels/Panel - CareerMapHUD/Rush/Time")) << "until the next one is free";
	MatchLogic::OnMatchEnded()();									// of any other match
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "Career Map");
	Press(Key::Escape);
	LeaveMenu(before);
}

TEST_F(ModesWalk, OnlyTheFreeRushPaysForItsGoals)
{
	FirstScreen();
	OpenMenu();
	Tap("MainMenu/Rush");
	UserData::pInstance()->AddHardCurrency(6);
	const int before = UserData::GetSoftcurrency();
	int goals = 0;
	Goal::OnGoal().Add(Callback<Ref<Body>>::Free([&](Ref<Body>) { ++goals; }));
	for (const char* way : {"Play/Button", "Wait/Retry"})
	{
		const int gems = UserData::GetHardcurrency();
		Tap(std::string("Panel - Rush/Frame/") + way);
		Await("Vrask");
		goals = 0;
		while (goals == 0)											// its free kicks are drawn, and some keepers are good
			Shoot(cGoal);
		Need(Wait([] { return TarrowFSM::pCurrentStateName() == "Vrask Pre Match"; }, 200), "the clock stands");
		EXPECT_EQ(UserData::GetHardcurrency(), way == std::string("Play/Button") ? gems : gems - 2);
		EXPECT_EQ(UserData::GetSoftcurrency(), before + 3) << way;
		EXPECT_TRUE(Scenes::Find("Panel - Rush/Frame/Score"));
	}
	Tap("Panel - Rush/Frame/Wait/Retry");
	Await("Vrask");
	GiveUp();
	Await("Vrask Pre Match");
	EXPECT_FALSE(Scenes::Find("Panel - Rush/Frame/Score")) << "of the rush before";
	const std::string invitation = Scenes::Find("Panel - Rush/Frame/Again")->Get<Label>()->pText();
	EXPECT_TRUE(invitation.ends_with("Best " + std::to_string(UserData::GetInt("VraskBestScore", 0)))) << invitation;

	Tap("Panel - Rush/Frame/Wait/Retry");
	Shoot(cGoal);
	UserData::AddData("NextPlayTime", "2020-01-01T00:00:00");		// the four hours end before this one does
	Need(Wait([] { return TarrowFSM::pCurrentStateName() == "Vrask Pre Match"; }, 200), "the clock stands");
	Engine::Advance(120);
	EXPECT_TRUE(Scenes::Find("Panel - Rush/Frame/Play/Button") && Scenes::Find("Panel - Rush/Frame/Score")) << "he has paid for it";
	Tap("Panel - Rush/Frame/Close");
	Tap("MainMenu/Rush");
	EXPECT_TRUE(Scenes::Find("Panel - Rush/Frame/Play/About") && !Scenes::Find("Panel - Rush/Frame/Score"));
}

TEST_F(ModesWalk, TheBallThatFliesWhenARushEndsStillCounts)
{
	FirstScreen();
	OpenMenu();
	Tap("MainMenu/Rush");
	Tap("Panel - Rush/Frame/Play/Button");
	Await("Vrask");
	Shoot(cGoal);
	int goals = StageManager::matchStateData().goals();
	Goal::OnGoal().Add(Callback<Ref<Body>>::Free([&](Ref<Body>) { ++goals; }));
	Need(Wait([] { return StageManager::matchStateData().TimeRemaining() < 1.1f; }, 200), "the clock stands");
	Shoot(cGoal);
	EXPECT_TRUE(Scenes::Find("Panel - CountDown/TimesUp"));
	See("Panel - Rush/Frame/Score");
	EXPECT_EQ(UserData::GetSoftcurrency(), 3 * goals);
}

TEST_F(ModesWalk, WhoLosesTheNetworkWhileHisRushLoadsIsTold)
{
	Phone& phone = Device::Use<Phone>();
	OpenMenu();
	Tap("MainMenu/Rush");
	Engine::Advance(60);
	std::string above;
	const auto play = Find("Panel - Rush/Frame/Play/Button", above);
	Input::FeedPress(1, play.value());
	Engine::Advance();
	Input::FeedRelease(1, *play);
	phone.mOnline = false;
	Engine::Advance(60);
	Tap("NoInternet/Okay");
	Await("MainMenu");
}

TEST_F(ModesWalk, WhoLosesTheNetworkInARushKeepsItsCash)
{
	Phone& phone = Device::Use<Phone>();
	FirstScreen();
	OpenMenu();
	Tap("MainMenu/Rush");
	Tap("Panel - Rush/Frame/Play/Button");
	Await("Vrask");
	do																// some keepers are good
		Shoot(cGoal);
	while (StageManager::matchStateData().goals() == 0);
	phone.mOnline = false;
	See("NoInternet/Okay");
	EXPECT_TRUE(Scenes::Find("NoInternet/Description")->Get<Label>()->pText().ends_with("With OK you leave."));
	Tap("NoInternet/Okay");
	Await("MainMenu");
	EXPECT_EQ(UserData::GetSoftcurrency(), 3);

	phone.mOnline = true;
	for (const char* step : {"MainMenu/Rush", "Wait/Retry", "Panel - StorePopup/Frame/Store", "Panel - Purchase/Frame/Tab1", "Grid1/Pack/Buy"})
		Tap(step);
	phone.mOnline = false;
	Tap("NoInternet/Okay");
	Tap("MainMenu/Purses/Cash");									// the store lies no longer before it
	EXPECT_FALSE(Scenes::Find("Panel - Purchase/Confirm"));
}

TEST_F(ModesWalk, ADateThatWasAheadLocksNothing)
{
	const auto onMap = [](const char* inTimer) { return static_cast<bool>(Scenes::Find(std::string("Gui/StatePanels/Panel - CareerMapHUD/") + inTimer)); };
	const auto openMap = [] { OpenMenu(); Tap("MainMenu/Career"); Await("Career Map"); Engine::Advance(120); };
	FirstScreen();
	ServerTime::pSettings().mUnixTime += 30 * 86400;				// the device's date is wrong
	OpenMenu();
	Tap("MainMenu/FreeKick");
	Tap("Panel - FreeKick/Centre/Frame/First/Play");
	Shoot(cGoal);
	const auto shows = [](const char* inPart) { return static_cast<bool>(Scenes::Find(std::string("Gui/StatePanels/Panel - FreeKick/Centre/Frame/") + inPart)); };
	Need(Wait([&] { return shows("Won") || shows("Missed"); }), "no result");
	Tap(shows("Won") ? "Won/Collect" : "Panel - FreeKick/Centre/Frame/Close");
	Await("MainMenu");
	Engine::Advance(60);
	RushToMap();
	EXPECT_TRUE(onMap("Rush/Time") && onMap("FreeKick/Time"));

	Start();														// and right again
	openMap();
	EXPECT_FALSE(onMap("Rush/Time"));
	EXPECT_FALSE(onMap("FreeKick/Time"));
	Tap("Panel - CareerMapHUD/Rush");
	Tap("Panel - Rush/Frame/Play/Button");
	Await("Vrask");
}

TEST_F(ModesWalk, TheFreeKickPaysWhatItPromises)
{
	const auto before = FirstScreen();
	OpenMenu();
	Tap("MainMenu/Cards");											// its screen stays, and isn't asked
	Tap("Panel - FreeKickMiniGame/Box/Frame/Close");
	Await("MainMenu");
	Engine::Advance(60);
	const int coins = UserData::GetSoftcurrency();
	const float view = Camera::pMain()->pFieldOfView();
	Tap("MainMenu/FreeKick");
	Await("FreeKick");
	Tap("Panel - FreeKick/Centre/Frame/First/Play");
	const auto shows = [](const char* inPart) { return static_cast<bool>(Scenes::Find(std::string("Gui/StatePanels/Panel - FreeKick/Centre/Frame/") + inPart)); };
	for (int i = 0; i < 10 && !shows("Won"); ++i)					// some are hard
	{
		Shoot(i % 2 ? Vec2{2.9f, 1.9f} : Vec2{-2.9f, 1.9f});
		Need(Wait([&] { return shows("Won") || shows("Missed"); }), "no result");
		if (shows("Missed"))
			Tap("Panel - FreeKick/Centre/Frame/Missed/Again");
	}
	EXPECT_TRUE(shows("Won/Time"));
	ServerTime::pSettings().mUnixTime += 900;
	Engine::Advance(120);
	EXPECT_FALSE(shows("Won/Time")) << "the next one waits no longer";
	Tap("Panel - FreeKick/Centre/Frame/Won/Collect");
	Await("MainMenu");
	EXPECT_EQ(UserData::GetSoftcurrency(), coins + 25);
	EXPECT_TRUE(UserData::HasKey("FreeKeyTimer")) << "the next one takes its time";
	EXPECT_FALSE(UserData::HasKey("TotalShots")) << "its goals don't count, so its misses don't either";
	Engine::Advance(60);
	EXPECT_EQ(Camera::pMain()->pFieldOfView(), view) << "the menu shows more than its ground";
	LeaveMenu(before);
}

TEST_F(ModesWalk, AFreeKickCanBeGivenUp)
{
	const auto before = FirstScreen();
	OpenMenu();
	for (int i = 0; i < 2; ++i)
	{
		Tap("MainMenu/FreeKick");
		Tap("Panel - FreeKick/Centre/Frame/First/Play");
		Need(Wait([] { return Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no swipes");
		GiveUp();
		Await("MainMenu");
		Engine::Advance(60);
	}
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	PauseInFlight({-5.5f, 3.0f});
	Start();														// he has seen it fly wide
	OpenMenu();
	EXPECT_FALSE(Scenes::Find("MainMenu/Cards/Star")) << "there is one free game a day";
	LeaveMenu(before);
}

TEST_F(ModesWalk, TheCardGameGivesItsPrizeToWhoStops)
{
	const auto before = FirstScreen();
	OpenMenu();
	Tap("MainMenu/Cards");
	Await("FreeKick");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	const auto shows = [](const char* inPart) { return static_cast<bool>(Scenes::Find(std::string("Gui/StatePanels/Panel - FreeKickMiniGame/Box/Frame/") + inPart)); };
	FreeKickManager& game = *FreeKickManager::pInstance();
	while (game.pRewardIndex() < 2)									// a joker goes on without a prize
	{
		Shoot({-2.6f, 0.75f});
		Need(Wait([&] { return Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "the chain doesn't go on");
	}
	using enum CurrencyType;
	const auto drawsBag = [&] {
		bool found = false;
		for (int i = 0; i < 500; ++i)
			found |= game.DrawPrize()->Type == Bag;
		return found;
	};
	EXPECT_TRUE(drawsBag()) << "in the third round";
	const Inventory owned = UserData::mPlayer().inventory;
	for (const char* ball : {"classic", "sky", "meadow"})
		UserData::mPlayer().inventory[ball] = {ball, 3, 0, "Ball"};
	EXPECT_FALSE(drawsBag()) << "he has all of its cards";
	UserData::mPlayer().inventory = owned;
	game.pRewardsCollects = {{{}, 100, SoftCurrency}, {{}, 5, HardCurrency}, {{}, 1, Bag, "common"}, {{}, 1, Bag, "premium"}};
	Scenes::First<FreeKickMiniGamePanel>()->SetMilestone();
	const auto bar = [](const char* inPart) { return Scenes::Find(std::string("Panel - FreeKickMiniGame/Progress/Bar/") + inPart); };
	EXPECT_TRUE(bar("2/Won/Sign") && bar("2/Won/Sign")->Get<Sprite>()->pName() == "gem") << "5 of what?";
	EXPECT_TRUE(bar("Bags/Value") && bar("Bags/Value")->Get<Label>()->pText() == "1");
	const auto books = [] { const LocalPlayerData& p = UserData::mPlayer(); return std::array{p.softCurrency, p.hardCurrency, p.inventory.at("classic").owned}; };
	const auto had = books(), has = std::array{had[0] + 100, had[1] + 5, had[2] + 3};
	GiveUp();
	game.OnQuitClicked();
	EXPECT_EQ(books(), has) << "whatever becomes of the screen";
	Engine::Advance(60);
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Done/Collect");
	EXPECT_EQ(books(), has);
	double wait = 0;
	game.onMiniGameTimerUpdate.Add(Callback<double>::Free([&](double inSeconds) { wait = inSeconds; }));
	Engine::Advance(300);
	EXPECT_NEAR(wait, 20 * 3600, 60) << "who comes earlier the next day can play, too";
	const auto area = [](const char* inPart) { return Scenes::Find(std::string("Panel - Events Reward Screen/Box/") + inPart)->Below<Widget>()->ScreenBounds(); };
	EXPECT_FALSE(area("Cards/ItemReward").Overlaps(area("Title"))) << "the balls of two bags hide what is written there";
	Tap("Panel - Events Reward Screen/Touch");
	if (shows("Close"))
		Tap("Panel - FreeKickMiniGame/Box/Frame/Close");
	LeaveMenu(before);
}

TEST_F(ModesWalk, TheCardGameEndsWhereItSaysAndPaysOnce)
{
	FirstScreen();
	OpenMenu();
	Tap("MainMenu/FreeKick");										// its screen stays, and pays nothing
	Tap("Panel - FreeKick/Centre/Frame/Close");
	Await("MainMenu");
	const auto shows = [](const char* inPart) { return static_cast<bool>(Scenes::Find(std::string("Gui/StatePanels/Panel - FreeKickMiniGame/Box/Frame/") + inPart)); };
	const int cash = UserData::GetSoftcurrency();
	FreeKickManager& game = *FreeKickManager::pInstance();
	const auto winCard = [&] {
		for (game.Reset(); game.pRewardIndex() == 0;)				// there are jokers
			Shoot({-2.6f, 0.75f});
		game.pRewardsCollects = {{{}, 50, CurrencyType::SoftCurrency}};
	};
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	winCard();
	GiveUp();														// before the next kick
	Engine::Advance(600);
	EXPECT_TRUE(shows("Body/Done/Collect"));
	EXPECT_FALSE(Scenes::First<ScenarioLogic>()->AcceptingSwipes());
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Done/Collect");
	EXPECT_EQ(UserData::GetSoftcurrency(), cash + 50);

	Engine::Advance(120);
	UserData::mPlayer().SetCurrency(cash, 100);
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	Need(Wait([] { return Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no swipes");
	EXPECT_EQ(UserData::GetHardcurrency(), 100 - game.GetRetryCost());
	GiveUp();
	Await("MainMenu");
	EXPECT_EQ(UserData::GetHardcurrency(), 100) << "he has not kicked";
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	winCard();
	EXPECT_EQ(UserData::GetHardcurrency(), 100 - game.GetRetryCost()) << "the second one of a day";
	Shoot({-5.5f, 3.0f});											// some decks have a card above the bar
	Press(Key::Escape);
	Tap("Buttons/GiveUp");											// too late to take all
	Tap("Collect 25");
	EXPECT_EQ(UserData::GetSoftcurrency(), cash + 25);
	Tap("Panel - FreeKickMiniGame/Box/Frame/Close");
	Await("MainMenu");
	EXPECT_EQ(UserData::GetSoftcurrency(), cash + 25);
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	winCard();
	PauseInFlight({-2.6f, 0.75f});
	Tap("Buttons/GiveUp");											// the ball hits a card after he has collected
	Engine::Advance(120);
	EXPECT_EQ(Log::pErrors(), 0);
	Start();
	OpenMenu();
	EXPECT_EQ(UserData::GetSoftcurrency(), cash + 25 + 50) << "once, whenever the game ends";
}

TEST_F(ModesWalk, PointsAreCollectedUntilThereAreEnough)
{
	const auto before = FirstScreen();
	OpenMenu();
	Tap("MainMenu/Points");
	Await("PointCollectingMode");
	Shoot(cOver);
	const auto isOver = [] { return TarrowFSM::pCurrentStateName() != "PointCollectingMode"; };
	int goals = 0;
	for (; goals < 15 && !isOver(); ++goals)
	{
		Shoot({3.0f, 1.9f});
		Wait([&] { return isOver() || !Scenes::First<ScenarioLogic>()->GoalMissHappened(); });
		EXPECT_TRUE(isOver() || Scenes::Find("GoalTriggers/Points/50/Value")) << "what to aim at is read during the run-up";
		Wait([&] { return isOver() || Scenes::First<ScenarioLogic>()->AcceptingSwipes(); });
	}
	EXPECT_GT(goals, 1) << "one isn't enough";
	LeaveMenu(before);
	GiveUp();
	OpenMenu();
	Tap("MainMenu/Points");
	Shoot(cGoal);
	GiveUp();
	LeaveMenu(before);
}

TEST_F(ModesWalk, TheMenuShowsWhatWaitsToday)
{
	const auto shown = [] {
		std::string signs;
		for (const char* sign : {"Store/New", "Rush/Star", "FreeKick/Star", "Cards/Star"})
			if (Scenes::Find(std::string("MainMenu/") + sign))
				signs += std::string(sign) + " ";
		return signs;
	};
	FirstScreen();
	OpenMenu();
	EXPECT_EQ(shown(), "Store/New FreeKick/Star Cards/Star ");
	for (const bool putsAside : {true, false})
	{
		Tap("MainMenu/Store");
		Tap("Panel - Store/Back");
		RushToMap();
		Press(Key::Escape);
		Await("MainMenu");
		EXPECT_EQ(shown(), "FreeKick/Star Cards/Star ");
		if (putsAside)
			Scenes::TellPaused(true);
		ServerTime::pSettings().mUnixTime += 86400;
		if (putsAside)
			Scenes::TellPaused(false);
		else
			Engine::Advance(60);
		EXPECT_EQ(shown(), "Store/New Rush/Star FreeKick/Star Cards/Star ") << (putsAside ? "he had only put the game aside" : "the menu was open all night");
	}
	Tap("MainMenu/Play");
	OpenMenu();
	EXPECT_EQ(shown(), "Store/New Rush/Star FreeKick/Star Cards/Star ");
}

TEST_F(ModesWalk, TheStadiumBehindTheMenuFillsEachWindow)
{
	FirstScreen();
	OpenMenu();
	for (const Vec2 window : {Vec2{1920, 1080}, Vec2{2560, 1080}, Vec2{600, 1300}})
	{
		SCOPED_TRACE(window.x);
		Screen::pSize(window);
		Engine::Advance(2);
		const Transform& picture = Scenes::Find("MenuStage/Background")->pTransform();
		for (const float side : {-0.5f, 0.5f})
			EXPECT_GE(std::abs(Camera::pMain()->WorldToViewport(picture.ToWorld({side, 0, 0})).x - 0.5f), 0.5f) << "it ends within the window";
	}
}

TEST_F(ModesWalk, AChaptersLevelLeadsBackToItsChapter)
{
	const auto before = FirstScreen();
	OpenMenu();
	Tap("MainMenu/Chapters");
	Engine::Advance(60);
	Tap("Paris");
	Await("CareerModeMap");
	Tap("node2");
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "CareerModeMap") << "locked";
	EXPECT_FALSE(AudioController::IsPlayingCategory("UI")) << "it clicks as if it opened";
	Tap("node1");
	PlayChosenLevel();
	Tap("Front/Back");
	Engine::Advance(60);
	Tap("Front/Back");
	LeaveMenu(before);
}

TEST_F(ModesWalk, AllTwentyLevelsOfAChapterCanBePlayed)
{
	FirstScreen();
	WinChapterOne();
	OpenMenu();
	Tap("MainMenu/Chapters");
	Engine::Advance(60);
	Tap("Paris");
	Await("CareerModeMap");
	TapLevel("node20", -0.6f);
	PlayChosenLevel();
	TapLevel("node1", 0.6f);
	PlayChosenLevel();
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(ModesWalk, TheNextArenaOpensTheNextChapter)
{
	FirstScreen();
	WinChapterOne();
	LocalPlayerData& player = UserData::mPlayer();
	player.medals = 40;												// a victory brings the 50 that it takes
	OpenMenu();
	Tap("MainMenu/Chapters");
	Engine::Advance(60);
	Tap("Rio");
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "MainMenu") << "closed";
	Tap("Front/Back");
	Tap("MainMenu/Versus");
	Await("TurnBased");
	Need(Wait([] { const auto match = Scenes::First<TurnBasedMatch>(); return match->pOpponent() && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no match");
	Scenes::First<TurnBasedMatch>()->pOpponent()->pStatus(Player::Status::Exited);
	Tap("Panel - ArenaUnlock/Frame/Ok");
	Tap("Back");
	Await("MainMenu");
	Press(Key::Escape);												// too soon to be told of it here
	Await("NewCareerMode");
	Tap("Panel - CityUnlock/Frame/Levels");
	Engine::Advance(200);
	Press(Key::Escape);
	Engine::Advance(300);
	EXPECT_FALSE(Scenes::Find("Gui/OverlayPanels/Panel - CityUnlock")) << "once is enough";
	Tap("MainMenu/Chapters");
	Engine::Advance(200);
	Tap("Rio");
	Await("CareerModeMap");
	Tap("node1");
	LocalPlayerData& now = UserData::mPlayer();
	EnergySystem::Instance().SetNewEnergy(0);
	now.SetCurrency(0, 18);											// what a pack of ten costs
	Tap("Panel- Career pre match/Frame/Play");
	Tap("Panel - Energy Pack popup/Frame/Buy");
	Tap("OK");
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), 10);
	EnergySystem::Instance().SetNewEnergy(1);						// as much as it takes
	Tap("Panel- Career pre match/Frame/Play");
	Await("NewCareerMode");
	Need(WaitForSwipes(), "no swipes");
	EXPECT_EQ(Scenes::First<ScenarioLogic>()->pScenarioData()->pName(), "c2l1a");
	CareerModeUtility::_CareerModeMatch()->CompleteLevel();
	Need(Wait([&] { return now.careerModeProgress.careerLevelProgress.chapters[1].levels.size() == 2; }), "the next level stays closed");
	EXPECT_EQ(Log::pErrors(), 0);
	Start();
	Need(WaitForSwipes(), "no level");
	EXPECT_EQ(UserData::mPlayer().arenaTier, 2);
	EXPECT_EQ(UserData::mPlayer().medals, 50);
}
