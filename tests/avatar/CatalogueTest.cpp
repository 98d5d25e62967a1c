#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/BallData.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/CostumeBundle.h"
#include "avatar/articles/InventoryCommands.h"
#include "avatar/articles/OutfitData.h"
#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

#include <gtest/gtest.h>

namespace
{
	using enum GSConfiguration::DataSet;
	using ItemType = GameItem::ItemType;

	struct CatalogueTest : testing::Test
	{
		CatalogueTest()
		{
			GSConfiguration::InjectOfflineCalalog(gameItems, R"({
				"red": {"_id": "red", "type": "TShirt", "slot": "Torso", "packId": "kit", "rarity": "Rare"},
				"Female_red": {"_id": "Female_red", "type": "TShirt", "slot": "Torso"},
				"odd": {"_id": "odd", "type": 6, "slot": "Torso"},
				"legs": {"_id": "legs", "type": "Shorts", "slot": "Legs", "packId": "kit", "rarity": "Rare"},
				"crown": {"_id": "crown", "type": "Helmet", "slot": "Headgear", "packId": "royal", "rarity": "Epic"},
				"cap": {"_id": "cap", "type": "Hair", "slot": "Headgear", "packId": "street", "rarity": "Rare"},
				"pale": {"_id": "pale", "type": "SkinType", "slot": "Skin"}, "shades": {"_id": "shades", "type": "Eyewear", "slot": "Eyewear"}})");
			GSConfiguration::InjectOfflineCalalog(faceItems, R"({"round": {"_id": "round"}})");
			ArticleCatalogue::InjectOfflineArticleCatalogue();
			SetGender("red", AbstractArticle::Gender::Male);
			SetGender("Female_red", AbstractArticle::Gender::Female);
		}

		static void SetGender(const std::string& inId, AbstractArticle::Gender inGender)		{ CatalogueManager::GetArticleByID(inId)->gender = inGender; }
		static std::string Ids(const auto& inArticles)
		{
			std::string ids;
			for (const auto& article : inArticles)
				ids += article->ID + " ";
			return ids;
		}

		ContentFolder mContent;
		const AssetOf<ArticleCatalogue>& mCatalogue = ArticleCatalogue::Instance();
	};
}

TEST_F(CatalogueTest, ItemsBecomeArticlesOfTheirPlaceAndPacksCostumes)
{
	EXPECT_EQ(Ids(mCatalogue->GetAllItemsInCatalogue()), "odd red Female_red odd crown cap legs shades pale round royal kit street ");
	EXPECT_EQ(Ids(mCatalogue->costumeBundles[1]->packArticles), "red legs ");
	EXPECT_THROW((*mCatalogue.Get())[static_cast<ArticleType>(20)], std::out_of_range);

	const Ref<Shirt> worn = mCatalogue->shirts[0];
	ArticleCatalogue::UpdateCatalogWithConfig();
	EXPECT_EQ(Ids(mCatalogue->costumeBundles), "royal kit street ");
	EXPECT_EQ(Ids(mCatalogue->costumeBundles[1]->packArticles), "red legs ");
	EXPECT_TRUE(worn) << "somebody may still wear it";
}

TEST_F(CatalogueTest, ArticlesComeInTheFormOfAGender)
{
	for (const auto& [id, gender, key] : {std::tuple{"red", "Female", "Female_red"}, {"Female_red", "Male", "red"}, {"legs", "Female", "legs"}, {"legs", "Male", "legs"}})
	{
		EXPECT_EQ(CatalogueManager::GetFormattedKey(id, gender), key);
		const ArticleType type = std::string(id) == "legs" ? ArticleType::Shorts : ArticleType::Shirt;
		EXPECT_EQ(CatalogueManager::GetResolveArticle(type, id, gender)->ID, key);
	}
	EXPECT_EQ(CatalogueManager::GetResolveArticle(ArticleType::Shirt, "Female_red", "")->ID, "red");

	OutfitData outfit;
	outfit._Gender = "Female";
	outfit.shirt = mCatalogue->shirts[0];
	outfit.skin = mCatalogue->skins[0];
	CatalogueManager::GetResolveOutfit(&outfit);
	EXPECT_EQ(outfit.shirt->ID + " " + outfit.skin->ID, "Female_red pale");
	EXPECT_FALSE(outfit.hair || outfit.shorts);
}

TEST_F(CatalogueTest, WhoPutsOnAPieceTakesOffWhatWasInItsPlace)
{
	CatalogueManager& manager = CatalogueManager::Instance();
	using Items = CatalogueManager::EquippedItems;
	for (const auto& [worn, id, changed, then] : {
			std::tuple{Items{{ItemType::Hoodie, "warm"}, {ItemType::Ball, "gold"}}, "red", true, Items{{ItemType::TShirt, "red"}}},
			{{{ItemType::TShirt, "red"}, {ItemType::Ball, "gold"}}, "red", false, {{ItemType::TShirt, "red"}}},
			{{{ItemType::Hair, "cap"}}, "crown", true, {{ItemType::Helmet, "crown"}}},
			{{{ItemType::Pants, "long"}}, "red", false, {{ItemType::Pants, "long"}}},		// a place that is empty stays so
			{{}, "pale", true, {{ItemType::SkinType, "pale"}}}})
	{
		Items items = worn;
		EXPECT_EQ(manager.FilterEquippedItems(items, *CatalogueManager::GetArticleByID(id)), changed) << id;
		EXPECT_EQ(items, then) << id;
	}
	EXPECT_EQ(CatalogueManager::GetBundleNameByType(ArticleType::Shirt, "WC_Spain_1"), "lockerroomflags/Spain");
	EXPECT_EQ(CatalogueManager::GetBundleNameByType(ArticleType::Shirt, "red"), "shirticons/red");
}

TEST_F(CatalogueTest, NewPlayersOwnWhatTheCostumesHoldAndWearTheDefaultOne)
{
	const auto data = [](const char* inName, const char* inText) { return PackedAsset{inName, AssetKind::Data, ContentFolder::Text(inText)}; };
	mContent.AddBundle("strikoradata", {}, {data("BallData", R"({"class": "SwazzleBallData", "_DefaultBallName": "odd"})"),
		data("CostumeData", R"({"class": "SwazzleCostumeData", "_DefaultCostumeName": "Kit", "_Costumes": [{"_CostumeName": "Cap", "_HeadGearGameItemId": "cap", "_TopGameItemId": "red"},
			{"_CostumeName": "Kit", "_TopGameItemId": "red", "_BottomGameItemId": "legs", "_ShoesGameItemId": "lost"}], "_Skins": ["pale"], "_defendersExcludeNames": ["Cap"]})"),
		data("LevelData", R"({"class": "SwazzleLevelData"})")});
	ResourceManager::Init({});
	Engine::Advance(10);
	CmdInventoryLoader command;
	static_cast<AbstractCommand&>(command).PerformExecution();
	Engine::Advance(10);

	EXPECT_TRUE(command.isReleased);
	EXPECT_EQ(SwazzleManager::Instance().userData.EquippedBall, "odd");
	EXPECT_EQ(SwazzleManager::Instance().userData.PurchasedGameItems, (std::vector<std::string>{"odd", "Kit"}));
	std::string owned;
	for (const auto& [id, entry] : SwazzleManager::AllGameItems())
		owned += id + ":" + entry.itemType + " ";
	EXPECT_EQ(owned, "cap:Hair red:TShirt legs:Shorts pale:SkinType ");
	EXPECT_EQ(UserData::mPlayer().equippedItems, (CatalogueManager::EquippedItems{{ItemType::Shorts, "legs"}, {ItemType::TShirt, "red"}, {ItemType::SkinType, "pale"}}));
	EXPECT_EQ(Ids(mCatalogue->defenderHair), "crown ");
	EXPECT_EQ(CatalogueManager::GetRandomInventorySet(true).size(), 4u);		// shirt, shorts, hair and skin
}
