#include "app/start/Game.h"
#include "avatar/articles/ArticleCatalogue.h"
#include "framework/assets/ResourceManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/desktop/Headless.h"
#include "player/configuration/GSConfiguration.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
	/// The real game without a window.
	struct RealGame
	{
		RealGame() : mWorld({.mDraw = true})
		{
			const auto program = std::filesystem::canonical("/proc/self/exe").parent_path();
			Files::SetFolder(Place::Shipped, program.parent_path() / "shipped");
			ResourceManager::OnSceneLoadedEvent().Add(Callback<const std::string&>::Free([this](const std::string&) { mIsLoaded = true; }));
			Game::Start();
			while (!mIsLoaded && mFrames < 1000)
			{
				Engine::Advance(1);
				++mFrames;
			}
		}

		Headless mWorld;
		bool mIsLoaded = false;
		int mFrames = 0;
	};
}

/// From the first list to "mainscene" loaded, 0.25 s of waiting for its first frames not counted. Aim: 1.5 s.
static void StartToMainScene(benchmark::State& ioState)
{
	for (auto _ : ioState)
	{
		const RealGame game;
		if (!game.mIsLoaded)
			ioState.SkipWithError("the main scene didn't come");
		ioState.counters["frames"] = game.mFrames;
	}
}
BENCHMARK(StartToMainScene)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Items and articles of the catalogue, which the start makes before the first scene. Aim: 5 ms.
static void FillCatalogue(benchmark::State& ioState)
{
	const RealGame game;
	std::string items;
	ResourceManager::Load("offline/gameItems.json", ResourceCallback::Free([&](ResourceEvent inEvent, const std::string&, const Asset& inText) {
		if (inEvent == ResourceEvent::COMPLETE)
			items = inText.As<TextAsset>()->mText;
	}), ResourceType::Text);
	Engine::Advance(5);
	for (auto _ : ioState)
	{
		GSConfiguration::InjectOfflineCalalog(GSConfiguration::DataSet::gameItems, items);
		ArticleCatalogue::UpdateCatalogWithConfig();
	}
	ioState.counters["items"] = static_cast<double>(GSConfiguration::mCatalog().gameItems.size());
}
BENCHMARK(FillCatalogue)->Unit(benchmark::kMillisecond);

/// What the end of each frame costs while the player changes nothing: his records are written as texts and compared. Aim: 0.1 ms.
static void FindNothingToStore(benchmark::State& ioState)
{
	const RealGame game;
	Engine::Advance(120);											// he is signed in
	for (auto _ : ioState)
		Preferences::Save();
}
BENCHMARK(FindNothingToStore)->Unit(benchmark::kMicrosecond);

/// 1,000 small assets from a bundle that is open. Aim: 20 ms.
static void LoadThousandSmallAssets(benchmark::State& ioState)
{
	const RealGame game;
	ResourceManager::Load("freekicks", {}, ResourceType::AssetBundle);
	Engine::Advance(5);
	int answers = 0;
	const auto count = ResourceCallback::Free([&](ResourceEvent inEvent, const std::string&, const Asset& inAsset) { answers += inEvent == ResourceEvent::COMPLETE && inAsset; });
	for (auto _ : ioState)
	{
		for (int i = 0; i < 1000; ++i)
			ResourceManager::Load("freekicks/open_goal", count);
		if (answers % 1000 != 0)
			ioState.SkipWithError("not all were loaded");
	}
}
BENCHMARK(LoadThousandSmallAssets)->Unit(benchmark::kMillisecond);
