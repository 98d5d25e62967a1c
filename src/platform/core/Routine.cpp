#include "platform/core/Routine.h"

#include "platform/core/Service.h"
#include "platform/core/Time.h"

namespace
{
	struct Queue
	{
		std::vector<std::shared_ptr<RoutineTask>> mTasks;			// in start order
		int mPasses = 0;											// that walk the list at this moment
	};

	std::shared_ptr<RoutineTask> Enqueue(const Tracked& inHost)
	{
		auto task = std::make_shared<RoutineTask>();
		task->mHost = inHost.pTrackId();
		State<Queue>().mTasks.push_back(task);
		return task;
	}

	template <class Test>
	void EndAll(Test inTest)
	{
		const Queue& queue = State<Queue>();
		for (size_t i = 0; i < queue.mTasks.size(); ++i)			// ending one may start or end others
			if (const auto task = queue.mTasks[i]; !task->mEnded && inTest(*task))
				task->End();
	}
}

void RoutineTask::WaitForGameTime(double inSeconds)
{
	mPass = RoutinePass::Frame;
	mReal = false;
	mDue = Time::pGameExact() + inSeconds;
	mNotBefore = Time::pFrame() + 1;
	mCondition = nullptr;
}

void RoutineTask::WaitForRealTime(double inSeconds)
{
	WaitForGameTime(0.0);
	mReal = true;
	mDue = Time::pReal() + inSeconds;
}

/// The test of its wait. It may stop its own routine, which holds what it reads.
static bool IsMet(RoutineTask& ioTask)
{
	bool met = true;												// a failing test ends the wait, not the game
	ioTask.mRunning = true;
	Guarded("Routine", [&] { met = ioTask.mCondition(); });
	ioTask.mRunning = false;
	if (ioTask.mEnded)
		ioTask.End();
	return met && !ioTask.mEnded;
}

bool RoutineTask::IsDue(RoutinePass inPass)
{
	if (mEnded || mRunning || mPass != inPass)
		return false;
	if (mPass != RoutinePass::Frame)
		return true;
	constexpr double cRounding = 1e-6;								// sums of frame times may fall just short
	if (mNotBefore > Time::pFrame() || mDue > (mReal ? Time::pReal() : Time::pGameExact()) + cRounding)
		return false;
	return !mCondition || IsMet(*this);
}

void RoutineTask::Begin(Routine inRoutine)
{
	const Routine::Frame frame = std::exchange(inRoutine.mFrame, nullptr);
	frame.promise().mTask = this;
	mFrames.push_back(frame);
}

void RoutineTask::Step()
{
	if (mCall)
	{
		mEnded = true;
		Guarded("Delayed call", [&] { mCall(); });
		return End();												// what it held may start others as it goes: not while they are cleared away
	}

	mRunning = true;
	mCondition = nullptr;											// lets go of what was waited for
	while (!mEnded && !mFrames.empty())
	{
		const Routine::Frame frame = mFrames.back();
		const size_t depth = mFrames.size();
		frame.resume();
		if (mFrames.size() > depth)									// it waits for another routine, which begins here
			continue;
		if (!frame.done())
			break;
		mFrames.pop_back();
		frame.destroy();
	}
	mRunning = false;
	if (mEnded || mFrames.empty())
		End();
}

void RoutineTask::End()
{
	mEnded = true;
	if (mRunning)
		return;
	mCall = nullptr;
	std::exchange(mCondition, nullptr);								// what it holds may stop this again as it goes
	const auto frames = std::exchange(mFrames, {});
	for (size_t i = frames.size(); i-- > 0;)
		frames[i].destroy();
}

RoutineHandle Routines::Start(const Tracked& inHost, Routine inRoutine)
{
	const auto task = Enqueue(inHost);
	task->Begin(std::move(inRoutine));
	task->Step();
	return RoutineHandle(task);
}

CallHandle Routines::CallLater(const Tracked& inHost, double inGameSeconds, Callback<> inCall)
{
	const auto task = Enqueue(inHost);
	task->mCall = std::move(inCall);
	task->WaitForGameTime(inGameSeconds);
	return CallHandle(task);
}

void Routines::StopRoutines(const Tracked& inHost)
{
	EndAll([id = inHost.pTrackId()](const RoutineTask& t) { return t.mHost == id && !t.mFrames.empty(); });
}

void Routines::CancelCalls(const Tracked& inHost)
{
	EndAll([id = inHost.pTrackId()](const RoutineTask& t) { return t.mHost == id && t.mCall; });
}

void Routines::Continue(RoutinePass inPass)
{
	Queue& queue = State<Queue>();
	++queue.mPasses;
	const size_t count = queue.mTasks.size();						// what starts now joins the next pass
	bool ended = false;
	for (size_t i = 0; i < count; ++i)
	{
		RoutineTask* task = queue.mTasks[i].get();
		if (!task->mEnded && !ObjectTable::Find(task->mHost))
			task->End();
		if (task->IsDue(inPass))
		{
			const auto held = queue.mTasks[i];
			held->Step();
			task = held.get();
		}
		ended |= task->mEnded;
	}
	if (--queue.mPasses == 0 && ended)
		std::erase_if(queue.mTasks, [](const auto& t) { return t->mEnded && !t->mRunning; });
}

int Routines::pWaiting()
{
	return static_cast<int>(State<Queue>().mTasks.size());
}

std::suspend_always Routine::promise_type::await_transform(NextFrame)				{ mTask->WaitForGameTime(0.0); mTask->mDue = 0.0; return {}; }
std::suspend_always Routine::promise_type::await_transform(Seconds inWait)			{ mTask->WaitForGameTime(inWait.mSeconds); return {}; }
std::suspend_always Routine::promise_type::await_transform(RealSeconds inWait)		{ mTask->WaitForRealTime(inWait.mSeconds); return {}; }
std::suspend_always Routine::promise_type::await_transform(PhysicsStep)				{ mTask->mPass = RoutinePass::PhysicsStep; return {}; }
std::suspend_always Routine::promise_type::await_transform(EndOfFrame)				{ mTask->mPass = RoutinePass::EndOfFrame; return {}; }

std::suspend_always Routine::promise_type::await_transform(Until inWait)
{
	mTask->WaitForGameTime(0.0);
	mTask->mCondition = std::move(inWait.mCondition);
	return {};
}

std::suspend_always Routine::promise_type::await_transform(Routine inOther)
{
	mTask->Begin(std::move(inOther));
	return {};
}
