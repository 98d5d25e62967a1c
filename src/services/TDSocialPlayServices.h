#pragma once

#include <cstdint>
#include <string>

/// The platform's games service. This one has none.
class TDSocialPlayServices
{
public:
	static void PostLeadboardScore(const std::string& inLeaderboard, int64_t inScore)		{ }
};
