#include "platform/core/Engine.h"
#include "platform/core/Event.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"

#include <benchmark/benchmark.h>

namespace
{
	class Counter : public Component
	{
	public:
		int mFrames = 0;
		Ref<Counter> mOther;
		Vec3 mPlace;
		std::string mText = "a text that is too long for the short form";

	protected:
		void Frame() override						{ ++mFrames; }
		DESCRIBE(Counter, mFrames, mOther, mPlace, mText)
	};
	REGISTER(Counter)

	class Idle : public Component
	{
	public:
		void Hear(int inValue)						{ mSum += inValue; }
		int mSum = 0;
		DESCRIBE(Idle, mSum)
	};
	REGISTER(Idle)

	struct World
	{
		World()										{ Clock::UseVirtual({}); Scenes::Install(); }
		~World()									{ Engine::Reset(); }
	};

	Routine Wait()									{ for (;;) co_await Seconds{1e9f}; }
}

static void FrameWith10000Components(benchmark::State& ioState)
{
	World world;
	for (int i = 0; i < 100; ++i)
	{
		SceneObject& object = SceneObject::Create("Object");
		for (int j = 0; j < 100; ++j)
			object.Add<Counter>();
	}
	Engine::Advance();
	for (auto _ : ioState)
		Engine::Advance();
}
BENCHMARK(FrameWith10000Components)->Unit(benchmark::kMicrosecond);

static void EventWith10Listeners(benchmark::State& ioState)
{
	World world;
	Event<int> event;
	SceneObject& object = SceneObject::Create("Object");
	for (int i = 0; i < 10; ++i)
		event.Add(object.Add<Idle>(), &Idle::Hear);
	for (auto _ : ioState)
		event(1);
}
BENCHMARK(EventWith10Listeners);

static void FrameWith1000Routines(benchmark::State& ioState)
{
	World world;
	Idle& host = SceneObject::Create("Object").Add<Idle>();
	for (int i = 0; i < 1000; ++i)
		host.StartRoutine(Wait());
	for (auto _ : ioState)
		Engine::Advance();
}
BENCHMARK(FrameWith1000Routines)->Unit(benchmark::kMicrosecond);

static void CopyOf50ObjectsWith100Components(benchmark::State& ioState)
{
	World world;
	const auto root = SceneObject::CreateTemplate("Template");
	Ref<Counter> last;
	for (int i = 0; i < 50; ++i)
	{
		SceneObject& object = i == 0 ? *root : SceneObject::Create("Child", *root);
		last = object.Add<Counter>([&](Counter& c) { c.mOther = last; });
		object.Add<Idle>();
	}
	for (auto _ : ioState)
	{
		SceneObject& copy = SceneObject::Copy(*root);
		ioState.PauseTiming();
		copy.DestroyNow();
		Engine::Advance();
		ioState.ResumeTiming();
	}
}
BENCHMARK(CopyOf50ObjectsWith100Components)->Unit(benchmark::kMicrosecond);
