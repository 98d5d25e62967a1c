#include "economy/stores/UIStore.h"
#include "economy/stores/UiTieredSpender.h"
#include "platform/core/Engine.h"
#include "platform/desktop/Headless.h"
#include "player/backend/GSEquipment.h"
#include "player/backend/GSRotatingDeal.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallProgress.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/UserData.h"

#include <gtest/gtest.h>

struct StoreTest : testing::Test
{
	StoreTest()
	{
		UserData::Initialize();
		Catalog& catalogue = GSConfiguration::mCatalog();
		catalogue.upgradePaths["Common"].levels = {{1, 1, 0}, {2, 3, 50}, {3, 6, 120}};
		GameItem ball;
		ball._id = "sky";
		ball.type = GameItem::ItemType::Ball;
		ball.upgradePath = "Common";
		ball.levels = {{10, 20, 30}, {11, 20, 30}, {12, 21, 30}};
		catalogue.gameItems["sky"] = ball;
		UserData::mPlayer().inventory["sky"] = {"sky", 1, 4, "Ball"};
		UserData::mPlayer().SetCurrency(60, 10);
	}

	static std::string Upgrade()
	{
		std::string answer = "none";
		GSEquipment::EquipmentUpgrade("sky", Callback<const std::string&>::Free([&](const std::string& inId) { answer = inId; }));
		Engine::Advance();
		return answer;
	}

	Headless mWorld;
};

TEST_F(StoreTest, AnUpgradeTakesCardsAndCoinsOrNothing)
{
	EXPECT_EQ(BallProgress::Of("sky").Text(), "4/3");
	EXPECT_EQ(Upgrade(), "sky");
	const auto& ball = UserData::mPlayer().inventory["sky"];
	EXPECT_EQ(std::tuple(ball.level(), ball.owned, UserData::GetSoftcurrency()), std::tuple(2, 1, 10));
	EXPECT_EQ(Upgrade(), "") << "too few cards";
	UserData::mPlayer().inventory["sky"].owned = 6;
	EXPECT_EQ(Upgrade(), "") << "too few coins";
	UserData::mPlayer().SetCurrency(120, 0);
	EXPECT_EQ(Upgrade(), "sky") << "exactly enough";
	EXPECT_EQ(Upgrade(), "") << "the last level";
	EXPECT_EQ(std::tuple(ball.level(), ball.owned, UserData::GetSoftcurrency()), std::tuple(3, 0, 0));
}

TEST_F(StoreTest, ABallIsShownBeforeItIsWonAsItComes)
{
	const GameItem other = GSConfiguration::mCatalog().gameItems["sky"];
	GameItem& ball = GSConfiguration::mCatalog().gameItems["sunset"] = other;
	ball.rarity = Rarity::Rare;										// it begins higher
	ball.upgradePath = "Rare";
	GSConfiguration::mCatalog().upgradePaths["Rare"].levels = {{1, 1, 0}, {2, 1, 0}, {3, 1, 0}, {4, 8, 50}};
	const BallProgress before = BallProgress::Of("sunset");
	UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({"sunset"}), false);
	const BallProgress after = BallProgress::Of("sunset");
	EXPECT_EQ(std::tuple(before.mIsOwned, before.mLevel, before.mRequired), std::tuple(false, 3, 8));
	EXPECT_EQ(std::tuple(after.mIsOwned, after.mLevel, after.mRequired), std::tuple(true, 3, 8));
}

TEST_F(StoreTest, BallsAndBalancesAreThereAfterARestart)
{
	PlayerRecord::Restore();										// of a new player: nothing is stored yet
	ASSERT_EQ(Upgrade(), "sky");
	UserData::SetPlayerData({});
	EXPECT_EQ(UserData::GetHardcurrency(), 0);
	PlayerRecord::Restore();
	EXPECT_EQ(std::pair(UserData::GetSoftcurrency(), UserData::GetHardcurrency()), std::pair(10, 10));
	EXPECT_EQ(UserData::mPlayer().inventory["sky"].level(), 2);
}

TEST_F(StoreTest, ADealCostsGemsAndGetsDearer)
{
	GSRotatingDeal::GetDeals(Callback<int64_t, const std::vector<RotatingDeal>&>::Free([](int64_t, const std::vector<RotatingDeal>&) { }));
	Engine::Advance();
	const auto buy = [](const std::string& inItem) {
		std::pair<bool, int> answer;
		GSRotatingDeal::BuyRotatingItem(inItem, "Slot0", {}, Callback<bool, const std::string&, int>::Free([&](bool inIsDone, const std::string&, int inNext) { answer = {inIsDone, inNext}; }));
		Engine::Advance();
		return answer;
	};
	PlayerRecord::Restore();										// from now on it is stored
	EXPECT_EQ(buy("sky"), std::pair(true, 5));
	EXPECT_EQ(UserData::GetHardcurrency(), 6);
	UserData::SetPlayerData({});
	PlayerRecord::Restore();
	EXPECT_EQ(UserData::mPlayer().inventory["sky"].owned, 5) << "after a restart";
	EXPECT_FALSE(buy("moon").first) << "another item than the slot's";
	UserData::mPlayer().SetCurrency(0, 3);
	EXPECT_FALSE(buy("sky").first);
	EXPECT_EQ(UserData::GetHardcurrency(), 3);
}

TEST_F(StoreTest, ADealAsksMoreForANewBallThanForItsFurtherCards)
{
	GSConfiguration::mCatalog().gameItems["sky"].rarity = Rarity::Legendary;
	UserData::mPlayer().inventory.erase("sky");
	UserData::mPlayer().SetCurrency(0, 1000);
	GSRotatingDeal::GetDeals(Callback<int64_t, const std::vector<RotatingDeal>&>::Free([](int64_t, const std::vector<RotatingDeal>&) { }));
	Engine::Advance();
	int next = 0;
	GSRotatingDeal::BuyRotatingItem("sky", "Slot0", {}, Callback<bool, const std::string&, int>::Free([&](bool, const std::string&, int inNext) { next = inNext; }));
	Engine::Advance();
	EXPECT_EQ(UserData::mPlayer().inventory["sky"].owned, 1);
	EXPECT_GT(1000 - UserData::GetHardcurrency(), 2 * next);
}

TEST_F(StoreTest, NoDealSellsCardsForABallAtItsTopLevel)
{
	EXPECT_EQ(GSRotatingDeal::NewDeals(), 1);
	UserData::mPlayer().inventory["sky"] = {"sky", 3, 0, "Ball"};
	EXPECT_EQ(GSRotatingDeal::NewDeals(), 0);
}

TEST_F(StoreTest, TiersShareTheBarByTheirGoals)
{
	using Segment = UiTieredSpender::Segment;
	TieredSpender event;
	for (const int goal : {100, 200, 400})
		event.tiers.push_back({goal, {}, "", ""});
	for (const auto& [spent, fills, current] : {std::tuple{150, std::array{1.0f, 0.5f, 0.0f}, std::optional<size_t>(1)}, {300, {1.0f, 1.0f, 0.5f}, 2}, {400, {1.0f, 1.0f, 1.0f}, std::nullopt}})
	{
		event.playerValue = spent;
		EXPECT_EQ(UiTieredSpender::SegmentsOf(event, 620, 10), (std::vector<Segment>{{150, fills[0]}, {150, fills[1]}, {300, fills[2]}}));
		EXPECT_EQ(UiTieredSpender::CurrentTier(event), current);
	}
}

TEST_F(StoreTest, BagsForMoneyStandLast)
{
	VirtualGood cheap, dear, paid;
	cheap.currencyCosts[Currencies::softCurrency] = 10;
	dear.currencyCosts[Currencies::softCurrency] = 20;
	paid.androidProductId = "bag";
	std::vector<VirtualGood> bags{paid, dear, cheap};
	std::ranges::sort(bags, [](const VirtualGood& a, const VirtualGood& b) { return UIStore::GachaVirtualGoodComparer::Compare(a, b) < 0; });
	EXPECT_TRUE(bags[0].currencyCosts == cheap.currencyCosts && bags[1].currencyCosts == dear.currencyCosts && bags[2].IsIAPItem());
	int vipPoints = 0;
	dear.rewards.currencies = OrderedMap<Currencies, int>{{Currencies::vipPoints, 3}, {Currencies::softCurrency, 40}};
	EXPECT_EQ(UIStore::GetCardCount(dear, vipPoints), 40);
	dear.rewards.energy = 7;
	EXPECT_EQ(std::pair(UIStore::GetCardCount(dear, vipPoints), vipPoints), std::pair(7, 3));
}
