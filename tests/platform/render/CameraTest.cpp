#include "platform/render/RenderTest.h"

using CameraTest = RenderTest;

TEST_F(CameraTest, TheKickersViewShowsBallAndGoalWhereTheSwipeWantsThem)
{
	Screen::pSize({1080.0f, 1920.0f});
	const Camera& camera = AddCamera({0.0f, 2.4f, -26.0f}, {8.0f, 0.0f, 0.0f}, 43.5f);

	EXPECT_NEAR(camera.WorldToViewport({0.0f, 0.11f, -20.0f}).y, 0.19f, 0.025f);
	EXPECT_NEAR(camera.WorldToViewport({0.0f, 0.0f, 0.0f}).y, 0.53f, 0.03f);
	EXPECT_NEAR(camera.WorldToViewport({0.0f, 2.44f, 0.0f}).y, 0.68f, 0.01f);
	EXPECT_NEAR(camera.WorldToViewport({-3.66f, 1.0f, 0.0f}).x, 0.18f, 0.01f);
	EXPECT_NEAR(camera.WorldToViewport({3.66f, 1.0f, 0.0f}).x, 0.82f, 0.01f);
}

TEST_F(CameraTest, PlacesGoToTheScreenAndBack)
{
	Screen::pSize({800.0f, 600.0f});
	struct Case { Rect mViewport; std::optional<float> mFlatHeight, mAspect; };
	for (const Case& test : {Case{{0, 0, 1, 1}, {}, {}}, Case{{0.5f, 0.25f, 0.5f, 0.5f}, {}, {}}, Case{{0.5f, 0, 0.5f, 1}, 7.0f, {}}, Case{{0, 0, 1, 1}, {}, 2.0f}})
	{
		Camera& camera = AddCamera({3.0f, 2.0f, -5.0f}, {20.0f, -35.0f, 0.0f});
		camera.pViewport(test.mViewport);
		camera.pFlatHeight(test.mFlatHeight);
		camera.pAspect(test.mAspect);
		const Vec3 point = camera.pTransform().ToWorld({0.4f, -0.3f, 8.0f});

		const Vec3 onScreen = camera.WorldToScreen(point);
		EXPECT_NEAR(onScreen.z, 8.0f, 1e-4f);
		EXPECT_TRUE(camera.pPixels().Contains(onScreen.XY()));
		ExpectNear(camera.ScreenToWorld(onScreen), point);
		ExpectNear(camera.ViewportToScreen(camera.WorldToViewport(point)), onScreen, 0.01f);

		const Ray ray = camera.ScreenRay(onScreen.XY());
		ExpectNear(ray.At((point - ray.mOrigin).Length()), point);
	}
}

TEST_F(CameraTest, APictureIsTheScreenOfItsCamera)
{
	Screen::pSize({800.0f, 600.0f});
	Camera& camera = AddCamera({}, {});
	camera.pTarget(Picture::Create("Photo", 256, 128));
	EXPECT_EQ(camera.pPixels(), (Rect{0.0f, 0.0f, 256.0f, 128.0f}));
	ExpectNear(camera.WorldToScreen({0.0f, 0.0f, 5.0f}), {128.0f, 64.0f, 5.0f});
}

TEST_F(CameraTest, SeesWhatTouchesItsViewAndNothingBehindIt)
{
	Screen::pSize({600.0f, 600.0f});
	const Camera& camera = AddCamera({}, {0.0f, 90.0f, 0.0f}, 90.0f);	// looks along +x, as far up as ahead
	const auto sees = [&](Vec3 inCentre) { return camera.Sees(Bounds::Around(inCentre, {0.5f, 0.5f, 0.5f})); };
	EXPECT_TRUE(sees({10.0f, 0.0f, 0.0f}));
	EXPECT_TRUE(sees({10.0f, 10.3f, 0.0f}));
	EXPECT_FALSE(sees({10.0f, 11.5f, 0.0f}));
	EXPECT_FALSE(sees({10.0f, 0.0f, -11.5f}));
	EXPECT_FALSE(sees({-10.0f, 0.0f, 0.0f}));
	EXPECT_FALSE(sees({1001.0f, 0.0f, 0.0f}));
	EXPECT_FALSE(camera.Sees({}));
}

TEST_F(CameraTest, TheMainCameraIsTheFirstRunningOneWithItsTag)
{
	EXPECT_FALSE(Camera::pMain());
	AddCamera({}, {});
	Camera& first = AddCamera({}, {});
	Camera& second = AddCamera({}, {});
	first.pObject().pTag("MainCamera");
	second.pObject().pTag("MainCamera");
	EXPECT_EQ(Camera::pMain(), &first);
	first.pObject().pActive(false);
	EXPECT_EQ(Camera::pMain(), &second);
	second.pEnabled(false);
	EXPECT_FALSE(Camera::pMain());
	EXPECT_EQ(Camera::All().size(), 3u);
}
