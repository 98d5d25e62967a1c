#include "walks/Walk.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "career/map/CareerMap.h"
#include "career/map/CareerProgress.h"
#include "career/map/LevelRequirements.h"
#include "career/map/MapSlot.h"
#include "career/map/MapTileBagItem.h"
#include "career/map/UIMapAvatar.h"
#include "framework/sound/AudioController.h"
#include "match/StageManager.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/device/SocialNetwork.h"
#include "platform/physics/Collider.h"
#include "platform/render/Text3D.h"
#include "platform/ui/Button.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"

namespace
{
	struct MapWalk : Walk
	{
		static void OpenMap()
		{
			Tap("Career");
			Await("Career Map");
			See("CareerMap/Content/CityPlayground");
			Engine::Advance(60);									// the camera has arrived
		}
		/// By its number.
		static void TapTile(const std::string& inNumber)
		{
			const auto slots = Scenes::All<MapSlot>();
			const auto slot = std::ranges::find_if(slots, [&](const Ref<MapSlot>& s) { return s->Below<Text3D>()->pText() == inNumber; });
			Need(slot != slots.end(), "no tile " + inNumber);
			const Vec2 place = CareerMap::pInstance()->_MapCamera->WorldToScreen((*slot)->pTransform().pPosition()).XY();
			const Ref<SceneObject> above = Ui::Under(place);
			Need(!above, (above ? above->pPath() : "") + " covers tile " + inNumber);
			Input::Script({ScriptedTouch::Tap(place)});
			Engine::Advance(4);
		}
		static void WinMatch(const std::string& inNumber, int inGoals = 2)
		{
			TapTile(inNumber);
			Tap("Play");
			Await("Single Player");
			Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
			Tap("Panel - Objectives/Anywhere");
			EXPECT_TRUE(Wait([] { return AudioController::IsPlayingSound("SFX_Universal_UI_Camera_PanOutDuringPlayerShot_01"); }, 1)) << "the camera flies in without a sound";
			for (int kick = 0; kick < inGoals; ++kick)
				Shoot(cGoal);
			const auto isBonus = [] { return std::ranges::any_of(Scenes::All<Label>(), [](const Ref<Label>& l) { return l->pText() == "Bonus shot!"; }); };
			Need(Wait(isBonus), "no bonus shot");
			Shoot(cGoal);
			Await("Post Match");
			Tap("Continue");
			Await("Career Map");
		}
		/// The first matches are won, with so many balls each.
		static void HaveWon(int inMatches, int inBalls)
		{
			Need(WaitForSwipes(), "no level");
			std::vector<MatchInfo>& won = UserData::pInstance()->pCareerProgress();
			won.resize(static_cast<size_t>(inMatches));
			for (int i = 0; i < inMatches; ++i)
			{
				MatchInfo& match = won[static_cast<size_t>(i)];
				match.matchID = match.index = i;
				match.matchBalls = {true, inBalls > 1 && i < 3, inBalls > 2};		// 8 of them open the gate
			}
			Preferences::Save();
		}
		static bool Shows(const char* inPath)						{ const Ref<SceneObject> object = Scenes::Find(inPath); return object && object->pActiveInTree(); }
	};
}

TEST_F(MapWalk, AVisitToTheMapLeavesTheMatchAsItWas)
{
	Shoot(cGoal);
	const std::vector<const char*> parts{"Gui/StatePanels/Hud", "Gui/StatePanels/Panel - Score", "Gui/StatePanels/Panel - Multiplier"};
	std::vector<bool> before;
	for (const char* part : parts)
		before.push_back(Shows(part));
	GiveUp();
	Tap("Menu");
	OpenMap();
	Press(Key::Escape);
	Await("MainMenu");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("NewCareerMode");
	Shoot(cGoal);
	for (size_t i = 0; i < parts.size(); ++i)
		EXPECT_EQ(Shows(parts[i]), before[i]) << parts[i];
	for (const char* sound : {"Ambience_City", "Ambience_Street"})
		EXPECT_FALSE(AudioController::IsPlayingMusic(sound)) << sound;
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, ALevelsCardIsClosedByItsButtonAndByTheBackKey)
{
	Tap("Menu");
	OpenMap();
	TapTile("1");
	EXPECT_TRUE(AudioController::IsPlayingSound("UnlockClicked"));
	See("Gui/StatePanels/Panel - PreLevelUI");
	Engine::Advance(60);
	Press(Key::Escape);
	Need(Wait([] { return !Shows("Gui/StatePanels/Panel - PreLevelUI"); }), "the card stays");
	Engine::Advance(60);
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "Career Map");
	Press(Key::Escape);
	Await("MainMenu");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, TheBackKeyClosesTheDrawerOfFreeThingsFirst)
{
	const auto isOpen = [] { return Scenes::Find("Panel - CareerMapHUD/Free/Drawer")->pTransform().pLocalScale().y > 0.5f; };
	Tap("Menu");
	OpenMap();
	UserData::AddData("CoinsLastVidReward", ServerTime::pCurrentTimeString());
	Tap("Panel - CareerMapHUD/Free");
	const auto pays = [] { return Scenes::Find("Panel - CareerMapHUD/Free/Drawer/Coins")->Get<Button>()->pEnabled(); };
	EXPECT_FALSE(pays()) << "once a day";
	ServerTime::pSettings().mUnixTime += 86400;
	Engine::Advance();
	EXPECT_TRUE(pays());
	for (const bool open : {true, false})
	{
		Engine::Advance(60);
		EXPECT_EQ(isOpen(), open);
		EXPECT_EQ(Shows("Panel - CareerMapHUD/Free/Closes"), open) << "its arrow";
		EXPECT_EQ(TarrowFSM::pCurrentStateName(), "Career Map");
		Press(Key::Escape);
	}
	Await("MainMenu");
}

TEST_F(MapWalk, SmallValuesThatWereDamagedHoldNobodyUp)
{
	Tap("Menu");
	for (const char* text : {"FreeKeyTimer", "MiniGameTimer", "NextPlayTime", "LastVidEnergyRefill", "CoinsLastVidReward", "PicturedLook"})
		UserData::AddData(text, 7);
	OpenMap();
	Tap("Panel - CareerMapHUD/Free");
	Engine::Advance(60);
	EXPECT_TRUE(Scenes::Find("Panel - CareerMapHUD/Free/Drawer/Coins")->Get<Button>()->pEnabled());
	Press(Key::Escape);
	Engine::Advance(60);
	Press(Key::Escape);
	Await("MainMenu");
	Engine::Advance(60);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, AThumbThatRestsOnTheScreenHoldsNeitherTheMapNorItsTiles)
{
	Tap("Menu");
	OpenMap();
	Input::FeedPress(7, Screen::At({0.03f, 0.45f}));
	Engine::Advance(2);
	const auto drag = [](float inFrom, float inTo) {
		Input::Script({ScriptedTouch::Swipe({Screen::At({inFrom, 0.5f}), Screen::At({inTo, 0.5f}), Screen::At({inTo, 0.5f})}, 0.3f)});
		Engine::Advance(120);
		return CareerMap::pInstance()->_MapCamera->pTransform().pPosition().z;
	};
	EXPECT_GT(std::abs(drag(0.8f, 0.3f) - drag(0.3f, 0.8f)), 5.0f);
	TapTile("1");
	See("Panel - PreLevelUI");
}

TEST_F(MapWalk, StarsLeadFromTheLastPlaceOfTheRankingToTheFirst)
{
	const auto rank = [] {
		Tap("Bar/Ranking");
		Engine::Advance(30);
		const auto labels = Scenes::All<Label>();
		const auto own = std::ranges::find_if(labels, [](const Ref<Label>& l) { return l->pText() == "YOU"; });
		Need(own != labels.end(), "the player isn't listed");
		const std::string shown = (*own)->pObject().pParent()->Child("Rank")->Get<Label>()->pText();
		Press(Key::P);
		Engine::Advance(30);
		EXPECT_FALSE(Scenes::Find("Panel - TournamentLastWinners")) << "there are none without friends";
		Press(Key::Escape);
		Engine::Advance(60);
		return shown;
	};
	Tap("Menu");
	OpenMap();
	EXPECT_EQ(rank(), "10");
	std::vector<MatchInfo>& won = UserData::pInstance()->pCareerProgress();
	won.resize(static_cast<size_t>(CareerProgress::TotalLevels()));
	for (MatchInfo& match : won)
		match.matchBalls = {true, true, true};
	EXPECT_EQ(rank(), "1");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, LastWeeksWinnersLeadBackToTheRanking)
{
	SocialNetwork::Use<ScriptedSocialNetwork>();
	Tap("Menu");
	OpenMap();
	Tap("Bar/Ranking");
	Tap("Last winners");
	Tap("Panel - TournamentLastWinners/Frame/Ok");
	See("Gui/StatePanels/Panel - EventLeaderboards");
	Engine::Advance(30);
	Press(Key::Escape);
	Engine::Advance(60);
	EXPECT_FALSE(Shows("Gui/StatePanels/Panel - EventLeaderboards"));
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "Career Map");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, AWonMatchLetsTheBallHopToTheNextTileAndHisFaceGoesAlong)
{
	const auto tileOfFace = [] {
		const Ref<UIPlayerAvatar> face = Scenes::First<UIPlayerAvatar>();
		return face ? face->pSlot()->Below<Text3D>()->pText() : std::string();
	};
	Tap("Menu");
	OpenMap();
	EXPECT_EQ(tileOfFace(), "1");
	TapTile("2");
	Engine::Advance(60);
	EXPECT_FALSE(Shows("Gui/StatePanels/Panel - PreLevelUI")) << "the second one is closed";
	WinMatch("1");
	See("Gui/StatePanels/Panel - PreLevelUI");
	EXPECT_EQ(StageManager::currentMatch(), 1);
	EXPECT_EQ(tileOfFace(), "2");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, TheCardOfAWonLevelNamesTheScoreForThreeStars)
{
	constexpr const char* cStars = "Gui/StatePanels/Panel - PreLevelUI/Frame/Rounds/Stars";
	Tap("Menu");
	OpenMap();
	WinMatch("1");
	See("Gui/StatePanels/Panel - PreLevelUI");
	EXPECT_FALSE(Shows(cStars)) << "first the next one must be won";
	Engine::Advance(60);
	Press(Key::Escape);
	Engine::Advance(60);
	TapTile("1");
	See(cStars);
	const int score = std::stoi(Scenes::Find(cStars)->Below<Label>()->pText());
	const MatchInfo& won = UserData::pInstance()->pCareerProgress().front();
	EXPECT_GT(score, 0);
	EXPECT_EQ(won.matchBalls.back().AsBool(), static_cast<int>(won.highScore) >= score);
}

TEST_F(MapWalk, ABagOnATileIsOpenedWithItsLevelAndGoesBeforeTheBallHopsOn)
{
	HaveWon(2, 1);
	Tap("Menu");
	OpenMap();
	EXPECT_FALSE(UserData::mPlayer().inventory.contains("sky") || UserData::IsItemOwned("Away"));
	WinMatch("3", 3);
	See("Panel - Events Reward Screen");
	EXPECT_TRUE(UserData::mPlayer().inventory.contains("sky"));
	EXPECT_EQ(StageManager::currentMatch(), 2);
	Engine::Advance(300);
	Tap("Panel - Events Reward Screen/Touch");
	See("Gui/StatePanels/Panel - PreLevelUI");
	EXPECT_EQ(StageManager::currentMatch(), 3);
	EXPECT_EQ(Scenes::All<MapTileBagItem>().size(), 2u);			// those of the other cities
	Start();
	Tap("Menu");
	OpenMap();
	EXPECT_EQ(Scenes::All<MapTileBagItem>().size(), 2u);
	EXPECT_TRUE(UserData::IsItemOwned("Away") && UserData::mPlayer().inventory.contains("shirt_away")) << "a kit was in it, too";
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, WhoLeftABagBehindTakesItByATapOnItsTile)
{
	HaveWon(4, 1);
	Tap("Menu");
	OpenMap();
	TapTile("3");
	See("Panel - Events Reward Screen");
	Start();														// before he has seen all of it
	Tap("Menu");
	OpenMap();
	EXPECT_TRUE(UserData::mPlayer().inventory.contains("sky"));
	TapTile("3");
	See("Gui/StatePanels/Panel - PreLevelUI");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, WhoLeavesJustBeforeTheNextLevelOpensByItselfCanComeBack)
{
	Tap("Menu");
	OpenMap();
	WinMatch("1");
	Need(Wait([] { return !MapClickableItem::pAllowClick(); }), "the ball stays");
	Need(Wait([] { return MapClickableItem::pAllowClick(); }), "it hops on and on");
	Tap("Panel - CareerMapHUD/Rush");
	Await("Vrask Pre Match");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("Career Map");
	Engine::Advance(60);
	EXPECT_FALSE(Shows("Gui/OverlayPanels/Panel - Transition"));
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, TheLockerRoomsButtonCountsWhatIsNewThere)
{
	const auto news = [] {
		Engine::Advance(60);
		const Ref<SceneObject> sign = Scenes::Find("Panel - CareerMapHUD/Locker/New/Sign");
		return sign ? std::stoi(sign->Get<Label>()->pText()) : 0;
	};
	Tap("Menu");
	OpenMap();
	EXPECT_EQ(news(), 0);
	SwazzleWardrobe::Own("Away");
	Tap("Panel - CareerMapHUD/Locker");
	Tap("Panel - LockerRoom/Back");
	Await("Career Map");
	const int before = news();
	Tap("Panel - CareerMapHUD/Locker");
	Tap("Grid/shirt_away");
	Tap("Panel - LockerRoom/Back");
	Await("Career Map");
	EXPECT_GT(before, 1);
	EXPECT_EQ(news(), before - 1);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, TheFreeKickGlowsOnlyWhileItCanBeTaken)
{
	const auto glows = [] {
		Tap("Career");
		Await("Career Map");
		Engine::Advance(240);
		const bool shown = Wait([] {
			const Ref<SceneObject> glow = Scenes::Find("Gui/StatePanels/Panel - CareerMapHUD/FreeKick/Glow");
			return glow && glow->pTransform().pLocalScale().x > 1.1f;
		}, 2);
		Press(Key::Escape);
		Await("MainMenu");
		Engine::Advance(60);
		return shown;
	};
	Tap("Menu");
	OpenMap();
	Tap("Panel - CareerMapHUD/FreeKick");
	Await("FreeKick");
	Need(WaitForSwipes(), "it doesn't begin at once");
	GiveUp();														// without a kick
	Await("Career Map");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("MainMenu");
	Engine::Advance(60);
	for (int kick = 1; kick <= 2; ++kick)
	{
		EXPECT_TRUE(glows()) << "before kick " << kick;
		Tap("MainMenu/FreeKick");
		Tap(kick == 1 ? "Frame/First/Play" : "Frame/Ready/Play");
		Shoot(cOver);
		Tap("Panel - FreeKick/Centre/Frame/Close");
		Await("MainMenu");
		Engine::Advance(60);
		EXPECT_FALSE(glows()) << "after kick " << kick;
		ServerTime::pSettings().mUnixTime += 3600;
		Engine::Advance(120);
	}
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, TheWaysToVersusAndTheFreeKickCallUntilTheyAreTaken)
{
	struct Offline : Device { bool pOnline() override { return false; } };
	const auto calls = [] {
		std::string ways;
		for (const std::string way : {"Versus", "FreeKick"})
			if (Shows(("Gui/StatePanels/Panel - CareerMapHUD/" + way + "/Glow").c_str()))
				ways += way + " ";
		return ways;
	};
	HaveWon(6, 1);
	Device::Use<Offline>();
	Tap("Menu");
	OpenMap();
	for (const char* way : {"Versus", "FreeKick"})
	{
		Tap(std::string("Panel - CareerMapHUD/") + way);
		EXPECT_TRUE(Scenes::Find("NoInternet/Description")->Get<Label>()->pText().starts_with("You need the internet for this.")) << "he would wait for it";
		Tap("OK");
		Engine::Advance(60);
		EXPECT_EQ(calls(), "Versus FreeKick ") << "there was no network";
	}
	Start();
	Tap("Menu");
	OpenMap();
	Tap("Panel - CareerMapHUD/Versus");
	Await("TurnBased");
	Start();
	Tap("Menu");
	OpenMap();
	EXPECT_EQ(calls(), "FreeKick ");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, WhoIsQuickCantTakeTheNextFreeKickBeforeItsTime)
{
	Tap("Menu");
	Tap("MainMenu/FreeKick");
	Tap("Frame/First/Play");
	Shoot(cOver);
	See("Panel - FreeKick/Centre/Frame/Missed");
	Start();
	Tap("Menu");
	Tap("Career");
	Await("Career Map");
	Engine::Advance(10);
	std::string above;
	EXPECT_FALSE(Find("Panel - CareerMapHUD/FreeKick", above));
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, AGateOpensForBallsOrForGems)
{
	HaveWon(5, 1);													// 5 of the 8 that it asks for
	Tap("Menu");
	OpenMap();
	TapTile("6");
	Tap("Frame/Skip");
	Engine::Advance(60);
	EXPECT_FALSE(CareerProgress::IsGateOpen(Stage::Street)) << "without gems";
	Press(Key::Escape);
	Engine::Advance(60);
	UserData::pInstance()->AddHardCurrency(10);
	Tap("Frame/Skip");
	Need(Wait([] { return CareerProgress::IsGateOpen(Stage::Street); }), "the gate stays shut");
	EXPECT_EQ(UserData::GetHardcurrency(), 0);
	EXPECT_EQ(Log::pErrors(), 0);
	Start();
	Need(WaitForSwipes(), "no level");
	EXPECT_TRUE(CareerProgress::IsGateOpen(Stage::Street));
}

TEST_F(MapWalk, WhoHasTheBallsOpensTheGateAndIsOfferedTheLevelBehindIt)
{
	HaveWon(5, 2);
	Tap("Menu");
	See("MainMenu/Career/Progress");
	EXPECT_EQ(Scenes::Find("MainMenu/Career/Progress")->Get<Label>()->pText(), "5/15");
	OpenMap();
	const Vec3 sign = Scenes::First<LevelRequirements>()->Get<Collider>()->pBounds().Centre();
	Input::Script({ScriptedTouch::Tap(CareerMap::pInstance()->_MapCamera->WorldToScreen(sign).XY())});
	Engine::Advance(4);
	EXPECT_TRUE(AudioController::IsPlayingSound("UnlockClicked"));
	Tap("Frame/Continue");
	Need(Wait([] { return CareerProgress::IsGateOpen(Stage::Street); }), "the gate stays shut");
	See("Gui/StatePanels/Panel - PreLevelUI");								// the card of the level behind it
	EXPECT_EQ(Log::pErrors(), 0);
}
