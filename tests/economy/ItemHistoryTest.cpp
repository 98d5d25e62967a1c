#include "economy/bags/TDItemsHistoryManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/scene/SceneObject.h"

#include <gtest/gtest.h>

using History = TDItemsHistoryManager;

struct ItemHistoryTest : testing::Test
{
	ItemHistoryTest()												{ SceneObject::Create("History").Add<History>(); }
	~ItemHistoryTest() override										{ Engine::Reset(); }
};

TEST_F(ItemHistoryTest, MoreOfAnItemGoesToItsFirstKind)
{
	History::AddItem(History::_BallsID, "sky", 2);
	History::AddItem(History::_BallsID, "sun", 1);
	History::AddItem(History::_AvatarItemsID, "sky", 3);
	EXPECT_EQ(History::GetCountForItem("sky"), 5);
	EXPECT_EQ(History::GetCountForType(History::_BallsID), 6);
	EXPECT_EQ(History::GetCountForType(History::_AvatarItemsID), 0);
	EXPECT_TRUE(History::GetAllItemsForType("").empty());
}

TEST_F(ItemHistoryTest, WhatHasBeenSeenIsGoneAndTheRestSurvivesARestart)
{
	History::AddItem(History::_BallsID, "sky", 2);
	History::AddItem(History::_GoldID, "gold", 50);
	History::RemoveAllForType(History::_GoldID);
	SceneObject::Create("After the start").Add<History>();
	EXPECT_EQ(History::GetCountForItem("sky"), 2);
	EXPECT_EQ(History::GetCountForItem("gold"), 0);
	const int before = Log::pErrors();
	History::RemoveItem("gold");
	EXPECT_EQ(Log::pErrors(), before + 1);
}
