#include "screens/Visits.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "career/map/CareerMap.h"
#include "career/map/MapSlot.h"
#include "devtools/Visitor.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/NextLevel.h"
#include "match/versus/TurnBasedHud.h"
#include "match/versus/TurnBasedMatch.h"
#include "modes/bonus/FreeKickManager.h"
#include "platform/core/Screen.h"
#include "platform/data/Preferences.h"
#include "platform/device/Reminders.h"
#include "platform/device/SocialNetwork.h"
#include "platform/device/Store.h"
#include "platform/render/Camera.h"
#include "platform/render/Text3D.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/records/Rewards.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"

namespace
{
	using Take = Visit::Take;

	struct Ways : Visitor
	{
		static constexpr int cRest = 60;							// frames until what has opened stands still

		// Steps ------------------------------------------------------------------------------------------------------
		static void Open(const std::string& inButton)				{ Tap(inButton); Engine::Advance(cRest); }
		static void Back()											{ Press(Key::Escape); Engine::Advance(cRest); }
		static void Wait(int inFrames)								{ Engine::Advance(inFrames); }
		static void Touch(Vec2 inPlace)								{ Input::Script({ScriptedTouch::Tap(inPlace)}); Engine::Advance(cRest); }
		static void Drag(float inHeight)							{ Input::Script({ScriptedTouch::Swipe({Screen::At({0.5f, 0.5f}), Screen::At({0.5f, 0.5f + inHeight})}, 0.3f)}); Engine::Advance(2 * cRest); }
		static void AwaitKick()										{ Need(WaitForSwipes(), "no free kick"); Engine::Advance(cRest); }
		static void AwaitScreen(const std::string& inName)			{ See(inName); Engine::Advance(2 * cRest); }

		static void Begin(int inLevel)
		{
			AwaitKick();
			SwazzleManager::LevelCompleted(inLevel - 1);
			NextLevel::Get().mGoOn();
			Engine::Advance(10);
			AwaitKick();
		}
		/// What somebody has who has played for some weeks.
		static void Furnish()
		{
			AwaitKick();
			SwazzleUserData& levels = SwazzleManager::Instance().userData;
			levels.AddCurrency(1250);
			levels.IsPowerUpFTUEDone = levels.IsRetryFTUEDone = levels.IsSwipFTUEDone = true;
			LocalPlayerData& player = UserData::mPlayer();
			player.arenaTier = 2;
			player.medals = 62;
			player.ArenaWiseProgress = {{0, 50, 7, 3}, {1, 12, 1, 0}};
			player.careerModeProgress.careerLevelProgress.chapters.resize(1);
			player.careerModeProgress.careerLevelProgress.chapters[0].levels.assign(12, {5000});
			UserData::pInstance()->AddSoftCurrency(860);
			UserData::pInstance()->AddHardCurrency(45);
			UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({"sunset", "crown"}), false);
			std::vector<MatchInfo>& won = UserData::pInstance()->pCareerProgress();
			won.resize(5);
			for (int i = 0; i < std::ssize(won); ++i)
			{
				MatchInfo& match = won[static_cast<size_t>(i)];
				match.matchID = match.index = i;
				match.matchBalls = {true, i != 1, i % 2 == 0};
			}
			Preferences::Save();
			Begin(8);
		}
		static void GoToMenu()
		{
			Furnish();
			Tap("MainScreen/Menu/Button");
			Await("MainMenu");
			Engine::Advance(2 * cRest);
		}

		// Visits -----------------------------------------------------------------------------------------------------
		static void FirstLevels(const Take& inTake)
		{
			AwaitKick();
			inTake("the first screen");
			Shoot(cGoal);
			Wait(30);
			inTake("a goal");
			for (int i = 1; i < 3; ++i)
				Shoot(cGoal);
			See("Gui/LevelCompleted");
			Wait(50);
			inTake("level won");
			See("Gui/Leaderboard");
			Wait(50);
			inTake("the league moves");
		}
		/// After every few levels there is one.
		static void Present(const Take& inTake)
		{
			Begin(4);
			for (const Vec2 aim : {Vec2{-2.9f, 1.2f}, cGoal, Vec2{-2.9f, 2.0f}})
				Shoot(aim);
			AwaitScreen("Gui/Reward");
			inTake("what it is");
			Tap("Reward/Body/Yes");
			AwaitScreen("Gui/Reward_Equip");
			inTake("for a video");
		}
		static void NewKit(const Take& inTake)
		{
			AwaitKick();
			for (const GameItem* ball : BallSystemManager::pBalls())		// else it could be one of them
				SwazzleWardrobe::Own(ball->_id);
			Present(inTake);
		}
		static void Levels(const Take& inTake)
		{
			Furnish();
			inTake("a level begins");
			Open("MainScreen/Wardrobe/Button");
			inTake("wardrobe, kits");
			Open("Inventory/Sheet/BallTab");
			inTake("wardrobe, balls");
			Back();
			Open("MainScreen/League/Button");
			inTake("league");
			Open("Rows/95");
			inTake("one of them");
			Back();
			Back();
			for (const char* button : {"Lives", "Coins", "Settings"})
			{
				Open(std::string("TopBar/Bar/") + button);
				inTake(button);
				if (button == std::string("Settings"))
					for (const char* more : {"Language", "Terms", "Credits"})
					{
						Open(more);
						inTake(more);
						Back();
					}
				Back();
			}
			Back();
			inTake("leave?");
		}
		static void Misses(const Take& inTake)
		{
			Furnish();
			Begin(6);
			Shoot(cGoal);
			Shoot(cOver);
			Wait(20);
			inTake("a miss");
			AwaitScreen("Gui/Panel Level Fail");
			inTake("after a miss");
			Open("Panel Level Fail/Body/Small/Again");
			SwazzleManager::Instance().userData.AddLives(-SwazzleManager::Instance().userData.Lives);
			AwaitKick();
			Shoot(cGoal);
			Shoot(cOver);
			AwaitScreen("Gui/Panel Level Fail");
			inTake("the same without lives");
			Open("Panel Level Fail/Body/Restart");
			AwaitKick();
			Shoot(cGoal);
			AwaitKick();
			Open("Hud/Pause");
			inTake("pause");
		}
		static void MainMenu(const Take& inTake)
		{
			GoToMenu();
			inTake("menu");
			Open("MainMenu/Profile");
			inTake("player card");
			Open("Panel - Profile/Frame/Rim");
			inTake("picture");
			Back();
			Open("Panel - Profile/Frame/Edit");
			inTake("name");
			Back();
			Open("Panel - Profile/Frame/Buttons/Info");
			inTake("how to win");
			Back();
			Back();
		}
		static void Shops(const Take& inTake)
		{
			GoToMenu();
			Open("MainMenu/Store");
			inTake("store");
			Drag(0.4f);
			inTake("store, below");
			Back();
			Open("MainMenu/Bags");
			Open("Card_bagTraining/Body/Price");
			inTake("a bag");
			Wait(120);
			inTake("a bag, opened");
		}
		/// Small boxes in which something is bought, and what comes of it.
		static void Purchases(const Take& inTake)
		{
			AwaitKick();
			UserData::pInstance()->AddRewards(Rewards::InitializeRewards(Currencies::softCurrency, 0, {"classic"}, {"40"}), true);
			GoToMenu();
			Open("MainMenu/Purses/Cash");
			inTake("gems and cash");
			Open("Pack/Buy");
			inTake("what it costs");
			Back();
			Back();
			Open("MainMenu/Balls");
			Open("Bag/0/Body/Base");
			Open("Info/Details");
			Tap("Panel - BallDetails/Frame/Buy");
			Wait(2 * cRest);
			inTake("a better ball");
			while (Scenes::Find("Panel - Inventory"))
				Back();
			EnergySystem::Instance().SetNewEnergy(0);
			Tap("MainMenu/Career");
			Await("Career Map");
			Wait(150);
			Open("Panel - CareerMapHUD/Lives");
			inTake("energy");
			Open("Frame/Watch");
			inTake("a video");
		}
		static void Balls(const Take& inTake)
		{
			GoToMenu();
			Open("MainMenu/Balls");
			inTake("balls");
			Open("Page/Bag/0/Body/Base");
			Open("Info/Details");
			inTake("my ball");
			Back();
			Open("Locked/Grid/Card_falcon/Body/Base");
			inTake("a ball to win");
		}
		static void LockerRoom(const Take& inTake)
		{
			GoToMenu();
			Open("MainMenu/Locker");
			Wait(90);
			inTake("shirts");
			Open("Grid/shirt_sunset");
			inTake("a shirt, tried on");
			for (const char* group : {"Costumes", "Shoes", "Head", "Face"})
			{
				Open(std::string("Sheet/Groups/") + group);
				inTake(group);
			}
			Open("Panel - LockerRoom/OwnJersey/Button");
			inTake("name and number");
		}
		/// By its number.
		static void TouchTile(const std::string& inNumber)
		{
			for (const Ref<MapSlot>& slot : Scenes::All<MapSlot>())
				if (slot->Below<Text3D>()->pText() == inNumber)
					return Touch(CareerMap::pInstance()->_MapCamera->WorldToScreen(slot->pTransform().pPosition()).XY());
			Need(false, "no tile " + inNumber);
		}
		static void Career(const Take& inTake)
		{
			GoToMenu();
			Tap("MainMenu/Career");
			Await("Career Map");
			Wait(150);
			inTake("career map");
			Open("Panel - CareerMapHUD/Free");
			inTake("for videos");
			Open("Panel - CareerMapHUD/Free");
			Open("Bar/Rules");
			inTake("rules");
			Back();
			Open("Bar/Ranking");
			inTake("ranking");
			Open("Rows/Row");
			inTake("one of them");
			Back();
			Back();
			TouchTile("6");
			inTake("the next city's gate");
			Back();
			TouchTile("5");
			inTake("a match");
			Tap("Panel - PreLevelUI/Frame/Play");
			Await("Single Player");
			Need(Visitor::Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
			Wait(90);
			inTake("what it asks for");
			Tap("Panel - Objectives/Anywhere");
			AwaitKick();
			inTake("first kick");
			Open("Place2/MatchBall");
			inTake("another ball, its power is ready");
			Open("Place2/MatchBall");
			inTake("its power is lit");
			Open("MultiBall");
			inTake("a power to buy");
			Back();
			Shoot(cGoal);
			AwaitKick();
			Shoot(cGoal);
			AwaitScreen("Gui/StatePanels/Panel - RoundComplete");
			inTake("next round");
		}
		static void CareerResults(const Take& inTake)
		{
			GoToMenu();
			Tap("MainMenu/Career");
			Await("Career Map");
			Wait(150);
			UserData::pInstance()->pCareerProgress()[0].matchBalls = {true, false, false};
			for (const bool wins : {true, false})
			{
				TouchTile("1");
				Tap("Panel - PreLevelUI/Frame/Play");
				Await("Single Player");
				Need(Visitor::Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
				Tap("Panel - Objectives/Anywhere");
				for (int i = 0; i < (wins ? 2 : 5); ++i)
					Shoot(wins ? cGoal : cOver);
				if (wins)
				{
					AwaitKick();
					inTake("bonus shot");
					Shoot(cGoal);
					Await("Post Match");
					Wait(240);
					inTake("match won");
					Open("Frame/Continue");
					Await("Career Map");
					Wait(240);
				}
				else
				{
					AwaitScreen("Panel - PostMatchFail");
					inTake("match lost");
				}
			}
		}
		static void Versus(const Take& inTake)
		{
			GoToMenu();
			Open("MainMenu/Versus");
			inTake("arenas");
			Tap("Arena1/Play");
			Await("TurnBased");
			Need(Visitor::Wait([] { return CutsceneManager::IsMovieAlive(); }), "no rival");
			Wait(50);
			inTake("my rival");
			Open("Panel - Versus/Away won");
			inTake("his card");
			Back();
			AwaitKick();
			inTake("my kick");
			const auto match = Scenes::First<TurnBasedMatch>();
			const auto isOver = [] { return CutsceneManager::IsMovieAlive(); };
			const auto isMyKick = [&] { return match->pTurns() && match->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); };
			const auto offers = [] { return Scenes::First<TurnBasedHud>()->pOffersCard(); };
			for (; !offers(); Engine::Advance())
			{
				Need(Visitor::Wait([&] { return offers() || isOver() || isMyKick(); }, 60) && !isOver(), "no card");
				if (isMyKick())
					Shoot(cGoal);
			}
			Wait(20);
			inTake("a card to play");
			Need(Visitor::Wait(isMyKick, 60), "the rival plays for ever");
			inTake("he has kicked");
			UserData::mPlayer().medals = 300;
			for (; !isOver(); Engine::Advance())
			{
				Need(Visitor::Wait([&] { return isOver() || isMyKick(); }, 60), "the duel never ends");
				if (!isOver())
					Shoot(cGoal);
			}
			Wait(75);
			inTake("who has won");
			AwaitScreen("Panel - ArenaUnlock");
			inTake("a new arena");
			Tap("Panel - ArenaUnlock/Frame/Ok");
			Wait(2 * cRest);
			inTake("its result");
		}
		static void Rush(const Take& inTake)
		{
			GoToMenu();
			Tap("MainMenu/Rush");
			AwaitScreen("Panel - Rush");
			inTake("rush");
			Tap("Panel - Rush/Frame/Play/Button");
			Await("Vrask");
			Shoot(cGoal);
			AwaitKick();
			inTake("against the clock");
			Need(Visitor::Wait([] { return Scenes::Find("Panel - Rush"); }, 150), "the rush never ends");
			Wait(120);
			inTake("its result");
		}
		static void SmallModes(const Take& inTake)
		{
			GoToMenu();
			Tap("MainMenu/FreeKick");
			AwaitScreen("Panel - FreeKick");
			inTake("free kick");
			Tap("Panel - FreeKick/Centre/Frame/First/Play");
			Shoot(cOver);
			AwaitScreen("Panel - FreeKick/Centre/Frame/Missed");
			inTake("missed");
			while (!Scenes::Find("Panel - FreeKick/Centre/Frame/Won"))
			{
				Tap("Missed/Again");
				Shoot(cGoal);
				AwaitScreen("Panel - FreeKick/Centre/Frame/Ball");
			}
			inTake("won");
			Back();
			Await("MainMenu");
			Wait(cRest);
			Tap("MainMenu/Points");
			AwaitKick();
			inTake("points");
			Shoot({-3.0f, 1.9f});
			Wait(20);
			inTake("points, counted");
		}
		static void Cards(const Take& inTake)
		{
			GoToMenu();
			Tap("MainMenu/Cards");
			AwaitScreen("Panel - FreeKickMiniGame");
			inTake("cards");
			Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
			AwaitKick();
			inTake("four cards");
			constexpr Vec2 cCard{-2.6f, 0.75f}, cBeside{-5.5f, 1.0f};
			Shoot(cCard);
			Wait(60);
			inTake("a card, turned");
			for (AwaitKick(); FreeKickManager::pInstance()->pRewardIndex() == 0; AwaitKick())
				Shoot(cCard);										// after a joker, which brings nothing
			inTake("the next four");
			GiveUp();
			Wait(120);
			inTake("the prize");
			Tap("Done/Collect");
			AwaitScreen("Ready/Play");
			Tap("Ready/Play");
			AwaitKick();
			Shoot(cBeside);
			AwaitScreen("Done/Retry");
			inTake("beside all cards");
			Tap("Done/Retry");
			for (AwaitKick(); FreeKickManager::pInstance()->pRewardIndex() == 0; AwaitKick())
				Shoot(cCard);
			Shoot(cBeside);
			AwaitScreen("Lose/Take");
			inTake("beside the next ones");
			Tap("Lose/Take");
			Wait(60);
			inTake("what is left");
		}
		static void Chapters(const Take& inTake)
		{
			GoToMenu();
			Open("MainMenu/Chapters");
			inTake("chapters");
			Tap("Grid/Paris");
			Await("CareerModeMap");
			Wait(90);
			inTake("levels");
			Open("Nodes/node12");
			inTake("a level");
		}
		/// What is there only with a store, friends, and a device that shows notices.
		static void Services(const Take& inTake)
		{
			Store::Use<ScriptedStore>().mProducts = {{.mId = "gems_50", .mPriceText = "1.09 €"}, {.mId = "no_ads", .mPriceText = "2.19 €"}};
			SocialNetwork::Use<ScriptedSocialNetwork>();
			Reminders::Use<ScriptedReminders>();
			AwaitKick();
			Open("TopBar/Bar/Settings");
			inTake("settings");
			Open("More/Notifications");
			inTake("alerts");
			Back();
			Back();
			GoToMenu();
			inTake("menu");
			Open("MainMenu/Profile");
			inTake("player card");
			Back();
			Open("Profile/Vip");
			inTake("VIP");
			Back();
			Open("MainMenu/Store");
			Drag(0.4f);
			inTake("store");
			Back();
			Open("MainMenu/Purses/Cash");
			inTake("gems and cash");
			Back();
			Tap("MainMenu/Career");
			Await("Career Map");
			Wait(150);
			Open("Bar/Ranking");
			inTake("ranking");
		}
	};
}

std::vector<Visit> Visit::All()
{
	return {
		{"first levels", &Ways::FirstLevels},
		{"new ball", &Ways::Present},
		{"new kit", &Ways::NewKit},
		{"levels", &Ways::Levels},
		{"misses", &Ways::Misses},
		{"menu", &Ways::MainMenu},
		{"shops", &Ways::Shops},
		{"purchases", &Ways::Purchases},
		{"balls", &Ways::Balls},
		{"locker room", &Ways::LockerRoom},
		{"career", &Ways::Career},
		{"career results", &Ways::CareerResults},
		{"versus", &Ways::Versus},
		{"rush", &Ways::Rush},
		{"small modes", &Ways::SmallModes},
		{"cards", &Ways::Cards},
		{"chapters", &Ways::Chapters},
		{"services", &Ways::Services},
	};
}
