#include "player/profile/BagSlots.h"

#include "platform/core/Text.h"
#include "player/configuration/ServerTime.h"

#include <algorithm>

BagSlots::BagSlot::BagSlot(std::string inBagID, float inCoolDownSeconds, int inCost, int inCostDropPerHour)
	: _CurrentCost(inCost), _SpeedUpCost(inCost), _CostDropPerHour(inCostDropPerHour), _CoolDownSeconds(inCoolDownSeconds), _BagID(std::move(inBagID))
{
}

TimeSpan BagSlots::BagSlot::pRemainingTime() const
{
	const TimeSpan countDown = TimeSpan::FromSeconds(_CoolDownSeconds);
	return pIsLocked() ? countDown : TimeSpan{countDown.mTicks - TimeSpan::Between(mActivatedAt, ServerTime::pCurrentTime()).mTicks};
}

bool BagSlots::BagSlot::pIsReadyToOpen() const
{
	return !pIsLocked() && ServerTime::SecondsLeft(mActivatedAt.PlusSeconds(_CoolDownSeconds), _CoolDownSeconds) == 0.0;
}

void BagSlots::BagSlot::ActivateCountDown()
{
	mActivatedAt = Date::FromUnixSeconds(ServerTime::pCurrentTime().UnixSeconds());
}

std::string BagSlots::BagSlot::ToString() const
{
	if (pIsEmpty())
		return "Empty";
	return Format("ID: {0} pIsLocked: {1} IsReadyToOpen: {2} pRemainingTime: {3} ActivatedTime: {4} UTC (CoolDownSec: {5} sec)",
		_BagID, pIsLocked(), pIsReadyToOpen(), pRemainingTime(), mActivatedAt, _CoolDownSeconds);
}

bool BagSlots::IsFull() const
{
	return std::none_of(_Slots.begin(), _Slots.end(), [](const BagSlot& s) { return s.pIsEmpty(); });
}
