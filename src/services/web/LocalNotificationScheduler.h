#pragma once

#include "platform/data/DataAsset.h"
#include "platform/scene/Component.h"
#include "player/configuration/Catalog.h"

class LocalNotificationList : public DataAsset
{
public:
	std::vector<Catalog::LocalNotifications> _Notifications;
	DESCRIBE(LocalNotificationList, _Notifications)
};

/// Works out the catalogue's notices when the game is left. It schedules none: `pNotices` is for whoever will.
class DefaultLocalNotificationScheduler : public Component
{
public:
	struct Notice
	{
		std::string mTitle, mBody;									// in the player's language
		Date mTime;													// UTC
	};
	static std::vector<Notice> pNotices(Date inNow);

	DESCRIBE(DefaultLocalNotificationScheduler)

protected:
	void AppPaused(bool inPaused) override;
};
