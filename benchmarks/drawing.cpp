#include "../tools/pictures/MatchScene.h"

#include "app/start/Game.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/desktop/Desktop.h"
#include "platform/desktop/Headless.h"
#include "platform/render/Graphics.h"
#include "platform/render/Quality.h"
#include "presentation/effects/QualityManager.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

/// Whole frames of a free kick in a window: width, height, quality level.
static void DrawMatch(benchmark::State& ioState)
{
	Desktop::Options options;
	options.mWidth = static_cast<int>(ioState.range(0));
	options.mHeight = static_cast<int>(ioState.range(1));
	options.mQuality = static_cast<int>(ioState.range(2));
	options.mFixedFrame = 1.0f / 60.0f;
	if (!std::getenv("DISPLAY") || !Desktop::Start(options))
	{
		ioState.SkipWithError("needs a display: xvfb-run -a -s '-screen 0 1080x1920x24' build/release/benchmarks/benchmarks");
		return;
	}
	Game::SetUpLayers();
	BuildMatch();
	const auto draw = [] {											// virtual time waits for the card, so each frame has its picture
		Engine::Advance();
		return Graphics::pNumbers().mMilliseconds;
	};
	for (int i = 0; i < 20; ++i)
		draw();
	float handingOver = 0.0f;
	for (auto _ : ioState)
		handingOver += draw();
	ioState.counters["ms main thread"] = handingOver / static_cast<float>(ioState.iterations());
	ioState.counters["pictures/s"] = benchmark::Counter(static_cast<double>(ioState.iterations()), benchmark::Counter::kIsRate);
	ioState.counters["triangles"] = Graphics::pNumbers().mTriangles;
	Desktop::Stop();
}
BENCHMARK(DrawMatch)->Args({720, 1280, 0})->Args({720, 1280, 2})->Args({360, 640, 0})->Iterations(200)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DrawMatch)->Args({720, 1280, 4})->Args({720, 1280, 5})->Iterations(20)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

/// The real game in a window that begins at the highest level. On a slow machine it should have found its level after 10 s.
static void FindQualityInWindow(benchmark::State& ioState)
{
	const std::string profile = std::filesystem::temp_directory_path() / "freekick-benchmark";
	setenv("XDG_DATA_HOME", profile.c_str(), 1);					// not the player's own
	if (!std::getenv("DISPLAY") || !Desktop::Start({.mWidth = 540, .mHeight = 960}))
	{
		ioState.SkipWithError("needs a display, as above");
		return;
	}
	Quality::pLevel(5);
	Game::Start();
	int level = 5;
	double found = 0.0;
	Engine::Do(Phase::Input, [&] {
		if (std::exchange(level, Quality::pLevel()) != Quality::pLevel())
			found = Time::pReal();
		if (Time::pReal() > 30.0)
			Engine::Quit();
	});
	for (auto _ : ioState)
		Desktop::Run();
	ioState.counters["s until found"] = found;
	ioState.counters["level"] = level;
	ioState.counters["pictures/s"] = QualityManager::pFrameRate();
	Desktop::Stop();
	std::filesystem::remove_all(profile);
}
BENCHMARK(FindQualityInWindow)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

/// The same scene with one physics step a frame and nothing drawn: what the engine itself costs.
static void MatchWithoutDrawing(benchmark::State& ioState)
{
	Headless world;
	Desktop::FindShippedFolder();
	Game::SetUpLayers();
	BuildMatch();
	Time::pFixedFrame(Time::cPhysicsStep);
	world.Frames(20);
	for (auto _ : ioState)
		world.Frames(1);
}
BENCHMARK(MatchWithoutDrawing)->Unit(benchmark::kMicrosecond);
