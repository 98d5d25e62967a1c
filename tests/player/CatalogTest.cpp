#include "framework/ContentFolder.h"
#include "framework/util/JsonExtensions.h"
#include "player/backend/GSEquipment.h"
#include "player/configuration/GSConfiguration.h"

#include <gtest/gtest.h>

using enum GSConfiguration::DataSet;

TEST(CatalogTest, OnlyTablesThatComeWithTheGameAreTakenIn)
{
	ContentFolder content;
	EXPECT_EQ(GSConfiguration::pDailyLBReset(), 1527724800);
	int heard = 0;
	const auto listener = Callback<const Catalog&>::Free([&](const Catalog&) { ++heard; });
	GSConfiguration::AddConfigLoadedListener(listener);
	EXPECT_EQ(heard, 0);

	GSConfiguration::InjectOfflineCalalog(gacha, R"({"gold": {"_id": "gold"}})");
	GSConfiguration::InjectOfflineCalalog(gameItems, R"({"a": {"_id": "a", "type": "Ball"}, "b": {"_id": "b", "type": 6, "unheardOf": 1}})");
	EXPECT_TRUE(GSConfiguration::mCatalog().gacha.empty());
	EXPECT_EQ(GSConfiguration::GetGameItemType("a"), GameItem::ItemType::Ball);
	EXPECT_EQ(GSConfiguration::GetGameItemType("b"), GameItem::ItemType::Ball);
	EXPECT_EQ(GSConfiguration::GetGameItemType("c"), GameItem::ItemType::None);
	GSConfiguration::AddConfigLoadedListener(listener);
	GSConfiguration::OnConfigLoaded()(GSConfiguration::mCatalog());
	EXPECT_EQ(heard, 2) << "once at once, once by the first registration";

	GSConfiguration::InjectOfflineCalalog({{localization, R"({"hi": {"_id": "hi", "values": {"en": "Hi", "es": ""}}, "bye": {"_id": "bye", "values": {"fr": "Adieu"}}})"}});
	EXPECT_TRUE(GSConfiguration::mCatalog().gameItems.empty());
	EXPECT_EQ(GSLocalization::Get("hi") + GSLocalization::Get("bye") + GSLocalization::Get("new"), "Hibyenew");
}

TEST(CatalogTest, BagsAndUpgradesCountByTierAndLevel)
{
	Gacha bag;
	bag.dropRates = {{"", "", "item", "Epic", {}, {}, 2, 0.0, 0.5, 0, {3}}, {"", "", "item", "Epic", {}, {}, 0, 0.0, 0.0, 0, {}}, {"", "", "item", "Rare", {}, {}, 5, 0.0, 0.0, 0, {1}}};
	EXPECT_EQ(bag.GetMinCardsBasedOnRarity(Rarity::Epic, 3), 8);

	Catalog catalog;
	catalog.upgradePaths["Common"].levels = {{2, 4, 50}, {3, 10, 150}};
	for (const auto& [level, cards, coins] : {std::tuple{0, 4, 50}, {1, 10, 150}, {2, -1, -1}, {-1, -1, -1}})
	{
		EXPECT_EQ(GSEquipment::GetReqQuantityToUpgrade("unknown", level, catalog), cards);
		EXPECT_EQ(GSEquipment::GetSoftCurrencyCostRequiredToUpgrate("Common", level, catalog), coins);
	}
	catalog.ballXPUpgradeData[2] = {2, 5, 6, 7};
	EXPECT_EQ(catalog.GetItemUpgradeValueBasedOnRarityAndLevel(Rarity::Epic, 2), 7);
	EXPECT_EQ(catalog.GetItemUpgradeValueBasedOnRarityAndLevel(Rarity::Legendary, 2), -1);
}

TEST(CatalogTest, RewardsAreStoredAsFarAsTheyGo)
{
	Rewards rewards = Rewards::InitializeRewards({}, {"cap"}, {"2"}, 0);
	EXPECT_EQ(ToJson(rewards), R"({"energy":0,"items":[{"id":"cap","qty":2}],"weight":0.0,"virtualGoodRewards":null})");
	rewards.virtualGoodRewards = std::make_shared<Rewards>(Rewards::InitializeItemRewards({"hat"}));
	const auto read = FromJson<Rewards>(ToJson(rewards));
	ASSERT_TRUE(read && read->virtualGoodRewards);
	EXPECT_EQ(read->virtualGoodRewards->items->front().id, "hat");
	EXPECT_FALSE(Rewards::InitializeItemRewards({"", "x"}).items);
}
