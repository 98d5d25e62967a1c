#include "app/start/Game.h"
#include "framework/assets/ResourceManager.h"
#include "platform/core/Engine.h"
#include "platform/data/Files.h"
#include "platform/desktop/Headless.h"
#include "platform/ui/Font.h"

#include <gtest/gtest.h>

#include <filesystem>

TEST(StartTest, TheRealGameComesToItsFirstSceneWithoutAnError)
{
	Headless world;
	const auto program = std::filesystem::canonical("/proc/self/exe").parent_path();
	Files::SetFolder(Place::Shipped, program.parent_path() / "shipped");
	std::vector<std::string> errors, loaded;
	Log::AddListener([&](const std::string& inText, LogKind inKind) {
		if (inKind >= LogKind::Error)
			errors.push_back(inText);
	});
	ResourceManager::OnSceneLoadedEvent().Add(Callback<const std::string&>::Free([&](const std::string& inScene) { loaded.push_back(inScene); }));
	Game::Start();
	world.Advance(2.0f);
	ASSERT_FALSE(loaded.empty());
	EXPECT_EQ(loaded.front(), "mainscene");
	EXPECT_EQ(errors, std::vector<std::string>());
	EXPECT_EQ(Font::pStandard().pName(), "font") << "one of the machine, which others lack";
}
