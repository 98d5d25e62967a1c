#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Log.h"

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

// Waits of a routine: co_await Seconds{0.2f}.

struct NextFrame { };												// the next frame's routine phase
struct Seconds { float mSeconds; };									// game time since this frame's; 0 is one frame
struct RealSeconds { float mSeconds; };								// whatever the time scale
struct Until { std::function<bool()> mCondition; };					// tested once a frame, first in the next one
struct PhysicsStep { };												// after the next physics step's reports
struct EndOfFrame { };												// after drawing

enum class RoutinePass { Frame, PhysicsStep, EndOfFrame };

/// A function that goes on over several frames. It takes its parameters by value and is never a capturing lambda.
///
///     Routine Banner::Blink(int inTimes)
///     {
///         for (int i = 0; i < inTimes; ++i) { mLabel->pEnabled(i % 2 == 0); co_await Seconds{0.2f}; }
///     }
class [[nodiscard]] Routine
{
public:
	struct promise_type;
	using Frame = std::coroutine_handle<promise_type>;

	Routine(Routine&& inOther) noexcept : mFrame(std::exchange(inOther.mFrame, nullptr)) { }
	~Routine()														{ if (mFrame) mFrame.destroy(); }

private:
	friend struct RoutineTask;
	explicit Routine(Frame inFrame) : mFrame(inFrame)				{ }

	Frame mFrame;
};

/// One entry of the queue: a running routine with those that it waits for, or a delayed call.
struct RoutineTask
{
	uint64_t mHost = 0;
	std::vector<Routine::Frame> mFrames;							// the innermost last
	Callback<> mCall;												// a delayed call

	RoutinePass mPass = RoutinePass::Frame;
	bool mReal = false;
	double mDue = 0.0;												// game or real time
	int64_t mNotBefore = 0;											// frame
	std::function<bool()> mCondition;

	bool mRunning = false;											// inside its step or the test of its wait
	bool mEnded = false;

	~RoutineTask()													{ End(); }
	void Begin(Routine inRoutine);									// makes it the innermost
	void Step();
	void End();														// at once, or at the next wait when inside its step
	bool IsDue(RoutinePass inPass);
	void WaitForGameTime(double inSeconds);
	void WaitForRealTime(double inSeconds);
};

/// Tells whether a routine or a delayed call is still to go on.
class RoutineHandle
{
public:
	RoutineHandle() = default;
	explicit RoutineHandle(std::weak_ptr<RoutineTask> inTask) : mTask(std::move(inTask)) { }

	bool pRunning() const											{ const auto task = mTask.lock(); return task && !task->mEnded; }
	bool pDone() const												{ return !pRunning(); }
	void Stop() const												{ if (const auto task = mTask.lock()) task->End(); }

private:
	std::weak_ptr<RoutineTask> mTask;
};
using CallHandle = RoutineHandle;

/// The one queue of all routines and delayed calls. What is due goes on in the order in which it was started.
namespace Routines
{
	/// The first step runs inside this call. Ends with its host.
	RoutineHandle Start(const Tracked& inHost, Routine inRoutine);
	CallHandle CallLater(const Tracked& inHost, double inGameSeconds, Callback<> inCall);
	void StopRoutines(const Tracked& inHost);
	void CancelCalls(const Tracked& inHost);

	void Continue(RoutinePass inPass);
	int pWaiting();													// all that is in the queue
}

/// Anything that tells when it is done can be waited for: requests, loads, handles of routines.
template <class T>
concept TellsDone = requires(const T& t) { { t.pDone() } -> std::convertible_to<bool>; };

struct Routine::promise_type
{
	RoutineTask* mTask = nullptr;

	Routine get_return_object()										{ return Routine(Frame::from_promise(*this)); }
	std::suspend_always initial_suspend() noexcept					{ return {}; }
	std::suspend_always final_suspend() noexcept					{ return {}; }
	void return_void()												{ }
	void unhandled_exception() noexcept								{ Log::Exception("Routine"); }

	std::suspend_always await_transform(NextFrame);
	std::suspend_always await_transform(Seconds inWait);
	std::suspend_always await_transform(RealSeconds inWait);
	std::suspend_always await_transform(Until inWait);
	std::suspend_always await_transform(PhysicsStep);
	std::suspend_always await_transform(EndOfFrame);
	std::suspend_always await_transform(Routine inOther);			// runs it here, then goes on at once

	template <TellsDone T>
	std::suspend_always await_transform(T inWork)
	{
		return await_transform(Until{[work = std::move(inWork)] { return work.pDone(); }});
	}
	template <TellsDone T>
	std::suspend_always await_transform(std::shared_ptr<T> inWork)	// held as long as the routine waits
	{
		return await_transform(Until{[work = std::move(inWork)] { return !work || work->pDone(); }});
	}
};
