#pragma once

#include "platform/core/Routine.h"
#include "platform/scene/Component.h"

/// The game's clock, for everything that runs out, refills or comes again each day. A server may set it; until one does,
/// the device's clock did at the start of the run.
class ServerTime
{
public:
	static void			Init(int64_t inUnixTime);					// seconds, from a server

	static Date			pCurrentTime();								// UTC
	static Date			pCurrentTimeLocal();						// of the device, UTC
	static std::string	pCurrentTimeString();						// "3/5/2020 2:07:09 PM"
	static int64_t		pEpochTime();								// Unix seconds
	static float		realtimeSinceStartup();						// seconds; whole ones since `Init`

	/// Seconds that a wait still lasts; 0 once it is over. One that is longer than it can ever be is over, too: when it
	/// began, the device's date was ahead.
	static double		SecondsLeft(Date inEnd, double inLongest);
	static bool			IsToday(Date inTime);						// what comes once a day has come

	struct Settings
	{
		int64_t mUnixTime = 0;										// when it was set, or when the run began
		bool pLocalTime = false;									// the device's time in its place, for developers
		Date mStartTime;											// of this run, UTC
		int delay = 0;												// added to `pEpochTime`, where a server knows better
	};
	static Settings&	pSettings();
};

/// A wait of a routine on this clock: `co_await TDWaitForSecondsRealtime(2.0f)`.
Until TDWaitForSecondsRealtime(float inSeconds);

/// Counts the seconds since the clock was set.
class ServerTimeManager : public Component
{
public:
	static Ref<ServerTimeManager> pInstance();
	float				pElapsedTime() const						{ return mElapsedTime; }
	void				Init()										{ mElapsedTime = mDelay = 0.0f; mNextReset.reset(); }

	void				ResetServerTime();							// a new day
	void				HandleGetServerTime(int64_t inTime);		// after a pause, Unix seconds

	Event<>				OnServerUpdateElapsedTime;					// corrected by the server
	Event<>				OnServerTimeReset;							// each day

	DESCRIBE(ServerTimeManager)

protected:
	void Created() override;
	void Frame() override;
	void AppPaused(bool inPaused) override;

private:
	float mElapsedTime = 0.0f;										// whole seconds
	float mDelay = 0.0f;											// the rest
	std::optional<float> mNextReset;								// none: when the catalogue says
	int64_t timeAtResume = 0;
};
