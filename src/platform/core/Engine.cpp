#include "platform/core/Engine.h"

#include "platform/core/EndOfFrame.h"
#include "platform/core/Log.h"
#include "platform/core/Routine.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"

#include <array>
#include <deque>
#include <vector>

namespace
{
	struct EngineState
	{
		std::array<std::deque<std::function<void()>>, static_cast<size_t>(Phase::CleanUp) + 1> mWork;		// each stays in place while it adds others
		std::vector<void (*)()> mAtEndOfEachFrame;
		bool mIsInFrame = false, mQuitting = false;
	};

	std::vector<void (*)()>& Resets()
	{
		static std::vector<void (*)()> resets;
		return resets;
	}

	void Work(Phase inPhase)
	{
		const auto& work = State<EngineState>().mWork[static_cast<size_t>(inPhase)];
		for (size_t i = 0; i < work.size(); ++i)
			Guarded("Engine", work[i]);
	}

	void RunFrame()
	{
		State<EngineState>().mIsInFrame = true;
		Time::BeginFrame();
		Log::DeliverFromThreads();
		Work(Phase::Input);

		while (Time::BeginPhysicsStep())
		{
			Work(Phase::Step);
			Work(Phase::Simulate);
			Work(Phase::Report);
			Routines::Continue(RoutinePass::PhysicsStep);
		}
		Time::EndPhysicsSteps();

		Work(Phase::Frame);
		Routines::Continue(RoutinePass::Frame);
		Work(Phase::Animate);
		Work(Phase::AfterFrame);
		Work(Phase::Particles);
		Work(Phase::Layout);
		Work(Phase::Draw);
		Routines::Continue(RoutinePass::EndOfFrame);
		Work(Phase::CleanUp);

		State<EngineState>().mIsInFrame = false;
		for (void (*work)() : State<EngineState>().mAtEndOfEachFrame)
			Guarded("Engine", work);
	}
}

void AtEndOfEachFrame(void (*inWork)())	{ State<EngineState>().mAtEndOfEachFrame.push_back(inWork); }
bool IsInFrame()						{ return State<EngineState>().mIsInFrame; }

void AtReset(void (*inReset)())
{
	Resets().push_back(inReset);
}

void Engine::Do(Phase inPhase, std::function<void()> inWork)
{
	State<EngineState>().mWork[static_cast<size_t>(inPhase)].push_back(std::move(inWork));
}

void Engine::Run(const std::function<void()>& inPace)
{
	while (!pQuitting())
	{
		RunFrame();
		inPace();
	}
}

void Engine::Quit()			{ State<EngineState>().mQuitting = true; }
bool Engine::pQuitting()	{ return State<EngineState>().mQuitting; }

void Engine::Advance(int inFrames)
{
	for (int i = 0; i < inFrames; ++i)
	{
		if (Clock::pIsVirtual())
			Clock::AdvanceVirtual(Time::pFixedFrame() > 0.0f ? Time::pFixedFrame() : 1.0 / Time::pFrameRate());
		RunFrame();
	}
}

void Engine::Reset()
{
	while (!Resets().empty())
	{
		const auto reset = Resets().back();
		Resets().pop_back();
		reset();
	}
}
