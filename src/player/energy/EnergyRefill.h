#pragma once

#include "platform/core/Describe.h"

#include <algorithm>
#include <cstdint>

/// How something refills with time: one point each so many seconds, up to a maximum.
struct EnergyRefill
{
	int mBalance = 0;
	int64_t mLastCredited = 0;										// Unix seconds; 0: never, which fills it up

	/// What it is by now. A part of a period that has passed already counts on. More than the maximum stays as it is.
	EnergyRefill At(int64_t inNow, int inMax, int inSecondsPerPoint) const
	{
		if (mBalance >= inMax)
			return *this;
		const int64_t points = std::max<int64_t>((inNow - mLastCredited) / std::max(inSecondsPerPoint, 1), 0);
		if (points >= inMax - mBalance)
			return {inMax, inNow};
		const int64_t last = std::min(mLastCredited, inNow);		// a clock that was set back doesn't hold the refill up
		return {mBalance + static_cast<int>(points), last + points * inSecondsPerPoint};
	}

	DESCRIBE(EnergyRefill, mBalance, mLastCredited)
};
