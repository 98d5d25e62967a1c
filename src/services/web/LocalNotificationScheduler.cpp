#include "services/web/LocalNotificationScheduler.h"

#include "platform/core/Time.h"
#include "platform/ui/Localization.h"
#include "player/configuration/GSConfiguration.h"

REGISTER(LocalNotificationList)
REGISTER(DefaultLocalNotificationScheduler)

std::vector<DefaultLocalNotificationScheduler::Notice> DefaultLocalNotificationScheduler::pNotices(Date inNow)
{
	constexpr double cSecondsAnHour = 3600.0;
	std::vector<Notice> notices;
	for (const Catalog::LocalNotifications& entry : GSConfiguration::mCatalog().localNotification)
		notices.push_back({Localization::Text(entry._NotificationTitle), Localization::Text(entry._NotificationBody),
			inNow.PlusSeconds(static_cast<double>(entry._TriggerTimeInHours) * cSecondsAnHour)});
	return notices;
}

void DefaultLocalNotificationScheduler::AppPaused(bool inPaused)
{
	if (inPaused)
		pNotices(Clock::pUtc());
}
