#pragma once

#include "app/start/Game.h"
#include "devtools/ShotRunner.h"
#include "gameplay/scenario/ScenarioData.h"
#include "platform/core/Text.h"
#include "platform/data/Files.h"
#include "platform/desktop/Headless.h"
#include "platform/render/Camera.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

/// The whole game with its real scenes, without a window.
struct StartedGame : testing::Test
{
	StartedGame()
	{
		std::filesystem::remove_all(mData);						// a killed test may have had the same number
		Start();
	}
	~StartedGame() override										{ std::filesystem::remove_all(mData); }

	/// The player ends the game and comes back to what was stored. A device with more than a screen is set up by `inDevice`.
	void Start(void (*inDevice)() = [] { })
	{
		mWorld.reset();
		mWorld.emplace();
		inDevice();
		Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
		Files::SetFolder(Place::Persistent, mData);
		Game::Start();
	}

	const std::string mData = std::filesystem::temp_directory_path() / Format("played_game_{0}", static_cast<int>(getpid()));
	std::optional<Headless> mWorld;
};

/// Single free kicks in it.
struct PlayedGame : StartedGame
{
	PlayedGame()												{ mRunner.emplace(); }

	/// The scenario of the following shots; what is changed in it holds for the test.
	ScenarioData& Scenario(const std::string& inName)
	{
		mScenario = inName;
		return *Assets::Find("freekicks/" + inName).As<ScenarioData>();
	}

	/// Where the kick begins and where a point of the goal line is seen, as parts of the view.
	struct Sight
	{
		Vec3 mStart;
		const Camera& mEye;
		Vec3 Of(Vec2 inAim) const									{ return mEye.WorldToViewport({inAim.x, inAim.y, 0}); }
	};
	Sight Look()
	{
		mRunner->Play(mScenario);								// no swipe: the camera stands where the player aims
		const Camera& eye = *Camera::pMain();
		return {eye.WorldToViewport(Assets::Find("freekicks/" + mScenario).As<ScenarioData>()->playerPosition + Vec3{0, 0.11f, 0}), eye};
	}
	std::string Straight(const Sight& inSight, Vec2 inAim) const
	{
		const Vec3 end = inSight.Of(inAim);
		return Format("{0} 0:{1}:{2} 0.2:{3}:{4}", mScenario, inSight.mStart.x, inSight.mStart.y, end.x, end.y);
	}

	std::optional<ShotRunner> mRunner;
	std::string mScenario;
};
