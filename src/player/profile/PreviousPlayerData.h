#pragma once

#include "platform/core/Event.h"
#include "player/profile/Inventory.h"

/// The player's balances and items as they were when the profile last changed. Screens show the difference, and items that
/// weren't there before are marked as new until the player has looked at them.
///
/// The marks are stored for each player, by his buddy code.
class PreviousPlayerData
{
public:
	static constexpr const char* NewItem = "new_item_key";

	/// Nothing of this is new.
	PreviousPlayerData(int inSoftCurrency, int inHardCurrency, int inVipPoints, const Inventory& inItems, int inEnergy);

	void UpdateData(int inSoftCurrency, int inHardCurrency, int inVipPoints, const Inventory& inItems, int inEnergy);
	void AddItem(const std::string& inId, int inCount);				// marked as new unless it is known

	// Marks. They work without a snapshot, too.
	static std::vector<std::string> GetNewItems();
	static void RemoveItemFromFromPref(const std::string& inId);	// the player has seen it

	int softCurrency() const										{ return mSoftCurrency; }
	int hardCurrency() const										{ return mHardCurrency; }
	int vipPoints() const											{ return mVipPoints; }
	int energyCurrent() const										{ return mEnergyCurrent; }
	const OrderedMap<std::string, int>& inventoryitems() const		{ return mInventoryItems; }		// how many of each

	Event<> OnPreviousPlayerDataUpdated;
	Event<> OnNewItemRemovedFromPref;

private:
	int mSoftCurrency, mHardCurrency, mVipPoints, mEnergyCurrent;
	OrderedMap<std::string, int> mInventoryItems;
};
