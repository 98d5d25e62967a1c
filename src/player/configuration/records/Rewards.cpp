#include "player/configuration/records/Rewards.h"

#include <stdexcept>

namespace
{
	/// None when there is no first item. A quantity that is missing or no number throws.
	std::optional<std::vector<Rewards::Item>> Items(const std::vector<std::string>& inIds, const std::vector<std::string>& inQuantities)
	{
		if (inIds.empty() || inIds.front().empty())
			return {};
		if (inQuantities.size() < inIds.size())
			throw std::invalid_argument("a reward has fewer quantities than items");
		std::vector<Rewards::Item> items;
		for (size_t i = 0; i < inIds.size(); ++i)
			items.push_back({inIds[i], std::stoi(inQuantities[i])});
		return items;
	}
}

Rewards Rewards::CreateDummyReward()
{
	Rewards rewards;
	rewards.currencies = {{Currencies::softCurrency, 1000}, {Currencies::hardCurrency, 50}};
	rewards.items.emplace(5, Item{"ballicons/ball_01_common_001", 5});
	return rewards;
}

Rewards Rewards::InitializeRewards(Currencies inCurrency, int inCount, const std::vector<std::string>& inItems, const std::vector<std::string>& inQuantities)
{
	return InitializeRewards({{inCurrency, inCount}}, inItems, inQuantities, {});
}

Rewards Rewards::InitializeRewards(const OrderedMap<Currencies, int>& inCurrencies, const std::vector<std::string>& inItems,
	const std::vector<std::string>& inQuantities, std::optional<int> inEnergy)
{
	Rewards rewards;
	if (!inCurrencies.empty())
		rewards.currencies = inCurrencies;
	rewards.energy = inEnergy;
	rewards.items = Items(inItems, inQuantities);
	return rewards;
}

Rewards Rewards::InitializeItemRewards(const std::vector<std::string>& inItems)
{
	Rewards rewards;
	rewards.items = Items(inItems, std::vector<std::string>(inItems.size(), "1"));
	return rewards;
}
