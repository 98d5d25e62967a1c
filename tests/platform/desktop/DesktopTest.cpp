#include "platform/desktop/VirtualScreen.h"

#include "platform/core/Engine.h"
#include "platform/core/Screen.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/desktop/Desktop.h"
#include "platform/scene/Scenes.h"

#include <SDL.h>

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <thread>

namespace
{
	/// What the screen tells the window.
	void Tell(SDL_EventType inType, SDL_WindowEventID inEvent = SDL_WINDOWEVENT_NONE)
	{
		SDL_Event event{};
		event.type = inType;
		event.window.event = inEvent;
		SDL_PushEvent(&event);
	}
}

/// In a real window and on real time.
TEST(DesktopTest, BehindOtherWindowsTheGameStandsStill)
{
	const VirtualScreen screen;
	setenv("SDL_AUDIODRIVER", "dummy", 0);
	Desktop::Options options;
	options.mData = testing::TempDir() + "desktop" + std::to_string(getpid());
	options.mQuality = 0;
	ASSERT_TRUE(Desktop::Start(options));

	int frames = 0, framesAway = 0;
	double secondsAway = 0.0;
	std::thread elsewhere;											// what the player does meanwhile
	Engine::Do(Phase::Frame, [&] {
		if (++frames == 10)
			Tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
		else if (frames == 600)
			Engine::Quit();
	});
	int pauses = 0;
	Scenes::OnPaused().Add(Callback<bool>::Free([&](bool inPaused) {
		if (inPaused && ++pauses == 2)
			return;
		framesAway = frames - framesAway;
		secondsAway = Clock::pSinceStart() - secondsAway;
		if (!inPaused)
			return Tell(SDL_QUIT);
		elsewhere = std::thread([] {
			std::this_thread::sleep_for(std::chrono::seconds(1));
			Tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_EXPOSED);
			std::this_thread::sleep_for(std::chrono::seconds(1));
			Tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
		});
	}));
	Desktop::Run();
	ASSERT_TRUE(elsewhere.joinable()) << "it plays on";
	elsewhere.join();
	EXPECT_LE(framesAway, 3) << "where the picture was lost";
	EXPECT_LT(secondsAway, 1.0);
	EXPECT_EQ(pauses, 2) << "who closes the window loses what a pause would have stored";
	Desktop::Stop();
	std::filesystem::remove_all(options.mData);
}

TEST(DesktopTest, TheWindowIsNoLargerThanTheScreen)
{
	const VirtualScreen screen;
	Desktop::Options options;
	options.mData = testing::TempDir() + "desktop" + std::to_string(getpid());
	options.mWidth = 1500;
	options.mHeight = 2500;
	ASSERT_TRUE(Desktop::Start(options));
	const Vec2 size = Screen::pSize();
	EXPECT_LE(size.x, 1080.0f);
	EXPECT_LE(size.y, 1920.0f);
	EXPECT_NEAR(size.x / size.y, 0.6f, 0.01f);
	Desktop::Stop();
	std::filesystem::remove_all(options.mData);
}

TEST(DesktopTest, AFullDiskWithoutAFolderOfTheGameDoesntKeepItFromStarting)
{
	const std::string home = testing::TempDir() + "home" + std::to_string(getpid());
	std::ofstream(home) << "no folder can be made in a file";
	setenv("XDG_DATA_HOME", home.c_str(), 1);
	Desktop::Options options;
	options.mWindow = false;
	ASSERT_TRUE(Desktop::Start(options));
	unsetenv("XDG_DATA_HOME");
	EXPECT_TRUE(Preferences::Claim());
	Preferences::SetWhole("coins", 5);
	Preferences::Save();
	EXPECT_FALSE(Preferences::pCanSave());

	std::filesystem::remove(home);
	Preferences::Save();
	EXPECT_TRUE(Preferences::pCanSave()) << "there is room now";
	Desktop::Stop();
	std::filesystem::remove_all(home);
}
