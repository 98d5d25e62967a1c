#include "framework/util/Timer.h"
#include "platform/desktop/Headless.h"
#include "platform/render/Camera.h"
#include "presentation/camera/BulletTime.h"
#include "presentation/camera/CameraDolly.h"
#include "presentation/camera/PlayerPerspectiveSpectatorCamera.h"
#include "presentation/camera/TurnbasedTransition.h"

#include <gtest/gtest.h>

using Ended = std::vector<std::string>;

TEST(BulletTimeTest, TheClockSlowsDownInRealTimeEvenToAStandstillAndComesBack)
{
	Headless world;
	SceneObject& object = SceneObject::Create("Time");
	object.Add<TimeController>();
	object.Add<BulletTime>();
	std::vector<BulletTime::ScaleType> ended;
	BulletTime::OnScaleComplete().Add(object, [&](BulletTime::ScaleType inType) { ended.push_back(inType); });
	world.Frames(2);

	BulletTime::LinearScaleTime(0.0f, 1.0f);
	world.Advance(0.5f);
	EXPECT_NEAR(Time::pScale(), 0.5f, 0.04f);
	world.Advance(0.6f);
	EXPECT_EQ(Time::pScale(), 0.0f);
	BulletTime::ScaleTime(0.0f, 5.0f);												// is there already
	BulletTime::ScaleTime(1.0f, 5.0f);
	world.Advance(0.2f);
	EXPECT_NEAR(Time::pScale(), 0.63f, 0.05f);										// 1 - 1/e
	world.Advance(1.0f);
	EXPECT_EQ(Time::pScale(), 1.0f);

	BulletTime::LinearScaleTime(0.2f, 1.0f);
	BulletTime::ScaleTime(0.5f, 5.0f);												// takes over
	world.Advance(2.0f);
	EXPECT_EQ(Time::pScale(), 0.5f);
	using enum BulletTime::ScaleType;
	EXPECT_EQ(ended, (std::vector{Linear, Up, Down}));
}

TEST(CameraDollyTest, GoesToANodeAndBackAndTellsWhenItIsThere)
{
	Headless world;
	SceneObject& camera = SceneObject::Create("Camera");
	CameraDolly& dolly = SceneObject::Create("Dolly").Add<CameraDolly>([&](CameraDolly& d) {
		d.camTransform = camera;
		d.Add("home");
		d.Add("head");
		d["home"]->position = {0.0f, 1.0f, -4.0f};
		d["head"]->position = {0.0f, 1.0f, -2.0f};
	});
	const auto place = [&] { return camera.pTransform().pPosition().z; };
	Ended ended;
	dolly.TruckInComplete.Add(dolly, [&](const std::string& inNode) { ended.push_back("in " + inNode); });
	dolly.TruckOutComplete.Add(dolly, [&](const std::string& inNode) { ended.push_back("out " + inNode); });
	EXPECT_EQ(place(), -4.0f);

	Time::pScale(0.0f);																// menus move on in a paused game
	dolly.TruckIn("feet");
	EXPECT_FALSE(dolly.isAnimating());
	dolly.TruckIn("head");
	world.Advance(0.5f);
	EXPECT_NEAR(place(), -3.0f, 0.05f);
	dolly.TruckOut();																// before it is there: begins at the node
	EXPECT_EQ(place(), -2.0f);
	world.Advance(1.1f);
	EXPECT_EQ(place(), -4.0f);

	dolly["head"]->useGlobalCurves = false;
	dolly["head"]->inTime = 0.0f;
	dolly.TruckIn("head", Callback<>(dolly, [&] { dolly.TruckOut(); }));
	EXPECT_TRUE(dolly.isAnimating()) << "sent on by the callback";
	world.Advance(1.1f);
	EXPECT_EQ(place(), -4.0f);
	EXPECT_EQ(ended, (Ended{"out head", "in head", "out head"}));
}

TEST(SpectatorTest, LooksAfterTheBallUntilItHasPassed)
{
	Headless world;
	SceneObject& ball = SceneObject::Create("Ball");
	ball.pTransform().pPosition({0.0f, 0.0f, 10.0f});
	SceneObject& seat = SceneObject::Create("Seat");
	seat.Add<Camera>();
	auto& spectator = seat.Add<PlayerPerspectiveSpectatorCamera>();
	spectator.SetLookAtTarget(ball);
	const auto heading = [&] { return AngleDifference(0.0f, seat.pTransform().pEuler().y); };
	world.Advance(0.5f);
	spectator.pBallKicked(true);
	ball.pTransform().pPosition({8.0f, 0.0f, 8.0f});
	world.Advance(2.0f);
	EXPECT_NEAR(heading(), 45.0f, 1.0f);
	ball.pTransform().pPosition({-8.0f, 0.0f, -1.0f});
	world.Advance(2.0f);
	EXPECT_NEAR(heading(), 45.0f, 1.0f);
}
