#include "economy/bags/BagSlotsManager.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

REGISTER(BagSlotsManager)

using BagSlot = BagSlots::BagSlot;

namespace
{
	struct Manager { Ref<BagSlotsManager> mInstance; };

	void Say(const std::string& inText)								{ TDDebug::Log("[BagSlotManager-Log] - > " + inText, TDDebug::Mask::Gameplay); }
	void Complain(const std::string& inText)						{ TDDebug::LogError("[BagSlotManager-Log] - > " + inText); }

	BagSlots& Stored()
	{
		std::shared_ptr<BagSlots>& row = PlayerIOManager::UserData()._BagSlots;
		if (!row)
			row = std::make_shared<BagSlots>(BagSlotsManager::_TotalBagSlots);
		return *row;
	}

	/// The stored slot of a copy.
	BagSlot* Find(const BagSlot& inSlot)
	{
		if (BagSlots* row = inSlot._Index >= 0 ? BagSlotsManager::GetBagSlots() : nullptr)
			for (BagSlot& slot : row->_Slots)
				if (slot._Index == inSlot._Index)
					return &slot;
		return nullptr;
	}

	BagSlot* At(int inIndex)
	{
		BagSlots* row = BagSlotsManager::GetBagSlots();
		return row && inIndex >= 0 && inIndex < std::ssize(row->_Slots) ? &row->_Slots[static_cast<size_t>(inIndex)] : nullptr;
	}
}

void BagSlotsManager::Created()
{
	State<Manager>().mInstance = *this;
	Stored();
}

Ref<BagSlotsManager> BagSlotsManager::pInstance()
{
	const Ref<BagSlotsManager> instance = State<Manager>().mInstance;
	if (!instance)
		Complain("ERROR !! BagSlotsManager instance isn't ready yet.");
	return instance;
}

bool		BagSlotsManager::pIsReady()		{ return State<Manager>().mInstance && Stored().pIsReady(); }
BagSlots*	BagSlotsManager::GetBagSlots()	{ return pInstance() ? &Stored() : nullptr; }

BagSlot BagSlotsManager::GetBagSlotAt(int inIndex)
{
	if (const BagSlot* slot = At(inIndex))
		return *slot;
	Complain("Cant fetch slot at index " + std::to_string(inIndex));
	return {};
}

bool BagSlotsManager::AreSlotsFull()
{
	const BagSlots* row = GetBagSlots();
	return !row || row->IsFull();
}

void BagSlotsManager::SetBagSlot(const BagSlot& inSlot)
{
	if (AreSlotsFull())
		return Complain("Slots overflow!!, cant add no more slots");
	std::vector<BagSlot>& row = Stored()._Slots;
	const auto slot = std::find_if(row.begin(), row.end(), [](const BagSlot& s) { return s.pIsEmpty(); });
	*slot = BagSlot(inSlot._BagID, inSlot._CoolDownSeconds, inSlot._CurrentCost, inSlot._CostDropPerHour);
	slot->_Index = static_cast<int>(slot - row.begin());
}

void BagSlotsManager::ActivateCoolDownFor(const BagSlot& inSlot)
{
	BagSlot* slot = Find(inSlot);
	if (!slot)
		return Complain("Failed to activate cool down for slot at index " + std::to_string(inSlot._Index));
	slot->ActivateCountDown();
}

void BagSlotsManager::SetCostDropFor(const BagSlot& inSlot, int inCostDrop)
{
	BagSlot* slot = Find(inSlot);
	if (!slot)
		return Complain("Failed to set cost drop for slot at index " + std::to_string(inSlot._Index));
	slot->_CurrentCost = inCostDrop;
	Say("Setting cost drop to " + std::to_string(inCostDrop) + " for bag at index " + std::to_string(inSlot._Index));
}

void BagSlotsManager::RemoveBagSlotAt(int inIndex)
{
	BagSlot* slot = At(inIndex);
	if (!slot)
		return Complain("Cant remove slot at " + std::to_string(inIndex) + ", argument out of range for index ");
	*slot = {};
	Say("Removed slot at index " + std::to_string(inIndex));
}
