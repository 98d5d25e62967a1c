#pragma once

#include "platform/core/Callback.h"

#include <cstdint>
#include <vector>

class MatchScoreRecord;

/// Results that a server would work out.
namespace OfflineServerCalculations
{
	/// Enters a career match into the profile when its objectives are met. The three balls are always 0.
	void MatchFinish(const Callback<const std::vector<uint8_t>&, bool>& inCallback, const MatchScoreRecord& inMatchScoreRecord);
}
