#include "economy/bags/BagSlotsManager.h"
#include "economy/bags/CardManager.h"
#include "economy/bags/TDItemsHistoryManager.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/TDPurchaseHistory.h"
#include "player/profile/TDStoreData.h"
#include "player/profile/UserData.h"

#include <gtest/gtest.h>

using BagSlot = BagSlots::BagSlot;

/// Bags, cards and purchases, which the profile keeps.
struct ProfileItemsTest : testing::Test
{
	ProfileItemsTest()
	{
		Clock::UseVirtual(Dates::Make(2026, 5, 1));
		UserData::Initialize();
	}
	~ProfileItemsTest() override									{ Engine::Reset(); }
};

TEST_F(ProfileItemsTest, ABagWaitsInItsSlotUntilItsTimeHasPassed)
{
	EXPECT_FALSE(BagSlotsManager::pIsReady());
	SceneObject::Create("Slots").Add<BagSlotsManager>();
	ASSERT_EQ(BagSlotsManager::GetBagSlots()->_Slots.size(), 4u);
	for (const char* bag : {"a", "b", "c", "d", "e"})
		BagSlotsManager::SetBagSlot(BagSlot(bag, 3600.0f, 12, 3));
	EXPECT_EQ(BagSlotsManager::GetBagSlotAt(3)._BagID, "d") << "and the fifth found no place";

	BagSlot slot = BagSlotsManager::GetBagSlotAt(1);
	slot._BagID = "another";
	EXPECT_EQ(BagSlotsManager::GetBagSlotAt(1)._BagID, "b");
	EXPECT_TRUE(slot.pIsLocked() && !slot.pIsReadyToOpen());
	BagSlotsManager::ActivateCoolDownFor(slot);
	BagSlotsManager::SetCostDropFor(slot, 7);
	Clock::AdvanceVirtual(3599.0);
	EXPECT_FALSE(BagSlotsManager::GetBagSlotAt(1).pIsReadyToOpen());
	EXPECT_EQ(BagSlotsManager::GetBagSlotAt(1)._CurrentCost, 7);

	const auto stored = FromJson<BagSlots>(ToJson(*BagSlotsManager::GetBagSlots()));
	ASSERT_TRUE(stored && stored->_Slots.size() == 4);
	Clock::AdvanceVirtual(1.0);
	EXPECT_TRUE(stored->_Slots[1].pIsReadyToOpen()) << "the countdown goes on after a restart";

	BagSlotsManager::RemoveBagSlotAt(1);
	EXPECT_TRUE(BagSlotsManager::GetBagSlotAt(1).pIsEmpty() && !BagSlotsManager::AreSlotsFull());
	BagSlotsManager::ActivateCoolDownFor(BagSlotsManager::GetBagSlotAt(1));
	EXPECT_TRUE(BagSlotsManager::GetBagSlotAt(1).pIsLocked());
}

TEST_F(ProfileItemsTest, CardsAddUpToTheItem)
{
	SceneObject::Create("History").Add<TDItemsHistoryManager>();
	EXPECT_EQ(CardManager::GetRemainingQuantityForItem("sky"), 3);
	CardManager::AddQuanitityForItem("sky", 2);
	EXPECT_EQ(CardManager::GetOwnedForItem("sky"), 2);
	EXPECT_EQ(TDItemsHistoryManager::GetCountForItem("sky"), 2);
	EXPECT_EQ(UserData::pInstance()->GetOwnedItemCount("sky"), 0);
	CardManager::AddQuanitityForItem("sky", 1);
	EXPECT_EQ(UserData::pInstance()->GetOwnedItemCount("sky"), 1);
}

TEST_F(ProfileItemsTest, ExpenditureCountsTheDayThatHasBegun)
{
	TDPurchaseHistory history;
	EXPECT_EQ(history._TotalDollarsSpent(), 0.0f);
	TDMarkeItem item;
	for (const double price : {1.0, 2.0, 4.0})						// 32, 8 and 7.5 days ago in the end
	{
		item._Price = price;
		history.AddPurchaseToHistory(item);
		Clock::AdvanceVirtual(86400.0 * (price == 1.0 ? 24.0 : price == 2.0 ? 0.5 : 7.5));
	}
	EXPECT_EQ(history._TotalDollarsSpent(), 7.0f);
	EXPECT_EQ(history._TotalDollarsSpentInLast30Days(), 6.0f);
	EXPECT_EQ(history._TotalDollarsSpentInLast7Days(), 4.0f);
	EXPECT_TRUE(history.GetPurchasesWithinTheLast(0).empty());
	EXPECT_FALSE(TDPurchaseHistory::pIsPayingUser());
}
