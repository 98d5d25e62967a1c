#include "framework/util/Timer.h"

#include "framework/core/UtBehaviour.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/data/Files.h"

REGISTER(TimeController)
REGISTER(Timer)
REGISTER(CoroutineManager)

TimeController::Clocks&	TimeController::Readings()		{ return State<Clocks>(); }
Ref<TimeController>		TimeController::Instance()		{ return Readings().mInstance; }

void TimeController::Created()
{
	if (Instance())
	{
		pEnabled(false);
		throw std::runtime_error("singleton error");
	}
	Readings() = {.mInstance = *this, .time = Time::pGame(), .deltaTime = Time::pStep(), .fixedTime = Time::pPhysics(), .fixedDeltaTime = Time::cPhysicsStep,
				  ._prevTime = std::max(0.0f, Time::pGame() - Time::pStep()), ._prevFixedTime = std::max(0.0f, Time::pPhysics() - Time::cPhysicsStep)};
}

void TimeController::Frame()
{
	Clocks& clocks = Readings();
	clocks.time = RealTime::time();
	clocks.deltaTime = clocks.time - std::exchange(clocks._prevTime, clocks.time);
}

void TimeController::Step()
{
	Clocks& clocks = Readings();
	clocks.fixedTime = RealTime::time();
	clocks.fixedDeltaTime = clocks.fixedTime - std::exchange(clocks._prevFixedTime, clocks.fixedTime);
}

bool TimeController::enabled()
{
	pEnabled(true);
	return true;
}

void TimeController::enabled(bool inEnabled)
{
	if (!inEnabled)
		TDDebug::LogWarning("You cannot set this to false.");
	pEnabled(true);
}

void Timer::Frame()
{
	if (!count)
		return;
	const float step = TimeController::deltaTime() * scale;
	time += countDown ? -step : step;
	if (countDown ? time > 0.0f : time < _targetTime)
		return;
	count = false;
	if (!countDown)
		OnComplete(time);
}

void Timer::StartTimer(float inTarget)
{
	_targetTime = inTarget;
	countDown = false;
	count = true;
}

void Timer::StartTimer()
{
	if (countDown)
		time = startTime;
	count = true;
}

void Timer::StopTimer()
{
	count = false;
	OnStopped(time);
}

std::string Timer::timeStamp() const
{
	return Format("{0:00}:{1:00}", minutes(), seconds());
}

void CoroutineManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

namespace
{
	struct StartLog
	{
		std::unique_ptr<TextWriter> mWriter;						// none until it is wanted
		double mLastAccessTime = 0.0;
	};
}

void TimeLogger::Init()
{
	State<StartLog>() = {std::make_unique<TextWriter>(FilePath(Place::Persistent, "TimeLogger.txt")), Clock::pSinceStart()};
	UtBehaviour::OnAppQuit().Add(Callback<>::Free(&OnApplicationQuit));
}

void TimeLogger::Log(const std::string& inTag, bool inFromStart)
{
	StartLog& log = State<StartLog>();
	if (!log.mWriter)
		return;
	const double now = Clock::pSinceStart();
	const std::string line = inTag + " : " + ToText(inFromStart ? now : now - log.mLastAccessTime);
	log.mWriter->Line(line);
	::Log::Info(line);
	if (!inFromStart)
		log.mLastAccessTime = now;
}

void TimeLogger::OnApplicationQuit()
{
	State<StartLog>().mWriter = nullptr;
}
