#pragma once

#include "platform/core/Callback.h"

#include <cstdint>
#include <vector>

class MatchScoreRecord;

/// What a won match of the career brings besides its balls: cash for each of them, once, and experience each time.
struct CareerPrize
{
	int mCash = 0, mExperience = 0;
	bool mHasNewLevel = false;										// its gems follow in the menu
	bool mIsWon = false;
};

/// Results that a server would work out.
namespace OfflineServerCalculations
{
	/// Enters a career match into the profile when its objectives are met.
	void MatchFinish(const Callback<const std::vector<uint8_t>&, bool>& inCallback, const MatchScoreRecord& inMatchScoreRecord);
	/// At once when the objectives are met: whatever becomes of the bonus shot, the match is won.
	void EnterWin(const MatchScoreRecord& inSoFar);
	CareerPrize& Prize();											// of the match that is or was played; begins with its first kick
}
