#pragma once

#include "framework/core/BaseBehaviour.h"

#include <optional>

/// Something to remind the player of.
struct NotificationData
{
	static constexpr const char* DefaultChannel = "game_channel0";
	static constexpr const char* ReminderChannel = "reminder_channel1";

	std::string Title, Body;
	std::string Channel;
	Date DeliveryTime;												// local

	NotificationData() = default;
	NotificationData(std::string inTitle, std::string inBody, Date inTime, std::string inChannel);
	NotificationData(std::string inTitle, std::string inBody, int64_t inDelay /* minutes */, std::string inChannel);

	DESCRIBE(NotificationData, Title, Body, Channel, DeliveryTime)
};

/// Notices that the device shows when the game doesn't run.
class LocalNotifications : public BaseBehaviour
{
public:
	static Ref<LocalNotifications> Instance();

	void SendNotification(const NotificationData& inData, std::optional<int> inBadge = {}, bool inReschedule = false, const std::string& inSmallIcon = {},
						  const std::string& inLargeIcon = {});
	void CancelAllNotifications();

	DESCRIBE(LocalNotifications, BASE(BaseBehaviour), METHOD(CancelAllNotifications))

protected:
	void Created() override;
};
