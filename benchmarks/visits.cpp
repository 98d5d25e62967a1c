#include "app/start/Game.h"
#include "devtools/Visitor.h"
#include "platform/data/Files.h"
#include "platform/desktop/Headless.h"

#include <benchmark/benchmark.h>

#include <ctime>
#include <filesystem>
#include <map>
#include <unistd.h>

namespace
{
	/// What somebody sees for the first time on the way from his first kick through the rooms of the menu.
	struct FirstVisits : Visitor
	{
		std::map<std::string, double> mLongest;						// frame of each place, in milliseconds of the main thread
		std::string mPlace;
		double mBefore = 0.0;

		void Note()
		{
			timespec used;
			clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
			const double now = static_cast<double>(used.tv_sec) * 1e3 + static_cast<double>(used.tv_nsec) * 1e-6;
			if (!mPlace.empty())
				mLongest[mPlace] = std::max(mLongest[mPlace], now - mBefore);
			mBefore = now;
		}
		static void Leave()
		{
			Engine::Advance(120);
			Press(Key::Escape);
			Await("MainMenu");
			Engine::Advance(60);
		}
		void Play()
		{
			Engine::Do(Phase::Input, [this] { Note(); });
			Need(WaitForSwipes(), "no free kick");
			Engine::Advance(60);
			mPlace = "kicks";
			for (int kick = 0; kick < 3; ++kick)
				Shoot(cGoal);
			mPlace = "result";
			Tap("Body/Next");
			mPlace = "kicks";
			Shoot(cOver);
			mPlace = "menu";
			GiveUpForMenu();
			Await("MainMenu");
			Engine::Advance(60);
			for (const char* room : {"Profile", "Store", "Balls", "Purses"})
			{
				mPlace = room;
				Tap("MainMenu/" + mPlace);
				Leave();
			}
			mPlace = "Career";
			Tap("Career");
			Await("Career Map");
			Leave();
			mPlace = "Versus";
			Tap("Versus");
			Shoot(cGoal);
		}
	};
}

/// Each run goes the same way. A frame of more than 16 ms is seen.
static void LongestFrames(benchmark::State& ioState)
{
	const std::string profile = std::filesystem::temp_directory_path() / ("first_visits_" + std::to_string(getpid()));
	for (auto _ : ioState)
	{
		std::filesystem::remove_all(profile);
		const Headless world({.mDraw = true});
		Files::SetFolder(Place::Shipped, std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "shipped");
		Files::SetFolder(Place::Persistent, profile);
		Game::Start();
		FirstVisits visits;
		visits.Play();
		for (const auto& [place, milliseconds] : visits.mLongest)
			ioState.counters["ms " + place] = milliseconds;
	}
	std::filesystem::remove_all(profile);
}
BENCHMARK(LongestFrames)->Iterations(1)->Unit(benchmark::kSecond);
