#include "avatar/figure/AvPictureCamera.h"
#include "avatar/figure/JerseyLogic.h"
#include "avatar/figure/JerseyManager.h"
#include "framework/util/StringArrayPlayerPrefs.h"
#include "platform/core/Engine.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"
#include "screens/lockerroom/ItemSlot.h"
#include "screens/lockerroom/LockerRoomNotification.h"
#include "screens/lockerroom/LockerRoomPanel.h"

#include <gtest/gtest.h>

namespace
{
	struct LockerRoomTest : testing::Test
	{
		~LockerRoomTest() override									{ Engine::Reset(); }
	};

	struct JerseyTest : LockerRoomTest
	{
		JerseyTest()
		{
			mCamera = SceneObject::Create("Camera").Add<Camera>();
			mLabel = SceneObject::Create("Number").Add<Label>();
			mRig = SceneObject::Create("Rig").Add<JerseyLogic>([&](JerseyLogic& outRig) {
				outRig.jerseyTextureCamera = mCamera;
				outRig.jerseyNumberLabel = mLabel;
			});
			JerseyManager::Instance().jerseyLogic = mRig;
			mCloth = SceneObject::Create("Cloth").Add<SkinnedRenderer>();
		}

		Ref<Shirt> Wear(size_t inMaterials)
		{
			struct WornShirt : Shirt
			{
				explicit WornShirt(Ref<SkinnedRenderer> inCloth)	{ mWearer.modifiedComponent = inCloth; isLoaded = true; }
			};
			mCloth->SetMaterials(std::vector<AssetOf<Material>>(inMaterials, Material::Create("Lit", "Cloth")));
			mShirts.push_back(std::make_unique<WornShirt>(mCloth));
			JerseyManager::SetJerseyTexture(*mShirts.back());
			return *mShirts.back();
		}
		int FramesFilmed(int inFrames)
		{
			int filmed = 0;
			for (int i = 0; i < inFrames; ++i)
			{
				Engine::Advance(1);
				filmed += mCamera->pEnabled();
			}
			return filmed;
		}
		std::string Materials() const
		{
			std::string names;
			for (const auto& material : mCloth->SharedMaterials())
				names += material->pName() + " ";
			return names;
		}

		Ref<Camera> mCamera;
		Ref<Label> mLabel;
		Ref<JerseyLogic> mRig;
		Ref<SkinnedRenderer> mCloth;
		std::vector<std::unique_ptr<Shirt>> mShirts;
	};
}

TEST_F(JerseyTest, NameAndNumberLieOverOnePieceOfCloth)
{
	for (const auto& [materials, expected] : std::vector<std::pair<size_t, const char*>>{{1, "Cloth Jersey "}, {2, "Cloth Jersey "}, {3, "Cloth Cloth Cloth "}})
	{
		Wear(materials);
		EXPECT_LE(FramesFilmed(10), 3);								// the camera only runs for the picture
		EXPECT_EQ(Materials(), expected) << materials;
	}
}

TEST_F(JerseyTest, AShirtThatLoadsSlowlyGetsItsNumberAfterOthersWereFilmed)
{
	const Ref<Shirt> slow = Wear(1);
	slow->isLoaded = false;
	JerseyManager::SetJerseyTexture(slow);
	JerseyManager::RefreshJerseyText();								// films meanwhile, and ends
	FramesFilmed(10);
	mCloth->SetMaterial(Material::Create("Lit", "Cloth"));
	slow->isLoaded = true;
	FramesFilmed(10);
	EXPECT_EQ(Materials(), "Cloth Jersey ");
}

TEST_F(JerseyTest, TheNumberIsNeverEmptyAndHasItsColour)
{
	JerseyManager::UpdateJerseyNumber("");
	EXPECT_EQ(JerseyManager::jerseyNumber(), "00");
	JerseyManager::SetJerseyColor(CustomJerseyColor::RED);
	EXPECT_EQ(mLabel->pText(), "[bb2007]00");
}

TEST_F(JerseyTest, ThePictureIsFilmedAgainAfterAPause)
{
	Wear(1);
	FramesFilmed(10);
	int captures = 0;
	bool wasOn = false;
	Scenes::TellPaused(false);
	for (int i = 0; i < 200; ++i)
	{
		captures += mCamera->pEnabled() && !wasOn;
		wasOn = mCamera->pEnabled();
		Engine::Advance(1);
	}
	EXPECT_EQ(captures, 5);
}

TEST_F(LockerRoomTest, IconsKeepTheirProportions)
{
	struct Case { Vec2 mSize, mTarget, mExpected; };
	for (const auto& [size, target, expected] : {Case{{300, 150}, {100, 100}, {100, 50}}, Case{{150, 300}, {100, 100}, {50, 100}}, Case{{120, 120}, {100, 100}, {100, 100}},
												 Case{{80, 120}, {100, 100}, {66.6667f, 100}}, Case{{40, 60}, {100, 100}, {40, 60}}})
	{
		const Vec3 fitted = ItemSlot::GetNewSize(size, target);
		EXPECT_NEAR(fitted.x, expected.x, 0.001f);
		EXPECT_NEAR(fitted.y, expected.y, 0.001f);
	}
}

TEST_F(LockerRoomTest, ThePanelSaysWhenSomethingIsOnlyTriedOn)
{
	LockerRoomPanel& panel = SceneObject::Create("Panel").Add<LockerRoomPanel>();
	panel.UpdateLockStatus(ArticleType::Shirt, false);
	EXPECT_FALSE(panel.CanShowLockMessage());
	panel.UpdateLockStatus(ArticleType::Hair, true);
	EXPECT_TRUE(panel.CanShowLockMessage());
	panel.UpdateLockStatus(ArticleType::Hair, false);
	EXPECT_FALSE(panel.CanShowLockMessage());
}

TEST_F(LockerRoomTest, DotsShowWhereSomethingIsNew)
{
	const auto dot = [](const char* inName) { return Ref<Sprite>(SceneObject::Create(inName).Add<Sprite>()); };
	LockerRoomNotification& dots = SceneObject::Create("Dots").Add<LockerRoomNotification>();
	dots._MainNotification = dot("All");
	dots._NotifiertypeData = {{"Shoes", dot("Shoes")}, {"Hoodie", dot("Hoodie")}};
	dots._NotifiertypeData.push_back({"Socks", dots._NotifiertypeData[0]._SubNotification});
	const auto shown = [&] {
		return std::vector<bool>{dots._MainNotification->pObject().pActive(), dots._NotifiertypeData[0]._SubNotification->pObject().pActive(),
								 dots._NotifiertypeData[1]._SubNotification->pObject().pActive()};
	};
	LockerRoomNotification::newArticleDic() = {{"Shoes", 2}, {"Hoodie", 0}, {"Socks", 0}};
	dots.OnNewItemSave();
	EXPECT_EQ(shown(), (std::vector<bool>{true, true, false}));
	LockerRoomNotification::newArticleDic() = {{"Shoes", 0}, {"Hoodie", 0}};
	dots.OnNewItemSave();
	EXPECT_EQ(shown(), (std::vector<bool>{false, false, false}));
}

TEST_F(LockerRoomTest, ThePhotographerNeedsAPictureToCopy)
{
	AvPictureCamera& camera = SceneObject::Create("Studio").Add<AvPictureCamera>();
	EXPECT_FALSE(camera.OnCopyRenderBuffer());						// no camera
	camera.pObject().Add<Camera>().pTarget(Picture::Create("Picture", 8, 8));
	EXPECT_FALSE(camera.OnCopyRenderBuffer({}));
	const AssetOf<Texture> copy = Texture::Create("Copy", 2, 2);
	EXPECT_TRUE(camera.OnCopyRenderBuffer(copy));
	EXPECT_EQ(copy->pSize(), Vec2(8.0f, 8.0f));
}
