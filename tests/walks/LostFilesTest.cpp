#include "walks/Walk.h"

#include "match/StageManager.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/LevelRoad.h"
#include "ui/panels/GuiManager.h"

namespace
{
	/// Some of what came with the game isn't there.
	struct LostFiles : Walk
	{
		void Lose(const std::vector<std::string>& inBundles) const
		{
			const std::filesystem::path whole = GAME_SHIPPED_FOLDER, rest = mData + "/shipped";
			std::filesystem::remove_all(rest);
			std::filesystem::create_directories(rest / "Data");
			for (const auto& file : std::filesystem::directory_iterator(whole))
				if (file.is_regular_file())
					std::filesystem::create_symlink(file.path(), rest / file.path().filename());
			for (const auto& file : std::filesystem::directory_iterator(whole / "Data"))
				if (std::ranges::find(inBundles, file.path().filename().string()) == inBundles.end())
					std::filesystem::create_symlink(file.path(), rest / "Data" / file.path().filename());
			Files::SetFolder(Place::Shipped, rest.string());
		}
		static void SeeMessage()									{ Need(Wait([] { return GuiManager::HasInstance() && GuiManager::Instance().popupPanel->isShown; }), "no word"); }
	};
}

TEST_F(LostFiles, WithoutPicturesAndSoundsTheGameCanBePlayed)
{
	Lose({"avatars", "storeicons", "sounds"});
	Shoot(cGoal);
	GiveUpForMenu();
	Tap("MainMenu/Points");
	for (int i = 0; i < 2; ++i)
		Shoot(cOver);
}

TEST_F(LostFiles, WithoutMoreItAsksToTryAgain)
{
	for (const std::string file : {"figures", "Data_Android", "chapter1", "offline", "strikoradata"})
	{
		SCOPED_TRACE(file);
		Start();
		Lose({file});
		SeeMessage();
		Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
		Tap("Panel - Popup/Frame/Okay");
		Shoot(cGoal);
	}
}

TEST_F(LostFiles, ARoomThatCantBeFurnishedIsLeftAgain)
{
	Lose({"lockerpanel", "levelselection"});
	Shoot(cOver);
	GiveUpForMenu();
	Tap("MainMenu/Locker");
	SeeMessage();
	Tap("Cancel");
	Await("MainMenu");
	Tap("MainMenu/Chapters");
	Tap("Paris");
	SeeMessage();
	Tap("Cancel");
	Await("MainMenu");
	Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
	Tap("MainMenu/Locker");
	See("Panel - LockerRoom");
}

TEST_F(LostFiles, WhoseBallCantBeShownKeepsHisCard)
{
	Lose({"purchaseballs"});
	Need(WaitForSwipes(), "no level");
	Tap("MainScreen/League/Button");
	Tap("Rows/95");
	Tap("Panel - Profile/Frame/Ball");
	SeeMessage();
	Tap("Cancel");
	Tap("Panel - Profile/Frame/Close");
	Press(Key::Escape);
	Shoot(cGoal);
}

TEST_F(LostFiles, AScreenThatCantBeOpenedIsMissedInWords)
{
	Lose({"store", "swazzlegamefail"});
	for (const Vec2 last : {cGoal, cOver})						// the level is won, the next one is lost
	{
		for (const Vec2 aim : {cGoal, cGoal, last})
			Shoot(aim);
		SeeMessage();
		Tap("Cancel");
		Await("MainMenu");
		Tap("MainMenu/Store");
		SeeMessage();
		Tap("Cancel");
		Tap("MainMenu/Play");
	}
	Tap("Menu");
	Tap("MainMenu/Store");
	SeeMessage();
	Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
	Tap("Try again!");
	See("Panel - Store");
}

/// One of each kind that only a mode needs, from the menu.
TEST_F(LostFiles, AMatchThatLacksAFileSaysSoAndCanBeTriedAgain)
{
	struct Case { const char* mFile; std::vector<std::string> mWay; };
	for (const auto& [file, way] : {Case{"multiplayer", {"MainMenu/Versus"}}, {"multiplayermedium", {"MainMenu/Versus"}}, {"stage2", {"MainMenu/Rush"}}, {"stage2", {"Career"}}})
	{
		SCOPED_TRACE(file);
		std::filesystem::remove_all(mData);
		Start();
		Lose({file});
		Shoot(cGoal);
		GiveUpForMenu();
		for (const std::string& step : way)
			Tap(step);
		SeeMessage();
		Tap("Cancel");
		Await("MainMenu");
		for (const std::string& step : way)
			Tap(step);
		SeeMessage();
		Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
		Tap("Try again!");
		Need(Wait([&] { return TarrowFSM::pCurrentStateName() != "MainMenu" && !GuiManager::IsTransitionPanelActive(); }), "no second try");
	}
}

TEST_F(LostFiles, ACareerMatchNeedsAStadiumButNoFilm)
{
	Lose({"cutscenes", "street"});
	const auto play = [](int inMatch) {
		StageManager::currentMatch(inMatch - 1);
		StageManager::pCurrentRound(0);
		TarrowFSM::pInstance()->ChangeState("Single Player");
	};
	Tap("Menu");
	Tap("Career");
	Await("Career Map");
	play(1);
	for (int i = 0; i < 3; ++i)
		Shoot(cGoal);
	Await("Post Match");
	Tap("Continue");
	Await("Career Map");
	play(6);
	SeeMessage();
	Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
	Tap("Try again!");
	Await("Single Player");
	Need(Wait([] { return MatchLogic::pIsMatchOngoing(); }), "no stadium");
}

TEST_F(LostFiles, ALevelWithoutItsStadiumLeavesTheOtherModes)
{
	Lose({"cityplayground"});
	Shoot(cGoal);
	LevelRoad::Played() = {1, 12, 12};
	CareerModeMatch::PlayFromMap();
	SeeMessage();
	Tap("Cancel");
	Tap("MainMenu/Points");
	Shoot(cGoal);
	GiveUp();
	Tap("MainMenu/Play");
	Shoot(cGoal);
}
