#include "platform/core/Time.h"

#include "platform/core/Service.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>

namespace
{
	constexpr double cLongestStep = 1.0 / 3.0;						// a stall can't pile up physics steps

	struct TimeState
	{
		double mGame = 0.0, mReal = 0.0, mSceneStart = 0.0;
		double mPhysicsDue = 0.0;									// game time that physics steps have not covered yet
		int64_t mPhysicsSteps = 0;
		float mStep = 0.0f, mRealStep = 0.0f, mScale = 1.0f, mFixedFrame = 0.0f;
		bool mInPhysics = false;
		int mFrameRate = 60;
		int64_t mFrame = 0;
	};

	struct ClockState
	{
		std::chrono::steady_clock::time_point mStart = std::chrono::steady_clock::now();
		std::optional<Date> mVirtualStart;
		double mVirtualSeconds = 0.0;
	};

	TimeState& Now()		{ return State<TimeState>(); }
}

float	Time::pStep()						{ return Now().mInPhysics ? cPhysicsStep : Now().mStep; }
float	Time::pRealStep()					{ return Now().mRealStep; }
float	Time::pGame()						{ return static_cast<float>(Now().mGame); }
double	Time::pGameExact()					{ return Now().mGame; }
double	Time::pReal()						{ return Now().mReal; }
float	Time::pScene()						{ return static_cast<float>(Now().mGame - Now().mSceneStart); }
float	Time::pPhysics()					{ return static_cast<float>(static_cast<double>(Now().mPhysicsSteps) * 0.02); }
float	Time::pScale()						{ return Now().mScale; }
void	Time::pScale(float inScale)			{ Now().mScale = inScale > 0.0f ? inScale : 0.0f; }
int64_t	Time::pFrame()						{ return Now().mFrame; }
float	Time::pFixedFrame()					{ return Now().mFixedFrame; }
void	Time::pFixedFrame(float inSeconds)	{ Now().mFixedFrame = inSeconds; }
int		Time::pFrameRate()					{ return Now().mFrameRate; }
void	Time::pFrameRate(int inRate)		{ Now().mFrameRate = inRate > 0 ? inRate : 60; }
void	Time::SceneLoaded()					{ Now().mSceneStart = Now().mGame; }
void	Time::EndPhysicsSteps()				{ Now().mInPhysics = false; }

float Time::pStepFraction()
{
	return std::clamp(static_cast<float>(Now().mPhysicsDue / 0.02), 0.0f, 1.0f);
}

void Time::BeginFrame()
{
	TimeState& now = Now();
	const double real = Clock::pSinceStart();
	const double step = std::max(real - now.mReal, 0.0);
	now.mReal = real;
	now.mRealStep = static_cast<float>(step);
	const double gameStep = now.mFixedFrame > 0.0f ? now.mFixedFrame * now.mScale : std::min(step * now.mScale, cLongestStep);
	now.mStep = static_cast<float>(gameStep);
	now.mGame += gameStep;
	now.mPhysicsDue += gameStep;
	++now.mFrame;
}

bool Time::BeginPhysicsStep()
{
	TimeState& now = Now();
	if (now.mPhysicsDue < 0.02 - 1e-9)
		return false;
	now.mPhysicsDue = std::max(now.mPhysicsDue - 0.02, 0.0);
	++now.mPhysicsSteps;
	now.mInPhysics = true;
	return true;
}

Date Clock::pUtc()
{
	const ClockState& clock = State<ClockState>();
	if (clock.mVirtualStart)
		return clock.mVirtualStart->PlusSeconds(clock.mVirtualSeconds);
	const auto since = std::chrono::system_clock::now().time_since_epoch();
	return {Date::cUnixEpoch + std::chrono::duration_cast<std::chrono::nanoseconds>(since).count() / 100};
}

int Clock::pZoneMinutes()
{
	const std::time_t now = pUtc().UnixSeconds();
	std::tm local{};
	localtime_r(&now, &local);
	return static_cast<int>(local.tm_gmtoff / 60);
}

Date Clock::pLocal()
{
	return pUtc().PlusSeconds(pZoneMinutes() * 60.0);
}

double Clock::pSinceStart()
{
	const ClockState& clock = State<ClockState>();
	if (clock.mVirtualStart)
		return clock.mVirtualSeconds;
	return std::chrono::duration<double>(std::chrono::steady_clock::now() - clock.mStart).count();
}

void Clock::LeaveOut(double inSeconds)
{
	State<ClockState>().mStart += std::chrono::nanoseconds(std::llround(inSeconds * 1e9));
}

void Clock::UseVirtual(Date inStart)
{
	State<ClockState>().mVirtualStart = inStart;
	State<ClockState>().mVirtualSeconds = 0.0;
}

void Clock::AdvanceVirtual(double inSeconds)
{
	State<ClockState>().mVirtualSeconds += inSeconds;
}

bool Clock::pIsVirtual()
{
	return State<ClockState>().mVirtualStart.has_value();
}
