#pragma once

#include "framework/log/TDDebug.h"
#include "platform/core/Describe.h"

#include <string>
#include <vector>

namespace RewardBags
{
	/// What the reward bags can hold.
	struct Rewards
	{
		struct Item
		{
			enum class Type : int32_t { Gold, Energy, Cash, Booster, BallCard, AvatarItem };
			static constexpr const char* cAnyGroup = "Default";

			Item() = default;
			Item(std::string inId, Type inType) : ID(std::move(inId)), mType(inType) { }
			std::string ToString() const;

			std::string ID;											// of an article, for one
			std::string BagID;
			Type mType{};
			std::string Group = cAnyGroup;
			int Tier = -1;											// none

			DESCRIBE(Item, ID, BagID, NAMED(mType, "Type"), Group, Tier)
		};
		using Items = std::vector<Item>;

		struct GroupUnlockOrder
		{
			std::vector<std::string> Groups;

			DESCRIBE(GroupUnlockOrder, FLAT(Groups, "Group"))
		};

		const std::vector<std::string>& pUnlockOrder() const		{ return mGroupUnlockOrder.Groups; }

		// In the order of the table. Tier -1 and the group "Default" take all.
		Items	GetItemsInBag(const std::string& inBagID) const;
		Items	GetItemsOfType(const std::string& inBagID, Item::Type inType) const;
		Items	GetItemsInTier(const std::string& inBagID, Item::Type inType, int inTier) const;
		Items	GetItemsInGroup(const std::string& inBagID, const std::string& inGroup, Item::Type inType, int inTier) const;

		static void Log(const std::string& inMessage, TDDebug::Mask inMask)		{ TDDebug::Log("Bag Rewards Log: " + inMessage + " ", inMask); }
		static void LogError(const std::string& inMessage, TDDebug::Mask inMask)	{ TDDebug::LogError("Bag Rewards Log: " + inMessage + " ", inMask); }

		GroupUnlockOrder mGroupUnlockOrder;
		Items mItems;

		DESCRIBE(Rewards, NAMED(mGroupUnlockOrder, "GroupUnlockOrder"), FLAT(mItems, "Item"))
	};
}

/// The file of it, `Xml::Read<XMLBagRewards>(text, "BagRewards")`.
struct XMLBagRewards
{
	RewardBags::Rewards mRewards;

	DESCRIBE(XMLBagRewards, NAMED(mRewards, "Rewards"))
};
