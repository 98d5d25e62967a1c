#pragma once

#include "platform/scene/Component.h"
#include "player/profile/BagSlots.h"

/// The player's reward bags that wait to be opened. Callers get copies of the slots; the stored row changes only here.
/// Without the manager in the scene all of this does nothing but write an error line.
class BagSlotsManager : public Component
{
public:
	static constexpr int _TotalBagSlots = 4;						// of a new row

	static Ref<BagSlotsManager> pInstance();
	static bool		pIsReady();
	static BagSlots* GetBagSlots();									// the stored row itself; none without the manager
	static BagSlots::BagSlot GetBagSlotAt(int inIndex);
	static bool		AreSlotsFull();

	static void		SetBagSlot(const BagSlots::BagSlot& inSlot);		// into the first empty one; its countdown waits
	static void		ActivateCoolDownFor(const BagSlots::BagSlot& inSlot);
	static void		SetCostDropFor(const BagSlots::BagSlot& inSlot, int inCostDrop);		// the price of opening it at once from now on
	static void		RemoveBagSlotAt(int inIndex);
	static void		RemoveBagSlot(const BagSlots::BagSlot& inSlot)	{ RemoveBagSlotAt(inSlot._Index); }

	DESCRIBE(BagSlotsManager)

protected:
	void			Created() override;
};
