#pragma once

#include "platform/core/Callback.h"
#include "player/configuration/records/GameItem.h"

struct Catalog;

/// What the player's balls cost to improve, and what happens with his things. There is no backend: the player's record on this
/// device changes, and the answers come in a later frame.
class GSEquipment
{
public:
	// For the step from a level, counted from 1; -1 at the last one. Without such a path the path "Common" counts.
	static int	GetSoftCurrencyCostRequiredToUpgrate(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog);
	static int	GetReqQuantityToUpgrade(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog);		// cards

	/// Takes cards and coins for the next level. Answers with the item, or an empty text when they don't suffice.
	static void	EquipmentUpgrade(const std::string& inItemId, const Callback<const std::string&>& inCallback);
	static void	SaveEquipped(const OrderedMap<GameItem::ItemType, std::string>& inEquippedItems, const Callback<bool>&)							{ }
	/// Answers with the loadout, or an empty one when it holds what the player doesn't have.
	static void	SaveLoadout(const std::vector<std::string>& inLoadout, const Callback<const std::vector<std::string>&>& inCallback);
};
