#pragma once

#include "player/configuration/records/Rewards.h"

// Small tables of the catalogue that say for what the player is rewarded.

struct DailyLogin
{
	const Rewards* GetDailyReward(int inDay) const					{ return inDay >= 0 && inDay < static_cast<int>(rewards.size()) ? &rewards[static_cast<size_t>(inDay)] : nullptr; }

	std::vector<Rewards> rewards;									// by day, from 0
	DESCRIBE(DailyLogin, rewards)
};

/// For watching a video.
struct AdReward
{
	std::string _id;
	std::string type;
	int maxAdsPerDayPaying = 0, maxAdsPerDayNonPaying = 0;			// for players who have bought something, and for all others
	int rewardAmount = 0;
	bool isEnabled = false;
	DESCRIBE(AdReward, _id, type, maxAdsPerDayPaying, maxAdsPerDayNonPaying, rewardAmount, isEnabled)
};

struct FreeCashAndRewardData
{
	std::string _id;
	std::vector<Rewards> rewards;
	DESCRIBE(FreeCashAndRewardData, _id, rewards)
};

/// For a match won against another player.
struct PVPReward
{
	std::string gachaId;											// the bag
	DESCRIBE(PVPReward, gachaId)
};

struct WeightedRewards
{
	int weight = 0;
	Rewards rewards;
	DESCRIBE(WeightedRewards, weight, rewards)
};

struct MysteryRewardData
{
	std::string mysteryItem;										// id
	int rewardAdsWatched = 0;										// towards it
	DESCRIBE(MysteryRewardData, mysteryItem, rewardAdsWatched)
};
