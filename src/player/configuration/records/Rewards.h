#pragma once

#include "platform/core/Describe.h"
#include "platform/core/SharedField.h"
#include "player/configuration/records/Currencies.h"

#include <optional>
#include <string>
#include <vector>

/// A slot in which a reward bag waits to be opened.
struct PVPRewards
{
	std::string gachaId;											// the bag
	int64_t unlockStartTime = 0;									// server time
	double timeRemainingToUnlock = 0.0;								// seconds
	int rewardedArenaTier = 0;										// where it was won
	int numberOfRareCards = 0, numberOfEpicCards = 0;
	std::vector<std::string> ignoreItems;							// ids
	int currentAdsCount = 0;										// watched for this slot

	DESCRIBE(PVPRewards, gachaId, unlockStartTime, timeRemainingToUnlock, rewardedArenaTier, numberOfRareCards, numberOfEpicCards, ignoreItems, currentAdsCount)
};

/// What the player is given.
struct Rewards
{
	struct Item
	{
		std::string id;												// a game item
		int qty = 0;
		DESCRIBE(Item, id, qty)
	};

	static Rewards CreateDummyReward();
	/// The quantities are decimal texts, one for each item.
	static Rewards InitializeRewards(Currencies inCurrency, int inCount, const std::vector<std::string>& inItems, const std::vector<std::string>& inQuantities);
	static Rewards InitializeRewards(const OrderedMap<Currencies, int>& inCurrencies, const std::vector<std::string>& inItems,
		const std::vector<std::string>& inQuantities, std::optional<int> inEnergy);
	static Rewards InitializeItemRewards(const std::vector<std::string>& inItems);		// one of each

	std::optional<OrderedMap<Currencies, int>> currencies;
	std::optional<int> energy, unboundedEnergy, tickets, unboundedTickets;
	std::optional<std::vector<Item>> items;
	float weight = 0.0f;
	std::optional<OrderedMap<std::string, int>> virtualGoods;		// how many of each id
	std::shared_ptr<Rewards> virtualGoodRewards;					// what they hold
	std::optional<OrderedMap<std::string, PVPRewards>> rewardSlots;	// by the slot's id

	DESCRIBE(Rewards, SKIP_UNSET(currencies), SKIP_UNSET(energy), SKIP_UNSET(unboundedEnergy), SKIP_UNSET(tickets), SKIP_UNSET(unboundedTickets),
		SKIP_UNSET(items), weight, SKIP_UNSET(virtualGoods), virtualGoodRewards, SKIP_UNSET(rewardSlots))
};
