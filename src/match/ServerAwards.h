#pragma once

#include "platform/core/Describe.h"

#include <string>

/// What the server gives to a player.
struct ServerAwards
{
	std::string rewardID, rewardName;
	std::string rewardsType;										// a text of `ServerAwardType`
	std::string Zone;
	int rewardsValue = 0;
	int score = 0, rank = 0;

	DESCRIBE(ServerAwards, rewardID, rewardName, rewardsType, Zone, rewardsValue, score, rank)
};

namespace ServerAwardType
{
	inline constexpr const char* Coins = "Coins";
	inline constexpr const char* Cash = "Cash";
	inline constexpr const char* Heart = "Heart";
	inline constexpr const char* UnlimitedHeart = "Unlimited Hearts";
	inline constexpr const char* Level = "Level";
	inline constexpr const char* Kick = "Kick";
	inline constexpr const char* Ban = "Ban";
	inline constexpr const char* Unban = "Unban";
	inline constexpr const char* Bag = "Bag";
	inline constexpr const char* Zone = "Zone";
	inline constexpr const char* Medals = "Medals";
}
