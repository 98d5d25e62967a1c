#include "devtools/PlayedGame.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "platform/core/Engine.h"
#include "screens/lockerroom/ItemSlot.h"
#include "screens/lockerroom/LockerRoomPanel.h"

/// The real room, with the clothes that the game ships.
struct LockerRoomStateTest : StartedGame
{
	LockerRoomStateTest()
	{
		Wait(400, [] { return TarrowFSM::pInstance() && AvatarManager::pCurrentPlayer() && Mannequin::Instance().shirt(); });
		Enter();
	}

	static void Wait(int inFrames, const std::function<bool()>& inUntil)
	{
		for (int i = 0; i < inFrames && !inUntil(); ++i)
			Engine::Advance(1);
	}
	static LockerRoomPanel& Panel()									{ return *LockerRoomPanel::Instance(); }
	static std::vector<Ref<ItemSlot>> Slots()						{ return Panel().AllBelow<ItemSlot>(); }
	static void Enter()
	{
		TarrowFSM::pInstance()->ChangeState(States::LockerRoom);
		Wait(200, [] { return LockerRoomPanel::Instance() && Slots().size() > 3; });
		Engine::Advance(5);
	}
	static void Leave()
	{
		Panel().HandleOnHomeClicked();
		Engine::Advance(120);
	}
	static Ref<ItemSlot> SlotOf(const std::string& inId)
	{
		for (const Ref<ItemSlot>& slot : Slots())
			if (slot->keyID == inId)
				return slot;
		return {};
	}
	static std::string Worn(ArticleType inType)						{ return Mannequin::Instance()[inType] ? Mannequin::Instance()[inType]->ID : ""; }
};

TEST_F(LockerRoomStateTest, WhatThePlayerOwnsStaysOnAndWhatHeTriesOnGoes)
{
	const std::string shirt = Worn(ArticleType::Shirt);
	ASSERT_TRUE(SlotOf("shirt_night"));
	Panel().HandleOnItemClicked(*SlotOf("shirt_night"));			// for sale
	EXPECT_EQ(Worn(ArticleType::Shirt), "shirt_night");
	EXPECT_TRUE(Panel().CanShowLockMessage());

	Panel().HandleOnArticleTabSelected(ArticleType::Hair, GameItem::Subcategory::Hair);
	Engine::Advance(5);
	ASSERT_TRUE(SlotOf("hair_bun"));								// nobody sells it
	Panel().HandleOnItemClicked(*SlotOf("hair_bun"));
	Leave();
	EXPECT_NE(TarrowFSM::pCurrentStateName(), States::LockerRoom);
	EXPECT_EQ(Worn(ArticleType::Shirt), shirt);
	EXPECT_EQ(Worn(ArticleType::Hair), "hair_bun");
}

TEST_F(LockerRoomStateTest, TheFigureCanBeAWoman)
{
	Panel().OnFemaleTabClick();
	Wait(400, [] { return AvatarManager::GetCurrentGender() == Gender::_Female && Mannequin::Instance().shirt(); });
	Engine::Advance(100);
	EXPECT_EQ(AvatarManager::GetCurrentGender(), Gender::_Female);
	const Vec3 place = AvatarManager::pCurrentPlayer()->pTransform().pPosition();
	EXPECT_NEAR(place.x, 300.0f, 5.0f);								// on the platform
	Leave();
	EXPECT_LT(AvatarManager::pCurrentPlayer()->pTransform().pPosition().x, 100.0f);
}
