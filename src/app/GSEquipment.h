#pragma once

#include "app/GameItem.h"
#include "platform/core/Callback.h"

struct Catalog;

/// What the player's balls cost to improve, and what the backend does with his things. There is none yet: nothing is sent, and
/// nobody answers.
class GSEquipment
{
public:
	// For the step from a level, counted from 0; -1 at the last one.
	static int	GetSoftCurrencyCostRequiredToUpgrate(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog);
	static int	GetReqQuantityToUpgrade(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog);		// cards; by the path "Common" when there is no such path

	static void	EquipmentUpgrade(const std::string& inItemId, const Callback<const std::string&>&)												{ }
	static void	SaveEquipped(const OrderedMap<GameItem::ItemType, std::string>& inEquippedItems, const Callback<bool>&)							{ }
	static void	SaveLoadout(const std::vector<std::string>& inLoadout, const Callback<const std::vector<std::string>&>&)						{ }
};
