#include "platform/desktop/Headless.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "presentation/effects/GivesWay.h"

#include <gtest/gtest.h>

TEST(GivesWayTest, ABoardThatIsStruckLeansAwayAndStandsAsBefore)
{
	Headless world;
	SceneObject& board = SceneObject::Create("Board");
	board.pTransform().pPose({{0, 0, 2}, Quat::FromEuler(0, 30, 0)});
	board.Add<BoxCollider>([](BoxCollider& b) { b.pCentre({0, 1, 0}); b.pSize({4, 2, 0.1f}); });
	board.Add<GivesWay>();
	SceneObject& ball = SceneObject::Create("Ball");
	ball.pTag("Ball");
	ball.pTransform().pPosition({0, 1.5f, 0});
	ball.Add<SphereCollider>([](SphereCollider& c) { c.pRadius(0.11f); });
	ball.Add<Body>().pVelocity({0, 0, 20});

	const auto lean = [&] { return (board.pTransform().pRotation() * Vec3::Up()).z; };
	float most = 0.0f;
	for (int frame = 0; frame < 15; ++frame)
	{
		world.Frames(1);
		most = std::max(most, lean());
	}
	EXPECT_GT(most, 0.1f);
	world.Frames(60);
	EXPECT_NEAR(lean(), 0.0f, 1e-6f);
}
