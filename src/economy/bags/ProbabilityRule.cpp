#include "economy/bags/ProbabilityRule.h"

#include "platform/core/Text.h"
#include "player/profile/Chance.h"

#include <stdexcept>

using Rule = ProbabilityRule::Rule;
using TypeProbability = Rule::TypeProbability;
using ItemType = TypeProbability::ItemType;

const Rule* ProbabilityRule::Get(const std::string& inKey) const
{
	const Rule* rule = Chance::First(Rules, &Rule::Key, inKey);
	if (!rule)
		LogError(" No Rule for key " + inKey + " found, returning default", TDDebug::Mask::Gameplay);
	return rule;
}

Rule::Declaration::Bag Rule::Declaration::GetBag(const std::string& inBagID) const
{
	if (const Bag* bag = Chance::First(Bags, &Bag::ID, inBagID))
		return *bag;
	LogError("Bag Declaration Log: Declaration for bag id: " + inBagID + " not found, returning default", TDDebug::Mask::Gameplay);
	return {};
}

TypeProbability::ItemTypes TypeProbability::GetItemTypesInBag(const std::string& inBagID) const
{
	ItemTypes types = mItemTypes;
	std::erase_if(types, [&](const ItemType& type) { return type.BagID != inBagID; });
	if (types.empty())
		throw std::runtime_error("Bag Rewards Log: Item Types for bag id: " + inBagID + " not found");
	return types;
}

TypeProbability::ItemTypes TypeProbability::GetGuarantiedItemTypes(const std::string& inBagID) const
{
	ItemTypes types = GetItemTypesInBag(inBagID);
	std::erase_if(types, [](const ItemType& type) { return type.Probabilty != cGuaranteed; });
	return types;
}

std::optional<ItemType> TypeProbability::GetItemTypeByChance(const std::string& inBagID) const
{
	ItemTypes types = GetItemTypesInBag(inBagID);
	std::erase_if(types, [](const ItemType& type) { return type.Probabilty == cGuaranteed; });
	const int roll = Chance::Roll();
	if (const ItemType* type = Chance::Choose(types, &ItemType::Probabilty, roll))
		return *type;
	LogError(Format("Get ItemTypeByChance, item was not found for percentile: {0}. Check if all item types' overall probabilities add up to 100 in Bag: \"{1}\"", roll, inBagID),
		TDDebug::Mask::Gameplay);
	return {};
}

int ItemType::GetQuantityByChance() const
{
	std::vector<int> fixed;
	for (const ProbableQuantity& quantity : QuantityProbability)
		if (quantity.Probabilty == cGuaranteed)
			fixed.push_back(quantity.Quantity);
	if (!fixed.empty())
		return Random::AnyOf(fixed);
	const ProbableQuantity* quantity = Chance::Choose(QuantityProbability, &ProbableQuantity::Probabilty, Chance::Roll());
	return quantity ? quantity->Quantity : -1;
}

std::string ItemType::ToString() const
{
	return Format("Type: {0}, BagID: {1}, Probability: {2}", mType, BagID, Probabilty);
}

std::string ItemType::ToStringFull() const
{
	std::vector<std::string> quantities;
	for (const ProbableQuantity& quantity : QuantityProbability)
		quantities.push_back(quantity.ToString());
	return Format("{0}\n\t\tBorrow Threshold\t{1}, \n\t\tQuantity Probability:\t{2}", ToString(), BorrowThreshold, Join(quantities, ",\n\t\t\t\t\t"));
}

std::string ItemType::ProbableQuantity::ToString() const
{
	return Format("Quantity: {0} Probability: {1}", Quantity, Probabilty);
}
