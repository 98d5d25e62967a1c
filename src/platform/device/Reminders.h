#pragma once

#include "platform/core/Value.h"
#include "platform/device/OutsideService.h"

#include <optional>
#include <vector>

/// A kind of notice that players can switch off by itself.
struct ReminderChannel
{
	std::string mId, mName, mDescription;
};

/// A notice that the device shows at a later time, also when the game doesn't run.
struct Reminder
{
	std::string mTitle, mBody;
	std::string mChannel;											// id
	Date mTime;														// UTC
	std::string mSmallIcon, mLargeIcon;
	std::optional<int> mBadge;
	bool mReschedule = false;										// again after the device was restarted
};

/// Local notifications. Absent: they can be made, and none is ever shown. A version that knows the system's own switch
/// keeps the preference "PNPCK" up to date: 1 is on, 0 off.
class Reminders : public OutsideService<Reminders>
{
public:
	virtual bool	pAvailable() const								{ return false; }		// somebody will see them
	virtual void	SetUp(const std::vector<ReminderChannel>& inChannels) { }
	virtual std::optional<Reminder> Make()							{ return Reminder(); }		// none when the device refuses
	virtual void	Schedule(const Reminder& inReminder)			{ }
	virtual void	CancelAll()										{ }
};

/// For tests: keeps what was scheduled.
class ScriptedReminders : public Reminders
{
public:
	bool	pAvailable() const override								{ return true; }
	void	SetUp(const std::vector<ReminderChannel>& inChannels) override { mChannels = inChannels; }
	std::optional<Reminder> Make() override							{ return mRefuses ? std::nullopt : std::optional(Reminder()); }
	void	Schedule(const Reminder& inReminder) override			{ mScheduled.push_back(inReminder); }
	void	CancelAll() override									{ mScheduled.clear(); }

	bool mRefuses = false;
	std::vector<ReminderChannel> mChannels;
	std::vector<Reminder> mScheduled;
};
