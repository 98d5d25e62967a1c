#pragma once

#include "platform/core/Callback.h"

#include <cstdint>
#include <string>

/// The platform's games service. This one has none.
class TDSocialPlayServices
{
public:
	static void Activate()											{ }
	static void Authenticate(const Callback<bool>&)					{ }		// nobody answers
	static void PostLeadboardScore(const std::string& inLeaderboard, int64_t inScore)		{ }
};
