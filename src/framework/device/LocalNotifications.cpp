#include "framework/device/LocalNotifications.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/device/Reminders.h"

REGISTER(LocalNotifications)

namespace
{
	struct Notifier
	{
		Ref<LocalNotifications> mInstance;
	};
}

NotificationData::NotificationData(std::string inTitle, std::string inBody, Date inTime, std::string inChannel)
	: Title(std::move(inTitle)), Body(std::move(inBody)), Channel(std::move(inChannel)), DeliveryTime(inTime)
{
}

NotificationData::NotificationData(std::string inTitle, std::string inBody, int64_t inDelay, std::string inChannel)
	: NotificationData(std::move(inTitle), std::move(inBody), Date{Clock::pLocal().mTicks + inDelay * 60 * Date::cTicksPerSecond}, std::move(inChannel))
{
}

Ref<LocalNotifications> LocalNotifications::Instance()
{
	return State<Notifier>().mInstance;
}

void LocalNotifications::Created()
{
	BaseBehaviour::Created();
	if (Instance())
	{
		TDDebug::LogException("Multiple instance of LocalNofitications found");
		return Destroy();
	}
	State<Notifier>().mInstance = *this;
	Reminders::Get().SetUp({{NotificationData::DefaultChannel, "Default Game Channel", "Generic notifications"},
							{NotificationData::ReminderChannel, "Reminder Channel", "Reminder notifications"}});
}

void LocalNotifications::SendNotification(const NotificationData& inData, std::optional<int> inBadge, bool inReschedule, const std::string& inSmallIcon, const std::string& inLargeIcon)
{
	auto reminder = Reminders::Get().Make();
	if (!reminder)
		return TDDebug::LogError("Not sending notification as notification object is null, Data -> Title : " + inData.Title + ", Body : " + inData.Body);
	*reminder = {.mTitle = inData.Title, .mBody = inData.Body, .mChannel = inData.Channel.empty() ? NotificationData::DefaultChannel : inData.Channel,
				 .mTime = Dates::ToUtc(inData.DeliveryTime), .mSmallIcon = inSmallIcon, .mLargeIcon = inLargeIcon, .mBadge = inBadge, .mReschedule = inReschedule};
	Reminders::Get().Schedule(*reminder);
	if (TDDebug::CanLog(TDDebug::Mask::Notifications))
		Log::Info(Format("Scheduled notification Title : {0}, Body : {1} at {2}", inData.Title, inData.Body, inData.DeliveryTime));
}

void LocalNotifications::CancelAllNotifications()
{
	Reminders::Get().CancelAll();
}
