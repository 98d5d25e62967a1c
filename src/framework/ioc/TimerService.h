#pragma once

#include "framework/core/BaseBehaviour.h"

using TimerHandler = Callback<float>;								// what has passed since the last call, in seconds or frames

/// Wants a call again and again: the interval, whether it counts seconds of game time or frames, and how often. 0 and 1 are
/// once, -1 is without end.
class SigTimerRegister : public Signal<TimerHandler, float, bool, int>
{
public:
	using Signal::Dispatch;
	void Dispatch(TimerHandler inHandler, float inSeconds = 1.0f, int inRepeat = 0)	{ Dispatch(std::move(inHandler), inSeconds, true, inRepeat); }
};

/// Ends all that was registered for a callback.
class SigTimerUnregisterAll : public Signal<TimerHandler> { };

/// Keeps what the two signals have asked for. There is one; bind the signals before it is created.
class TimerService : public BaseBehaviour
{
public:
	DESCRIBE(TimerService, BASE(BaseBehaviour), TAG(InjectSignal, mSigRegister), TAG(InjectSignal, mSigUnregister))

protected:
	void Created() override;
	void Started() override;
	void Frame() override;

private:
	struct Data
	{
		TimerHandler Handler;
		float Interval;
		bool IsSec;
		int Repeat;
		float Elapsed = 0.0f;
		bool mIsOver = false;
	};

	void OnRegister(TimerHandler inHandler, float inInterval, bool inIsSec, int inRepeat);
	void OnUnregister(TimerHandler inHandler);

	std::vector<std::shared_ptr<Data>> mListeners;
	Ref<SigTimerRegister> mSigRegister;
	Ref<SigTimerUnregisterAll> mSigUnregister;
};
