#pragma once

#include "platform/core/Dates.h"
#include "platform/core/Describe.h"

#include <string>
#include <vector>

/// The row of slots in which reward bags wait until they may be opened. Stored with the profile.
struct BagSlots
{
	/// A slot with its bag, if there is one.
	struct BagSlot
	{
		BagSlot() = default;
		BagSlot(std::string inBagID, float inCoolDownSeconds, int inCost, int inCostDropPerHour);

		bool		pIsEmpty() const								{ return _BagID.empty(); }
		Date		pActivated() const								{ return mActivatedAt; }
		bool		pIsLocked() const								{ return mActivatedAt == Date(); }		// the countdown hasn't started
		TimeSpan	pRemainingTime() const;							// below zero once the bag may be opened; the whole countdown while locked
		bool		pIsReadyToOpen() const;
		void		ActivateCountDown();							// from now on, by the game's clock
		BagSlot		Clone() const									{ return *this; }
		std::string	ToString() const;

		int _Index = -1;											// in the row; -1 while there is no bag in it
		int _CurrentCost = 0;										// of opening it at once
		int _SpeedUpCost = 0;										// the same when the bag came
		int _CostDropPerHour = 0;
		float _CoolDownSeconds = 0.0f;
		std::string _BagID;

	private:
		std::string	RemainingText() const							{ return Dates::StoredText(pRemainingTime()); }

		Date mActivatedAt;											// whole seconds, UTC; the earliest date: never

		DESCRIBE(BagSlot, _Index, _CurrentCost, _SpeedUpCost, _CostDropPerHour, _CoolDownSeconds, _BagID, GETTER("pIsLocked", pIsLocked),
			GETTER("pIsReadyToOpen", pIsReadyToOpen), GETTER("pIsEmpty", pIsEmpty), GETTER("pRemainingTime", RemainingText), NAMED(mActivatedAt, "pActivated"))
	};

	BagSlots() = default;
	explicit BagSlots(int inCount) : _Slots(static_cast<size_t>(inCount))	{ }

	bool pIsReady() const											{ return !_Slots.empty(); }
	bool IsFull() const;

	std::vector<BagSlot> _Slots;

	DESCRIBE(BagSlots, _Slots, GETTER("pIsReady", pIsReady))
};
