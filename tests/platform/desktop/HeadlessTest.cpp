#include "platform/desktop/Headless.h"

#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/render/Renderer.h"

#include "../../../tools/pictures/ToyFigure.h"

#include <gtest/gtest.h>

TEST(HeadlessTest, HoldsTheWholeEngineOnVirtualTime)
{
	Headless world;
	SceneObject& ball = SceneObject::Create("Ball");
	ball.Add<SphereCollider>();
	ball.Add<Body>();
	world.Advance(1.0f);
	EXPECT_NEAR(Time::pGame(), 1.0f, 1e-4f);
	EXPECT_NEAR(ball.pTransform().pPosition().y, -9.81f * 0.5f, 0.15f);
	EXPECT_EQ(Clock::pUtc().UnixSeconds(), 1590000001);
	EXPECT_FALSE(Graphics::pHasScreen());
	EXPECT_EQ(Graphics::pNumbers().mPictures, 0);
}

/// All that drawing takes but the pictures; and one world can follow another.
TEST(HeadlessTest, RunsTheDrawingCodeWhenAsked)
{
	for (int i = 0; i < 2; ++i)
	{
		Headless world({.mDraw = true});
		SceneObject& figure = ToyFigure::Create("Figure", {0, 0, 5}, 180.0f, {});
		SceneObject::Create("Camera").Add<Camera>();
		world.Frames(3);
		EXPECT_GT(Graphics::pNumbers().mPictures, 0);
		EXPECT_EQ(Graphics::pNumbers().mRenderers, 1);
		EXPECT_TRUE(figure.Below<Renderer>()->pSeen());
		figure.Destroy();
		world.Frames(3);
		EXPECT_EQ(Graphics::pNumbers().mRenderers, 0);
	}
}
