#include "player/configuration/ServerTime.h"

#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"

REGISTER(ServerTimeManager)

namespace
{
	struct ClockState
	{
		ServerTime::Settings mSettings{.mUnixTime = Clock::pUtc().UnixSeconds() - static_cast<int64_t>(Clock::pSinceStart()), .mStartTime = Clock::pUtc()};
		Ref<ServerTimeManager> mManager;
		int64_t mDeviceStart = mSettings.mUnixTime;					// what the device's clock said when the program began
	};

	Date After(Date inStart, double inSeconds)
	{
		return {inStart.mTicks + TimeSpan::FromSeconds(inSeconds).mTicks};
	}
}

ServerTime::Settings& ServerTime::pSettings()
{
	return State<ClockState>().mSettings;
}

void ServerTime::Init(int64_t inUnixTime)
{
	Settings& settings = pSettings();
	settings.mUnixTime = inUnixTime;
	settings.pLocalTime = Preferences::Has("UseLocalTime");
	if (!ServerTimeManager::pInstance())
		SceneObject::Create("TimeManager").Add<ServerTimeManager>();
	ServerTimeManager::pInstance()->Init();
}

Date ServerTime::pCurrentTime()
{
	const Settings& settings = pSettings();
	return settings.pLocalTime ? pCurrentTimeLocal() : After(Date::FromUnixSeconds(settings.mUnixTime), realtimeSinceStartup());
}

float ServerTime::realtimeSinceStartup()
{
	const auto manager = ServerTimeManager::pInstance();
	if (manager)
		return manager->pElapsedTime();
	const int64_t byDevice = Clock::pUtc().UnixSeconds() - State<ClockState>().mDeviceStart;
	return std::max(static_cast<float>(Clock::pSinceStart()), static_cast<float>(byDevice));		// which goes on while the device sleeps
}

Date		ServerTime::pCurrentTimeLocal()		{ return Clock::pUtc(); }
std::string	ServerTime::pCurrentTimeString()	{ return Dates::Text(pCurrentTime()); }
int64_t		ServerTime::pEpochTime()			{ return pSettings().mUnixTime + static_cast<int64_t>(realtimeSinceStartup()) + pSettings().delay; }
bool		ServerTime::IsToday(Date inTime)	{ return Dates::StartOfDay(inTime) == Dates::StartOfDay(pCurrentTime()); }

double ServerTime::SecondsLeft(Date inEnd, double inLongest)
{
	constexpr double cCorrection = 300.0;							// by which clocks are put right now and then
	const double left = inEnd.SecondsSince(pCurrentTime());
	return left > inLongest + cCorrection ? 0.0 : std::max(left, 0.0);
}

Ref<ServerTimeManager> ServerTimeManager::pInstance()
{
	return State<ClockState>().mManager;
}

void ServerTimeManager::Created()
{
	State<ClockState>().mManager = *this;
	pObject().pPersistent(true);
}

void ServerTimeManager::Frame()
{
	mDelay += Time::pRealStep();
	if (mDelay < 1.0f)
		return;
	mDelay = 0.0f;
	mElapsedTime += 1.0f;
	if (GSConfiguration::pIsReady() && mElapsedTime >= mNextReset.value_or(static_cast<float>(GSConfiguration::mCatalog().serverResetTime)))
		ResetServerTime();
}

void ServerTimeManager::ResetServerTime()
{
	constexpr float cDay = 86400.0f;
	mNextReset = mElapsedTime + cDay;
	OnServerTimeReset();
}

void ServerTimeManager::AppPaused(bool inPaused)
{
	if (inPaused)
		return;
	timeAtResume = ServerTime::pEpochTime();
	GSConfiguration::GetServerTime(CallbackTo<&ServerTimeManager::HandleGetServerTime>(*this));
}

void ServerTimeManager::HandleGetServerTime(int64_t inTime)
{
	if (inTime <= 0)
		return;
	const int64_t now = ServerTime::pEpochTime();
	mElapsedTime += static_cast<float>(inTime - now) + static_cast<float>(now - timeAtResume);
	OnServerUpdateElapsedTime();
}

Until TDWaitForSecondsRealtime(float inSeconds)
{
	const Date end{ServerTime::pCurrentTime().mTicks + TimeSpan::FromSeconds(inSeconds).mTicks};
	return Until{[end] { return ServerTime::pCurrentTime() >= end; }};
}
