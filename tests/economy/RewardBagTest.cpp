#include "economy/bags/ProbabilityRule.h"
#include "platform/core/Engine.h"
#include "platform/data/Xml.h"
#include "player/configuration/records/Rewards.h"
#include "player/profile/BagDrop.h"
#include "player/profile/Chance.h"

#include <gtest/gtest.h>

using Drop = BagDrop::Multiplayer::Drop;
using ItemType = ProbabilityRule::Rule::TypeProbability::ItemType;

struct RewardBagTest : testing::Test
{
	~RewardBagTest() override										{ Engine::Reset(); }

	static std::string Fallen(const Drop& inDrop, int inRoll)
	{
		const Drop::Bag* bag = Chance::Choose(inDrop.Bags, &Drop::Bag::Probability, inRoll);
		return bag ? bag->ID : "none";
	}
};

static Drop::Bag Bag(const char* inId, int inProbability)			{ return {.ID = inId, .Probability = inProbability}; }

TEST_F(RewardBagTest, ARollFallsOnTheLeastLikelyBagFirst)
{
	const Drop drop{1, {Bag("a", 30), Bag("b", 20), Bag("c", 40), Bag("d", 0)}};
	for (const auto& [roll, bag] : {std::pair{1, "b"}, {20, "b"}, {21, "a"}, {50, "a"}, {51, "c"}, {90, "c"}, {91, "none"}, {100, "none"}})
		EXPECT_EQ(Fallen(drop, roll), bag) << roll;
	const Drop equal{1, {Bag("first", 50), Bag("second", 50)}};
	EXPECT_EQ(Fallen(equal, 50), "first");
	EXPECT_EQ(Fallen(equal, 51), "second");
}

TEST_F(RewardBagTest, ManyRollsComeAsOftenAsTheTableSays)
{
	Random::Seed(7);
	const Drop drop{1, {Bag("rare", 10), Bag("common", 90)}};
	int rare = 0;
	for (int i = 0; i < 10000; ++i)
		rare += drop.GetBagByChance()->ID == "rare";
	EXPECT_NEAR(rare, 1000, 100);
}

TEST_F(RewardBagTest, ASingleBagAlwaysComesAndATableWithGapsSaysSo)
{
	const int before = Log::pErrors();
	EXPECT_EQ((Drop{1, {Bag("only", 0)}}.GetBagByChance()->ID), "only");
	EXPECT_EQ(Log::pErrors(), before);
	EXPECT_EQ(Drop().GetBagByChance(), nullptr);
	EXPECT_EQ(Log::pErrors(), before + 1);
}

TEST_F(RewardBagTest, TheDropTableIsReadFromItsFile)
{
	const BagDrop drops = Xml::Read<XMLBagDrop>(R"(<BagDrops><BagDrop>
		<Multiplayer>
			<Game><GameID>duel</GameID>
				<Drop><Tier>1</Tier><Bag><ID>small</ID><Cost>5</Cost><Probability>100</Probability><CoolDownSec>3600.5</CoolDownSec><CostDropPerHour>2</CostDropPerHour></Bag></Drop>
				<Drop><Tier>2</Tier><Bag><ID>big</ID></Bag><Bag><ID>bigger</ID></Bag></Drop>
			</Game>
		</Multiplayer>
		<Saga><Drop><BagID>gift</BagID><LevelNo>4</LevelNo></Drop><Drop><BagID>any</BagID></Drop></Saga>
	</BagDrop></BagDrops>)", "BagDrops").mBagDrop;

	const BagDrop::Multiplayer::Game* game = drops.mMultiplayer.GetGame("duel");
	ASSERT_TRUE(game && game->GetDrop(1) && game->GetDrop(2));
	EXPECT_FALSE(drops.mMultiplayer.GetGame("Duel") || game->GetDrop(3));
	EXPECT_EQ(game->GetDrop(1)->GetBag("small")->ToString(), "ID: small,\tCost: 5,\tProbility: 100,\tCoolDown: 3600.5 Sec ");
	EXPECT_EQ(game->GetDrop(2)->Bags.size(), 2u);
	EXPECT_EQ(*drops.mSaga.GetBagFor(4), "gift");
	EXPECT_EQ(*drops.mSaga.GetBagFor(-1), "any");
	EXPECT_EQ(drops.mSaga.GetBagFor(5), nullptr);
}

TEST_F(RewardBagTest, GuaranteedTypesAndFixedQuantitiesStandApartFromTheRoll)
{
	const ProbabilityRule rules = Xml::Read<XMLBagRules>(R"(<BagRuleSet><ProbabilityRules><Rule><Key>standard</Key>
		<Declaration><Bag><ID>small</ID></Bag><Bag><ID>big</ID><Name>Big bag</Name></Bag></Declaration>
		<TypeProbability>
			<ItemType><BagID>small</BagID><Type>Cash</Type><Probabilty>-1</Probabilty>
				<QuantityProbability><Quantity>5</Quantity><Probabilty>100</Probabilty></QuantityProbability>
				<QuantityProbability><Quantity>7</Quantity></QuantityProbability></ItemType>
			<ItemType><BagID>small</BagID><Type>BallCard</Type><Probabilty>100</Probabilty>
				<QuantityProbability><Quantity>2</Quantity><Probabilty>100</Probabilty></QuantityProbability></ItemType>
			<ItemType><BagID>broken</BagID><Type>Gold</Type><Probabilty>0</Probabilty></ItemType>
		</TypeProbability></Rule></ProbabilityRules></BagRuleSet>)", "BagRuleSet").ProbabilityRules;

	const ProbabilityRule::Rule* rule = rules.Get("standard");
	ASSERT_TRUE(rule);
	EXPECT_EQ(rule->mDeclaration.GetBag("small").GetName(), "small");
	EXPECT_EQ(rule->mDeclaration.GetBag("big").GetName(), "Big bag");

	const auto& types = rule->mTypeProbability;
	ASSERT_EQ(types.GetGuarantiedItemTypes("small").size(), 1u);
	EXPECT_EQ(types.GetGuarantiedItemTypes("small")[0].mType, ItemType::Type::Cash);
	for (int i = 0; i < 50; ++i)
	{
		EXPECT_EQ(types.GetItemTypeByChance("small")->mType, ItemType::Type::BallCard);
		EXPECT_EQ(types.mItemTypes[0].GetQuantityByChance(), 7);
		EXPECT_EQ(types.mItemTypes[1].GetQuantityByChance(), 2);
	}
	EXPECT_EQ(types.mItemTypes[2].GetQuantityByChance(), -1);

	const int before = Log::pErrors();
	EXPECT_FALSE(types.GetItemTypeByChance("broken"));
	EXPECT_FALSE(rules.Get("other"));
	EXPECT_EQ(rule->mDeclaration.GetBag("other").GetName(), "");
	EXPECT_EQ(Log::pErrors(), before + 3);
	EXPECT_THROW(types.GetItemTypesInBag("other"), std::runtime_error);
}

TEST_F(RewardBagTest, RewardsAreFoundByBagTypeTierAndGroup)
{
	using Type = RewardBags::Rewards::Item::Type;
	const RewardBags::Rewards rewards = Xml::Read<XMLBagRewards>(R"(<BagRewards><Rewards><GroupUnlockOrder><Group>street</Group><Group>beach</Group></GroupUnlockOrder>
		<Item><ID>sky</ID><BagID>small</BagID><Type>BallCard</Type><Tier>1</Tier></Item>
		<Item><ID>sun</ID><BagID>small</BagID><Type>BallCard</Type><Group>beach</Group><Tier>2</Tier></Item>
		<Item><ID>coins</ID><BagID>small</BagID><Type>Gold</Type></Item></Rewards></BagRewards>)", "BagRewards").mRewards;

	const auto names = [](const RewardBags::Rewards::Items& inItems) {
		std::string text;
		for (const auto& item : inItems)
			text += item.ID + " ";
		return text;
	};
	EXPECT_EQ(rewards.pUnlockOrder(), (std::vector<std::string>{"street", "beach"}));
	EXPECT_EQ(names(rewards.GetItemsInBag("small")), "sky sun coins ");
	EXPECT_EQ(names(rewards.GetItemsInTier("small", Type::BallCard, -1)), "sky sun ");
	EXPECT_EQ(names(rewards.GetItemsInTier("small", Type::BallCard, 2)), "sun ");
	EXPECT_EQ(names(rewards.GetItemsInGroup("small", "Default", Type::BallCard, -1)), "sky sun ");
	EXPECT_EQ(names(rewards.GetItemsInGroup("small", "beach", Type::BallCard, 1)), "");
	EXPECT_EQ(names(rewards.GetItemsInBag("big")), "");
}
