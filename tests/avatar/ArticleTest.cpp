#include "avatar/articles/OutfitData.h"
#include "avatar/figure/CustomJerseyColorStrings.h"
#include "avatar/figure/Mannequin.h"
#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "platform/render/Renderer.h"

#include <gtest/gtest.h>

using enum MannequinLimb::LimbType;

namespace
{
	struct ArticleTest : testing::Test
	{
		ArticleTest()
		{
			const auto garment = [](const std::string& inShader) {
				return ContentFolder::Text(R"({"name": "Look", "components": [{"class": "SkinnedRenderer", "_Materials": ["looks/)" + inShader + R"("]}]})");
			};
			const auto material = [](const char* inColor) { return ContentFolder::Text(std::string(R"({"shader": "Lit", "_Color": ")") + inColor + "\"}"); };
			mContent.AddBundle("resources");
			mContent.AddBundle("looks", {}, {{"red", AssetKind::Material, material("FF0000")}, {"blue", AssetKind::Material, material("0000FF")}});
			mContent.AddBundle("torso", {"looks"}, {{"red", AssetKind::Template, garment("red")}, {"blue", AssetKind::Template, garment("blue")}});
			mContent.AddBundle("hair", {"looks"}, {{"red", AssetKind::Template, garment("red")}});
			ResourceManager::Init({});
			Engine::Advance(5);
		}
		~ArticleTest() override										{ Engine::Reset(); }

		static SkinnedRenderer& AddRenderer(const char* inName)		{ return SceneObject::Create(inName).Add<SkinnedRenderer>(); }
		static std::string Wears(const SkinnedRenderer& inRenderer)
		{
			std::string names;
			for (const AssetOf<Material>& material : inRenderer.SharedMaterials())
				names += material.pName() + " ";
			return names;
		}
		template <class T> static void Name(T& outArticle, const std::string& inPath)
		{
			outArticle.ID = inPath;
			outArticle.maleAssetPath = outArticle.femaleAssetPath = inPath;
		}

		ContentFolder mContent;
	};
}

TEST_F(ArticleTest, ClothesShowWhatTheyLeaveBare)
{
	using Cut = GameItem::Subcategory;
	using Kind = GameItem::ItemType;
	std::vector<MannequinLimb> limbs;
	for (const auto type : {FullSleeve, HalfSleeve, TankTop, Knees, MannequinLimb::LimbType::Socks})
		limbs.push_back({type, SceneObject::Create("Limb")});
	const auto shown = [&] {
		std::string all;
		for (const MannequinLimb& limb : limbs)
			all += limb.limbObject->pActive() ? '1' : '0';
		return all;
	};
	for (const auto& [cut, kind, arms] : {std::tuple{Cut::TShirt, Kind::HalfSleeve, "01011"}, {Cut::JerseySS, Kind::TankTop, "01011"}, {Cut::JerseyLS, Kind::FullSleeve, "10011"},
										  {Cut::Hoodie, Kind::Hoodie, "10011"}, {Cut::None, Kind::TankTop, "00111"}, {Cut::None, Kind::FullSleeve, "00011"}})
	{
		MannequinLimb::ShowArms(limbs, cut, kind);
		EXPECT_EQ(shown(), arms) << EnumName(cut) << " " << EnumName(kind);
	}
	for (const auto& [cut, legs] : {std::pair{Cut::Pants, "00000"}, {Cut::None, "00000"}, {Cut::Shorts, "00011"}})
	{
		MannequinLimb::ShowLegs(limbs, cut);
		EXPECT_EQ(shown(), legs) << EnumName(cut);
	}
}

TEST_F(ArticleTest, AShirtGoesOnAndKeepsTheNumber)
{
	SkinnedRenderer& figure = AddRenderer("Figure");
	const AssetOf<Material> number = Material::Create("Unlit", "number");
	figure.SetMaterials({Material::Create("Lit", "old"), number});
	Shirt shirt;
	Name(shirt, "torso/red");
	shirt.Load(figure, {}, {nullptr});
	Engine::Advance(3);
	EXPECT_EQ(Wears(figure), "red number ");
	EXPECT_TRUE(shirt.pLoadedShirt() && shirt.isLoaded);

	Shirt lost;
	Name(lost, "torso/nowhere");
	lost.Load(figure, {}, {});
	Engine::Advance(3);
	EXPECT_EQ(Wears(figure), "red number ");
	EXPECT_TRUE(lost.pLoadedShirt()) << "an outfit must not wait for ever";
}

TEST_F(ArticleTest, OneArticleServesSeveralFiguresAtOnce)
{
	Hair hair;
	Name(hair, "hair/red");
	SkinnedRenderer& first = AddRenderer("First"), &second = AddRenderer("Second");
	int ready = 0;
	const auto count = Callback<Hair&>(hair, [&](Hair&) { ++ready; });
	hair.PrepareHeadGearInCache(count);
	hair.PrepareHeadGearInCache(count);
	hair.Load(first, {}, nullptr);
	hair.Load(second, {}, nullptr);
	Engine::Advance(3);
	EXPECT_EQ(Wears(first) + Wears(second), "red red ");
	EXPECT_EQ(ready, 2) << "all who wait are told";
}

TEST_F(ArticleTest, TheWornClothesComeOffThePlayerOnly)
{
	Mannequin& mannequin = Mannequin::Instance();
	mannequin.shirtRenderer = AddRenderer("Player");
	SkinnedRenderer& keeper = AddRenderer("Keeper");
	Shirt red, blue;
	Name(red, "torso/red");
	Name(blue, "torso/blue");
	mannequin.shirt(blue);
	mannequin.shirt(red);
	red.Load(keeper, {}, {});
	Engine::Advance(3);
	EXPECT_EQ(Wears(*mannequin.shirtRenderer), "red ");
	EXPECT_TRUE(Mannequin::IsEquippedItem(red));
	mannequin.UnloadCurrentOutFit();
	EXPECT_EQ(Wears(*mannequin.shirtRenderer), "");
	EXPECT_EQ(Wears(keeper), "red ");
	EXPECT_FALSE(mannequin.shirt());
}

TEST_F(ArticleTest, AnOutfitIsWornWhateverTheShirt)
{
	Mannequin& mannequin = Mannequin::Instance();
	Shoes shoes;
	Name(shoes, "shoes/red");
	Shirt shirt;
	Name(shirt, "torso/red");
	OutfitData outfit;
	outfit.Initialise();
	EXPECT_TRUE(outfit.isOwned()) << "nothing is missing of an empty outfit";
	outfit.shirt = shirt;
	EXPECT_TRUE(outfit.IsWearingOutfit(mannequin));
	outfit.shoes = shoes;
	EXPECT_FALSE(outfit.IsWearingOutfit(mannequin));
	EXPECT_EQ(outfit.GetOutfitIds(), (std::vector<std::string>{"torso/red", "shoes/red"}));
	outfit.Set(ArticleType::Skin, shirt);
	EXPECT_FALSE(outfit.skin) << "a shirt is no skin";
}

TEST(JerseyTextTest, ARainbowColoursEachCharacter)
{
	EXPECT_EQ(CustomJerseyColorStrings::GetMarkupString("abc", CustomJerseyColor::RED), "[bb2007]abc");
	EXPECT_EQ(CustomJerseyColorStrings::GetMarkupString("abcdeé", CustomJerseyColor::RAINBOW), "[bb2007]a[eed507]b[018d18]c[0934ad]d[b307c7]e[bb2007]é");
	EXPECT_EQ(CustomJerseyColorStrings::GetMarkupString("", CustomJerseyColor::RAINBOW), "");
}
