#include "walks/Walk.h"

namespace
{
	/// Some of what came with the game isn't there.
	struct LostFiles : Walk
	{
		void Lose(const std::vector<std::string>& inBundles) const
		{
			const std::filesystem::path whole = GAME_SHIPPED_FOLDER, rest = mData + "/shipped";
			std::filesystem::create_directories(rest / "Data");
			for (const auto& file : std::filesystem::directory_iterator(whole))
				if (file.is_regular_file())
					std::filesystem::create_symlink(file.path(), rest / file.path().filename());
			for (const auto& file : std::filesystem::directory_iterator(whole / "Data"))
				if (std::ranges::find(inBundles, file.path().filename().string()) == inBundles.end())
					std::filesystem::create_symlink(file.path(), rest / "Data" / file.path().filename());
			Files::SetFolder(Place::Shipped, rest.string());
		}
	};
}

TEST_F(LostFiles, WithoutPicturesAndSoundsTheGameCanBePlayed)
{
	Lose({"avatars", "storeicons", "sounds"});
	Shoot(cGoal);
}

TEST_F(LostFiles, WithoutMoreItAsksToTryAgain)
{
	Lose({"figures"});
	Need(Wait([] { return Scenes::Find("Gui/Panel - Popup"); }), "no word");
	Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
	Tap("Try again!");
	Shoot(cGoal);
}
