#include "economy/bags/BagRewards.h"

#include "platform/core/Text.h"
#include "player/configuration/records/Rewards.h"

namespace RewardBags
{
	namespace
	{
		template <class Test>
		Rewards::Items Only(Rewards::Items inItems, Test inTest)
		{
			std::erase_if(inItems, [&](const Rewards::Item& item) { return !inTest(item); });
			return inItems;
		}
	}

	std::string Rewards::Item::ToString() const
	{
		return Format("Item ID: {0} Type: {1} BagID: {2} Group: {3} Tier: {4}", ID, mType, BagID, Group, Tier);
	}

	Rewards::Items Rewards::GetItemsInBag(const std::string& inBagID) const
	{
		return Only(mItems, [&](const Item& i) { return i.BagID == inBagID; });
	}

	Rewards::Items Rewards::GetItemsOfType(const std::string& inBagID, Item::Type inType) const
	{
		return Only(GetItemsInBag(inBagID), [&](const Item& i) { return i.mType == inType; });
	}

	Rewards::Items Rewards::GetItemsInTier(const std::string& inBagID, Item::Type inType, int inTier) const
	{
		return Only(GetItemsOfType(inBagID, inType), [&](const Item& i) { return inTier == -1 || i.Tier == inTier; });
	}

	Rewards::Items Rewards::GetItemsInGroup(const std::string& inBagID, const std::string& inGroup, Item::Type inType, int inTier) const
	{
		return Only(GetItemsInTier(inBagID, inType, inTier), [&](const Item& i) { return inGroup == Item::cAnyGroup || i.Group == inGroup; });
	}
}
