#include "app/start/Game.h"
#include "framework/assets/ResourceManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/desktop/Headless.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Font.h"
#include "platform/ui/Widget.h"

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

TEST(StartTest, TheLoadingScreenFadesWithoutALateBarAndToThePitchItself)
{
	Headless world;
	Files::SetFolder(Place::Shipped, std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "shipped");
	Game::Start();
	Ref<SceneObject> screen;
	for (int frame = 0; frame < 120 && !screen; ++frame, screen = Scenes::Find("PfUiLoadingScreen"))
		world.Frames(1);
	ASSERT_TRUE(screen);
	Time::pFixedFrame(2.5f);										// a slow machine: the bar is due while the screen fades
	world.Frames(1);
	Time::pFixedFrame(0.0f);
	const Ref<SceneObject> bar = screen->Child("Bar");
	for (int frame = 0; frame < 100 && screen; ++frame, world.Frames(1))
	{
		ASSERT_EQ(bar->pTransform().pLocalScale().x, 0.0f) << frame;
		ASSERT_FALSE(screen->Get<Widget>()->pAlpha() < 1.0f && Scenes::Find("Transition")) << "the match's cover shines through in frame " << frame;
	}
	EXPECT_FALSE(screen);
}
