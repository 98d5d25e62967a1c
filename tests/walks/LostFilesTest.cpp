#include "walks/Walk.h"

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
}

TEST_F(LostFiles, WithoutMoreItAsksToTryAgain)
{
	for (const std::string file : {"figures", "Data_Android", "chapter1"})
	{
		SCOPED_TRACE(file);
		Start();
		Lose({file});
		SeeMessage();
		Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
		Tap("Try again!");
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
