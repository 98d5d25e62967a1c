#pragma once

#include "framework/core/Singleton.h"
#include "platform/core/Time.h"

/// Real time of the frame, whatever slows the game down. One lies in the first scene.
class TimeController : public Component
{
public:
	static Ref<TimeController> Instance();

	// Seconds; 0 without a controller.
	static float	time()											{ return Readings().time; }
	static float	deltaTime()										{ return Readings().deltaTime; }
	static float	fixedTime()										{ return Readings().fixedTime; }
	static float	fixedDeltaTime()								{ return Readings().fixedDeltaTime; }

	bool			enabled();										// always: asking switches it on
	void			enabled(bool inEnabled);						// also when told not to, with a warning

	DESCRIBE(TimeController)

protected:
	void Created() override;
	void Step() override;
	void Frame() override;

private:
	struct Clocks
	{
		Ref<TimeController> mInstance;
		float time = 0.0f, deltaTime = 0.0f, fixedTime = 0.0f, fixedDeltaTime = 0.0f;
		float _prevTime = 0.0f, _prevFixedTime = 0.0f;
	};
	static Clocks& Readings();
};

/// The engine's own unscaled clock, for what belongs to the screen and not to the match.
struct RealTime
{
	static float time()												{ return static_cast<float>(Time::pReal()); }
	static float deltaTime()										{ return Time::pRealStep(); }
};

/// A stopwatch in real seconds. It counts up to a target, or down from a start.
class Timer : public Component
{
public:
	void	StartTimer(float inTarget);								// up; goes on from where it stands
	void	StartTimer();											// a countdown begins anew
	void	StopTimer();
	void	ResetTimer()											{ time = 0.0f; }

	Event<float> OnComplete;										// the target is reached
	Event<float> OnStopped;

	float	elapsedTime() const										{ return time; }
	float	normalizedTime() const									{ return time / _targetTime; }
	int		hours() const											{ return static_cast<int>(time / 3600.0f); }
	int		minutes() const											{ return static_cast<int>(time / 60.0f); }		// all of them, beyond 59 too
	int		seconds() const											{ return static_cast<int>(std::fmod(time, 60.0f)); }
	int		miliseconds() const										{ return static_cast<int>((time - std::trunc(time)) * 100.0f); }		// hundredths
	std::string timeStamp() const;									// "01:15"

	float startTime = 0.0f;											// of a countdown
	float scale = 1.0f;
	float time = 0.0f;
	float _targetTime = 0.0f;
	bool countDown = false;
	bool count = false;												// runs

	DESCRIBE(Timer, startTime, scale, time, _targetTime, countDown, count, METHOD(StopTimer), METHOD(ResetTimer))

protected:
	void Frame() override;
};

/// Runs routines of code that has no scene object.
class CoroutineManager : public Singleton<CoroutineManager>
{
public:
	RoutineHandle	StartTDCoroutine(Routine inRoutine)				{ return StartRoutine(std::move(inRoutine)); }
	void			StopTDCoroutine(const RoutineHandle& inRoutine)	{ StopRoutine(inRoutine); }
	void			StopAllTDCoroutines()							{ StopRoutines(); }

	DESCRIBE(CoroutineManager, BASE(BaseBehaviour))

protected:
	void Created() override;
};

/// Writes how long the steps of the start-up take, into the file "TimeLogger.txt".
namespace TimeLogger
{
	void	Init();
	void	Log(const std::string& inTag, bool inFromStart);		// seconds since the program's start, or since the last line
	void	OnApplicationQuit();
}
