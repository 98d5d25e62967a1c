#include "monkey/Late.h"
#include "monkey/Monkey.h"
#include "monkey/Wealth.h"
#include "walks/Fingerprint.h"
#include "walks/Walk.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/PrototypePlayer.h"
#include "career/map/CareerMap.h"
#include "career/map/MapSlot.h"
#include "gameplay/powers/PowerupManager.h"
#include "match/MatchData.h"
#include "match/StageManager.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/device/Adverts.h"
#include "platform/device/Device.h"
#include "platform/device/Reminders.h"
#include "platform/device/Store.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "presentation/sound/AudioGameplayController.h"

#include <cstdlib>
#include <fstream>
#include <functional>
#include <set>

namespace
{
	struct Phone : Device
	{
		bool pOnline() override										{ return mOnline; }
		bool mOnline = false;
	};

	/// Who comes back to a place finds it as who starts the game there.
	struct Detours : Walk
	{
		using Way = std::function<void()>;
		using Views = std::multimap<std::string, Fingerprint>;		// of places
		using Disk = std::map<std::string, std::string>;			// files

		// Steps
		static void Rest()											{ Engine::Advance(150); }
		static void Taps(std::initializer_list<const char*> inWhat)
		{
			for (const char* what : inWhat)
			{
				std::string above;
				Wait([&] { return Find(what, above); });
				Tap(what);
			}
		}
		/// Each is opened, and left by the back key.
		static void Backs(std::initializer_list<const char*> inRooms)
		{
			for (const char* room : inRooms)
			{
				Taps({room});
				Rest();
				Press(Key::Escape);
				Rest();
			}
		}
		static void Watch(const char* inVideo)
		{
			Taps({inVideo});
			Engine::Advance(400);
		}
		static void AwaitKick()
		{
			Need(WaitForSwipes(), "no free kick waits");
			Rest();
			EXPECT_FALSE(AudioGameplayController::pInstance()->pIsBackgroundMusicOn()) << "the menu's music plays on, in " << TarrowFSM::pCurrentStateName();
		}
		static void Kicks(int inCount, Vec2 inAim)
		{
			AwaitKick();
			for (int i = 0; i < inCount; ++i)
				Shoot(inAim);
		}
		static void TapFirstTile()
		{
			Taps({"Career"});
			Await("Career Map");
			Rest();
			for (const Ref<MapSlot>& slot : Scenes::All<MapSlot>())
				if (slot->pIndex() == 0)
					Input::Script({ScriptedTouch::Tap(CareerMap::pInstance()->_MapCamera->WorldToScreen(slot->pTransform().pPosition()).XY())});
			See("Gui/StatePanels/Panel - PreLevelUI");
		}
		static void BeginMatch(bool inWithFilm = false)
		{
			Taps({"Menu"});
			BeginMatchFromMenu(inWithFilm);
		}
		static void BeginMatchFromMenu(bool inWithFilm = false)
		{
			TapFirstTile();
			Taps({"Play"});
			Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
			if (!inWithFilm)
				return Taps({"Panel - Objectives/Anywhere"});
			Need(Wait([] { return !CutsceneManager::IsMovieAlive(); }), "the film has no end");
		}
		/// Each lights its power for the first kick.
		static void DuelsWith(std::initializer_list<const char*> inBalls, const std::function<void()>& inThen)
		{
			for (const char* ball : inBalls)
			{
				SwazzleWardrobe::Own(ball);
				SwazzleWardrobe::Wear(ball);
				Taps({"Versus"});
				Await("TurnBased");
				AwaitKick();
				const auto& along = UserData::mPlayer().loadout;
				Tap("Place" + std::to_string(std::ranges::find(along, ball) - along.begin() + 1) + "/MatchBall");
				EXPECT_TRUE(PowerupManager::IsPowerActive()) << ball;
				inThen();
				GiveUp();
				Await("MainMenu");
			}
		}
		static void EnterMatch(int inMatch)							// by its number, as its tile shows it
		{
			UserData::pInstance()->pCareerProgress().resize(static_cast<size_t>(inMatch));
			Taps({"Menu", "Career"});
			Await("Career Map");
			Rest();
			StageManager::currentMatch(inMatch - 1);
			StageManager::pCurrentRound(0);
			TarrowFSM::pInstance()->ChangeState("Single Player");
			Taps({"Panel - Objectives/Anywhere"});
		}
		static void BeginLevel()									{ Taps({"Menu", "MainMenu/Chapters", "Paris", "node1", "Panel- Career pre match/Frame/Play"}); }
		static void PlayVersus(Vec2 inAim)
		{
			const auto isOver = [] { return Scenes::Find("Gui/Panel - Versus Result"); };
			const auto isMyKick = [] {
				const Ref<TurnBasedMatch> match = Scenes::First<TurnBasedMatch>();
				return match && match->pTurns() && match->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes();
			};
			for (Taps({"Menu", "Versus"}); !isOver(); Engine::Advance())
			{
				Need(Wait([&] { return isOver() || isMyKick(); }), "no kick and no result");
				if (!isOver())
					Shoot(inAim);
			}
		}
		static void PlayPoints()
		{
			const auto isOver = [] { return TarrowFSM::pCurrentStateName() != "PointCollectingMode"; };
			for (Taps({"Menu", "MainMenu/Points"}), AwaitKick(); !isOver(); Wait([&] { return isOver() || Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }))
				Shoot({3.0f, 1.9f});
		}

		/// By the buttons that a player would take. Looks at the main menu and the career map on the way.
		void GoHome(Views& outViews)
		{
			static constexpr struct { const char *mButton, *mPlace; } cWays[]{
				{"Give up"}, {"Panel - PostMatchFail/Frame/Map"}, {"Panel - Rush/Frame/Close"}, {"Body/Leave"}, {"Continue"}, {"Done/Collect"}, {"Won/Collect"},
				{"Panel - FreeKick/Centre/Frame/Close"}, {"Panel - FreeKickMiniGame/Box/Frame/Close"}, {"Next"}, {"Body/Home"}, {"Panel - CareerHud/Bar/Back", "the map"},
				{"Front/Back"}, {"MainMenu/Play", "the menu"}, {"Hud/Pause"}};
			for (int step = 0; step < 20; ++step)
			{
				std::string above;
				Rest();
				mOnTheWay.insert(ReadDisk());
				if (Find("MainScreen/Menu/Button", above))
					return AwaitKick();
				const auto way = std::ranges::find_if(cWays, [&](const auto& w) { return Find(w.mButton, above).has_value(); });
				if (way == std::end(cWays))
				{
					Press(Key::Escape);
					continue;
				}
				if (way->mPlace)
					outViews.emplace(way->mPlace, Fingerprint::Take());
				if (const auto place = Find(way->mButton, above))				// it was no screen that was leaving
					Input::Script({ScriptedTouch::Tap(*place)});
			}
			Need(false, "no way home");
		}
		void LookAround(Views& outViews, float inSecondsAfterGoal = 8.0f)
		{
			AwaitKick();
			Engine::Advance(300);										// until the reminder to shoot
			outViews.emplace("the first screen", Fingerprint::Take());
			Scenes::TellPaused(true);									// the last chance to store anything
			mKept = ReadDisk();
			Scenes::TellPaused(false);
			Shoot(cGoal);
			Engine::Advance(40);
			outViews.emplace("the first goal", Fingerprint::Take());
			mWorld->Advance(inSecondsAfterGoal);
			outViews.emplace("the second kick", Fingerprint::Take());
			GiveUp();
			Taps({"Menu"});
			Rest();
			outViews.emplace("the menu", Fingerprint::Take());
			if (Scenes::Find("Gui/OverlayPanels/Panel - LevelUp"))		// by that goal
				Press(Key::Escape);
			Taps({"Career"});
			Await("Career Map");
			Rest();
			outViews.emplace("the map", Fingerprint::Take());
		}
		/// With videos, a store and reminders.
		void StartPhone()
		{
			Start([] {
				Adverts::Use<PlaceholderAdverts>();
				Store::Use<ScriptedStore>();
				Reminders::Use<ScriptedReminders>();
			});
		}
		void StartAnew(const Disk& inDisk)
		{
			mWorld.reset();
			std::filesystem::remove_all(mData);
			std::filesystem::create_directories(mData);
			for (const auto& [name, text] : inDisk)
				std::ofstream(mData + "/" + name, std::ios::binary) << text;
			StartPhone();
		}
		Disk ReadDisk() const
		{
			Disk disk;
			for (const auto& file : std::filesystem::directory_iterator(mData))
				if (file.is_regular_file())
				{
					std::ifstream in(file.path(), std::ios::binary);
					disk[file.path().filename()].assign(std::istreambuf_iterator(in), {});
				}
			return disk;
		}
		/// What is different after this way.
		std::set<std::string> Leaves(const Way& inWay)
		{
			Views now, fresh, killed;
			AwaitKick();
			inWay();
			mOnTheWay.clear();
			GoHome(now);
			LookAround(now, 60.0f);									// a clock that runs on comes to its end
			const std::string owned = Wealth();
			StartAnew(mKept);
			LookAround(fresh);
			std::set<std::string> found;
			for (const auto& [place, view] : now)
				for (const std::string& difference : view.Differences(fresh.find(place)->second))
					found.insert(place + ": " + difference);
			for (const Disk& disk : mOnTheWay)
			{
				StartAnew(disk);
				LookAround(killed, 0.0f);
				if (const std::string left = Wealth(); left != owned)
					found.insert("if the game ends on the way back, he has\n  " + left + " instead of\n  " + owned);
			}
			return found;
		}

		/// These stay, or change what is seen for good.
		static bool ByNature(const std::string& inButton)
		{
			constexpr const char* cButtons[]{
				"FireBall",											// who has watched its video keeps it until he kicks
				"Sound", "/Music",									// sounds that begin while all are muted aren't there later
				"ChoosePicture", "Language"};
			return std::ranges::any_of(cButtons, [&](const char* b) { return inButton.find(b) != std::string::npos; });
		}

		Detours()													{ StartPhone(); }

		Disk mKept;
		std::set<Disk> mOnTheWay;
	};

	struct Detour
	{
		const char* mName;
		Detours::Way mWay;											// from the first screen; ends anywhere
	};
	using D = Detours;
	constexpr Vec2 cGoal = Walk::cGoal, cOver = Walk::cOver;

	const Detour cDetours[]{
		{"the back key",				[] { D::Press(Key::Escape); D::Taps({"Panel - Popup/Frame/Cancel"}); }},
		{"rooms left by the back key",	[] { D::Backs({"League/Button", "Wardrobe/Button", "Bar/Coins", "Bar/Lives", "Bar/Settings"}); }},
		{"all settings",				[] { D::Taps({"Bar/Settings"}); D::Backs({"More/Notifications", "More/Terms", "More/Credits", "Frame/Language"}); }},
		{"another kit",					[] { D::Taps({"Wardrobe/Button"}); D::Watch("costume_Away/Video"); }},
		{"another ball",				[] { D::Taps({"Bar/Coins", "Frame/Purchase/Buy", "OK", "Wardrobe/Button", "Inventory/Sheet/BallTab", "Sunset/Buy", "Inventory/Sheet/Close"}); }},
		{"the league",					[] { D::Taps({"League/Button", "Leaderboard/Body/Close"}); }},
		{"the wardrobe",				[] { D::Taps({"Wardrobe/Button", "Inventory/Sheet/BallTab", "Inventory/Sheet/Close"}); }},
		{"the coins",					[] { D::Taps({"Bar/Coins", "Panel - Currency_IAP/Frame/Close"}); }},
		{"the settings",				[] { D::Taps({"Bar/Settings", "Switches/Sound", "Switches/Sound", "Switches/Music", "Switches/Music", "Frame/Close"}); }},
		{"another language",			[] { D::Taps({"Bar/Settings", "Frame/Language", "List/es"}); D::Rest(); D::Taps({"Frame/Language", "List/en"}); }},
		{"another app",					[] { D::Kicks(1, cGoal); Scenes::TellFocused(false); Scenes::TellPaused(true); D::Rest(); Scenes::TellPaused(false); Scenes::TellFocused(true); }},
		{"another window",				[] { const Vec2 size = Screen::pSize(); Screen::pSize({1280, 720}); D::Kicks(1, cGoal); D::Taps({"Hud/Pause"}); Screen::pSize(size); }},
		{"a lost network",				[] { Phone& phone = Device::Use<Phone>(); D::Taps({"Menu"}); Engine::Advance(900); phone.mOnline = true; Engine::Advance(600); }},
		{"a pause",						[] { D::Kicks(1, cGoal); D::Taps({"Hud/Pause", "Continue"}); }},
		{"a pause and the back key",	[] { D::Kicks(1, cGoal); D::Backs({"Hud/Pause"}); }},
		{"a fireball",					[] { D::Kicks(1, cGoal); D::AwaitKick(); D::Watch("PowerUps/FireBall"); D::Kicks(1, cGoal); Engine::Advance(60 * 40); }},
		{"a level won threefold",		[] { D::Kicks(3, cGoal); Engine::Advance(300); D::Watch("Body/Multiply"); D::Taps({"Next"}); }},
		{"a level won",					[] { D::Kicks(3, cGoal); D::Taps({"Next"}); }},
		{"a level lost",				[] { D::Kicks(1, cGoal); D::Shoot(cOver); D::Taps({"Small/Again"}); }},
		{"a level left after a miss",	[] { D::Kicks(1, cGoal); D::Shoot(cOver); D::Taps({"Body/Home"}); }},
		{"a kick taken back",			[] { D::Kicks(1, cGoal); D::Shoot(cOver); D::Taps({"Body/TakeBack"}); }},
		{"a kick skipped",				[] { D::Kicks(1, cGoal); D::Shoot(cOver); Engine::Advance(120); D::Watch("Body/Skip"); }},
		{"a goal",						[] { D::Kicks(1, cGoal); D::GiveUp(); D::Taps({"Menu"}); }},
		{"the menu",					[] { D::Taps({"Menu"}); }},
		{"the menu and the back key",	[] { D::Backs({"Menu"}); }},
		{"menu rooms and the back key",	[] { D::Taps({"Menu"}); D::Backs({"MainMenu/Profile", "MainMenu/Profile/Vip", "MainMenu/Store", "MainMenu/Balls", "MainMenu/Locker", "MainMenu/Purses/Cash", "MainMenu/Chapters"}); }},
		{"the profile",					[] { D::Taps({"Menu", "MainMenu/Profile", "Panel - Profile/Frame/Close"}); }},
		{"the profile's pages",			[] { D::Taps({"Menu", "MainMenu/Profile"}); D::Backs({"Panel - Profile/Frame/Rim", "Panel - Profile/Frame/Edit", "Panel - Profile/Frame/Arena", "Panel - Profile/Frame/Ball", "Panel - Profile/Frame/Buttons/Info"}); }},
		{"the VIP page",				[] { D::Taps({"Menu", "MainMenu/Profile/Vip", "Panel-VIpSystem/Frame/Close"}); }},
		{"the store",					[] { D::Taps({"Menu", "MainMenu/Store", "Panel - Store/TabGems", "Panel - Store/Back"}); }},
		{"the balls",					[] { D::Taps({"Menu", "MainMenu/Balls", "Card_sky/Body/Base", "Panel - BallDetails/Frame/Close", "Panel - Inventory/Back"}); }},
		{"the purses",					[] { D::Taps({"Menu", "MainMenu/Purses/Cash", "Panel - Purchase/Frame/Close"}); }},
		{"cash for a video",			[] { D::Taps({"Menu"}); D::Watch("MainMenu/FreeCash"); D::Taps({"Collect"}); }},
		{"the locker room",				[] { D::Taps({"Menu", "MainMenu/Locker", "Grid/shirt_away", "Panel - LockerRoom/Back"}); }},
		{"the player's own shirt",		[] { D::Taps({"Menu", "MainMenu/Locker"}); D::Backs({"Panel - LockerRoom/OwnJersey/Button"}); }},
		{"a woman and a man",			[] { D::Taps({"Menu", "MainMenu/Locker", "Female/Button"}); D::Rest(); D::Taps({"Male/Button"}); D::Rest(); D::Taps({"Panel - LockerRoom/Back"}); }},
		{"the chapters",				[] { D::Taps({"Menu", "MainMenu/Chapters", "Front/Back"}); }},
		{"a chapter",					[] { D::Taps({"Menu", "MainMenu/Chapters", "Paris"}); D::Await("CareerModeMap"); }},
		{"a chapter's level given up",	[] { D::BeginLevel(); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"a chapter's level won",		[] { D::BeginLevel(); D::Kicks(3, cGoal); }},
		{"a chapter's level lost",		[] { D::BeginLevel(); D::Kicks(2, cOver); }},
		{"the rush's door",				[] { D::Taps({"Menu", "MainMenu/Rush"}); D::Await("Vrask Pre Match"); }},
		{"a rush given up",				[] { D::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"}); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"a whole rush",				[] { D::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"}); D::Kicks(2, cGoal); Engine::Advance(60 * 90); }},
		{"a rush begun anew",			[] { D::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button", "Hud/Pause", "Restart"}); D::Kicks(1, cGoal); }},
		{"a rush that loses its network",	[] { D::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"}); D::Kicks(1, cGoal); Device::Use<Phone>(); D::Taps({"NoInternet/Okay"}); }},
		{"a free kick closed",			[] { D::Taps({"Menu", "MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/Close"}); }},
		{"a free kick given up",		[] { D::Taps({"Menu", "MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/First/Play"}); D::AwaitKick(); D::GiveUp(); }},
		{"a free kick missed",			[] { D::Taps({"Menu", "MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/First/Play"}); D::Kicks(1, cOver); }},
		{"a free kick hit",				[] { D::Taps({"Menu", "MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/First/Play"}); D::Kicks(1, {2.9f, 1.9f}); }},
		{"a free kick tried again",		[] { D::Taps({"Menu", "MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/First/Play"}); D::Kicks(1, cOver); D::Taps({"Missed/Again"}); D::Kicks(1, cOver); }},
		{"the cards closed",			[] { D::Taps({"Menu", "MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Close"}); }},
		{"a card missed",				[] { D::Taps({"Menu", "MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play"}); D::Kicks(1, cOver); }},
		{"a card hit",					[] { D::Taps({"Menu", "MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play"}); D::Kicks(1, {-2.6f, 0.75f}); }},
		{"a card, and the store",		[] { D::Taps({"Menu", "MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play"}); D::Kicks(1, {-5.5f, 3.0f}); D::Taps({"Done/Retry", "Panel - StorePopup/Frame/Store"}); }},
		{"the points given up",			[] { D::Taps({"Menu", "MainMenu/Points"}); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"all points",					[] { D::PlayPoints(); }},
		{"a rival's card",				[] { D::Taps({"Menu", "MainMenu/Versus", "Panel - Versus/Away won", "Panel - Profile/Frame/Close"}); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"cards in the league",			[] { D::Taps({"MainScreen/League/Button"}); D::Backs({"Rows/91", "Rows/95"}); D::Press(Key::Escape); }},
		{"cards in the ranking",		[] { D::Taps({"Menu", "Career", "Bar/Ranking"}); D::Backs({"Rows/Row"}); D::Press(Key::Escape); }},
		{"the career map",				[] { D::Taps({"Menu", "Career"}); D::Await("Career Map"); }},
		{"rooms of the career map",		[] { D::Taps({"Menu", "Career"}); D::Backs({"Bar/Ranking", "Bar/Rules", "Bar/FreeEnergy", "Panel - CareerMapHUD/Coins", "Panel - CareerMapHUD/Gems", "Panel - CareerMapHUD/Lives", "Panel - CareerMapHUD/Free"}); }},
		{"the map's locker room",		[] { D::BeginMatch(); D::Kicks(1, cGoal); D::GiveUp(); D::Taps({"Panel - PostMatchFail/Frame/Map", "Panel - CareerMapHUD/Locker"}); D::Await("Locker Room"); }},
		{"the map's rush",				[] { D::Taps({"Menu", "Career", "Panel - CareerMapHUD/Rush", "Panel - Rush/Frame/Play/Button"}); D::Kicks(1, cGoal); }},
		{"the map's free kick",			[] { D::Taps({"Menu", "Career", "Panel - CareerMapHUD/FreeKick"}); D::Await("FreeKick"); D::Kicks(1, cOver); }},
		{"the map's rival",				[] { D::Taps({"Menu", "Career", "Panel - CareerMapHUD/Versus"}); D::Await("TurnBased"); D::Kicks(1, cGoal); }},
		{"a career match's card",		[] { D::Taps({"Menu"}); D::TapFirstTile(); D::Rest(); D::Press(Key::Escape); }},
		{"a career match won",			[] { D::BeginMatch(); D::Kicks(3, cGoal); }},
		{"a career match lost",			[] { D::BeginMatch(); D::Kicks(5, cOver); }},
		{"a career match tried again",	[] { D::BeginMatch(); D::Kicks(5, cOver); D::Taps({"Panel - PostMatchFail/Frame/Again"}); }},
		{"a career match given up",		[] { D::BeginMatch(); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"a clock given up",			[] { D::EnterMatch(4); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"a round given up",			[] { D::EnterMatch(5); D::Kicks(2, cGoal); D::GiveUp(); }},
		{"stars given up",				[] { D::EnterMatch(6); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"a career match begun anew",	[] { D::BeginMatch(); D::Kicks(1, cGoal); D::Taps({"Hud/Pause", "Restart"}); }},
		{"a whole film",				[] { D::BeginMatch(true); }},
		{"versus while it loads",		[] { D::Taps({"Menu", "Versus"}); D::Press(Key::Escape); }},
		{"a versus match given up",		[] { D::Taps({"Menu", "Versus"}); D::Await("TurnBased"); D::Kicks(1, cGoal); D::GiveUp(); }},
		{"a versus match offline",		[] { D::Taps({"Menu", "Versus"}); D::Await("TurnBased"); D::Kicks(1, cGoal); Device::Use<Phone>(); Engine::Advance(900); }},
		{"the powers of balls",			[] { D::Taps({"Menu"}); D::DuelsWith({"mirror", "sunset", "night"}, [] { D::Kicks(1, cGoal); }); }},
		{"powers in the air",			[] { D::Taps({"Menu"}); D::DuelsWith({"candy", "crown", "gold"}, [] { D::Kick(cGoal); Engine::Advance(5); }); }},
		{"a rematch",					[] { D::PlayVersus(cOver); D::Taps({"Rematch"}); D::Kicks(1, cGoal); }},
		{"a versus match won",			[] { D::PlayVersus(cGoal); }},
		{"a versus match lost",			[] { D::PlayVersus(cOver); }},
	};

	struct EachDetour : Detours, testing::WithParamInterface<Detour>
	{
	};
}

TEST_P(EachDetour, LeavesNothingBehind)
{
	for (const std::string& difference : Leaves(GetParam().mWay))
		ADD_FAILURE() << "after " << GetParam().mName << ", " << difference;
	EXPECT_EQ(Log::pErrors(), 0);
}

INSTANTIATE_TEST_SUITE_P(, EachDetour, testing::ValuesIn(cDetours), [](const auto& inInfo) {
	std::string name = inInfo.param.mName;
	std::erase_if(name, [](char c) { return !std::isalnum(c); });
	return name;
});

/// Also when no level comes between the two.
TEST_F(Detours, LeadToTheSameMatch)
{
	const auto firstGoal = [this](std::initializer_list<const char*> inBefore) {
		mWorld.reset();
		std::filesystem::remove_all(mData);
		StartPhone();
		AwaitKick();
		Taps({"Menu"});
		if (inBefore.size() > 0)
		{
			Taps(inBefore);
			AwaitKick();
			GiveUp();
			Await("MainMenu");
		}
		BeginMatchFromMenu();
		Kicks(1, cGoal);
		Engine::Advance(25);
		return Fingerprint::Take();
	};
	const Fingerprint fresh = firstGoal({});
	for (const auto& mode : {std::initializer_list<const char*>{"MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/First/Play"}, {"MainMenu/Points"}, {"MainMenu/Versus"}})
		for (const std::string& difference : firstGoal(mode).Differences(fresh))
			ADD_FAILURE() << "after " << *mode.begin() << ", " << difference;
}

/// Wherever somebody gets who has no plan, each second time late in the game. `GAME_DETOURS=1000` tries so many.
TEST_F(Detours, AtRandom)
{
	constexpr float cVideo = 40.0f;									// seconds: it answers when its player is elsewhere
	const char* count = std::getenv("GAME_DETOURS");
	std::set<std::string> known;
	for (int seed = 1; seed <= (count ? std::atoi(count) : 4); ++seed)
		try
		{
			mWorld.reset();
			std::filesystem::remove_all(mData);
			StartPhone();
			dynamic_cast<PlaceholderAdverts&>(Adverts::Get()).mSeconds = cVideo;
			if (seed % 2 == 0)
			{
				AwaitKick();
				Random::Seed(static_cast<uint64_t>(seed));
				BeginLate();
			}
			std::string done;
			const auto found = Leaves([&] {
				Monkey monkey(static_cast<uint64_t>(seed));
				for (int i = 0; i < 25; ++i)
				{
					const Look look = Look::Now();
					const Action action = monkey.Next(look);
					if ((action.mKind != "tap" && action.mKind != "back" && action.mKind != "swipe") || ByNature(action.mTarget))
						continue;
					done += action.ToText() + "\n";
					Do(action, look);
				}
				Views onTheWay;										// as he has left them
				GoHome(onTheWay);
				mWorld->Advance(cVideo);
			});
			const auto isLuck = [](const std::string& inDifference) {	// after some levels not each shot is a goal, each thing is explained once, and the duels glow until they are tapped
				return inDifference.starts_with("the first goal") || inDifference.starts_with("the second kick") || inDifference.find("Tutorial/") != std::string::npos
					|| inDifference.find("CareerMapHUD/Versus/Glow") != std::string::npos;
			};
			for (const std::string& difference : found)
				if (!isLuck(difference) && known.insert(difference.substr(0, difference.find(" is "))).second)
					ADD_FAILURE() << difference << ", after\n" << std::exchange(done, "the same");
		}
		catch (const std::runtime_error&)							// somewhere no button of `GoHome` leads out
		{
		}
}
