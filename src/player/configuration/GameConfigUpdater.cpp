#include "player/configuration/GameConfigUpdater.h"

#include "framework/core/UtBehaviour.h"
#include "platform/core/Service.h"
#include "player/configuration/GSConfiguration.h"

namespace
{
	constexpr int cRetries = 3;

	struct Refresh
	{
		int mRetryCount = 0;
		bool mIsRegistoredAppPauseEvent = false;
		bool mIsApiInProgress = false;
	};
}

void GameConfigUpdater::RegistorPauseEvent()
{
	if (!std::exchange(State<Refresh>().mIsRegistoredAppPauseEvent, true))
		UtBehaviour::OnAppPauseEvent().Add(Callback<bool>::Free(&OnAppPauseEvent));
}

void GameConfigUpdater::OnAppPauseEvent(bool inPaused)
{
	Refresh& refresh = State<Refresh>();
	if (inPaused || std::exchange(refresh.mIsApiInProgress, true))
		return;
	refresh.mRetryCount = 0;
	GSConfiguration::UpdateConfig(Callback<bool>::Free(&OnUpdated));
}

void GameConfigUpdater::OnUpdated(bool inSuccess)
{
	Refresh& refresh = State<Refresh>();
	if (inSuccess || refresh.mRetryCount >= cRetries)
	{
		refresh.mIsApiInProgress = false;
		return;
	}
	++refresh.mRetryCount;
	GSConfiguration::UpdateConfig(Callback<bool>::Free(&OnUpdated));
}
