#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/core/Event.h"
#include "player/configuration/VersionUpdateInfo.h"

/// Tells of a newer version that the product configuration lists, at most every few days.
class ProductVersionController
{
public:
	static constexpr const char* NotificationKey = "VersionNotificationCount";

	/// The callback comes once there is nothing to tell, or the player has closed the notice.
	static void	Init(const Callback<>& inOnReady, bool inShowUiOnReady);
	/// None when there is no news, or the player has put them off, unless that doesn't count.
	static const VersionUpdateInfo* IsNewVersionAvailable(bool inCheckSkipDate = false);

	static std::vector<VersionUpdateInfo>& Platforms();

private:
	static void	Snooze();
};
