#include "PhysicsTest.h"

using LooseBodyTest = PhysicsTest;

static Body& Plank(Vec3 inPosition, float inMass = 3.0f)
{
	SceneObject& object = PhysicsTest::Object("Plank", inPosition);
	object.Add<BoxCollider>([](BoxCollider& b) { b.pCentre({0, 0.5f, 0}); b.pSize({0.3f, 1, 0.06f}); b.pSurface({"Wood", 0.2f, 0.6f}); });
	return object.Add<Body>([&](Body& b) { b.pMass(inMass); });
}

TEST_F(LooseBodyTest, APlankStandsUntilTheBallKnocksItOver)
{
	Ground();
	Body& plank = Plank({0, 0, 3});
	plank.pObject().Add<Witness>();
	Engine::Advance(150);
	EXPECT_NEAR(plank.pTransform().pUp().y, 1.0f, 0.001f);
	EXPECT_NEAR(plank.pPosition().y, 0.0f, 0.01f);
	EXPECT_TRUE(plank.pSleeping());
	EXPECT_EQ(Witness::Take(), "!Ground ");

	Body& ball = Ball({0, 0.8f, 0}, {0, 1, 15});
	ball.pMass(0.43f);
	Engine::Advance(15);
	EXPECT_EQ(Witness::Take(), "!Ball ");
	EXPECT_LT(ball.pVelocity().z, 5.0f);
	EXPECT_GT(plank.pAngularVelocity().x, 10.0f);

	Engine::Advance(500);
	EXPECT_NEAR(plank.pTransform().pUp().y, 0.0f, 0.05f);
	EXPECT_NEAR(plank.pPosition().y, 0.03f, 0.02f);
	EXPECT_TRUE(plank.pSleeping());
	EXPECT_TRUE(ball.pSleeping());
}

TEST_F(LooseBodyTest, AFallingBoxIsWhereThePredictionSaysAndThenLiesOnTheOther)
{
	Ground();
	const auto box = [](float inHeight) -> Body& {
		SceneObject& object = Object("Box", {0, inHeight, 0});
		object.Add<BoxCollider>([](BoxCollider& b) { b.pSize({0.4f, 0.4f, 0.4f}); b.pSurface({"", 0.0f, 0.5f}); });
		return object.Add<Body>();
	};
	Body& lower = box(0.2f);
	Body& upper = box(5.0f);
	Engine::Advance(30);
	EXPECT_NEAR(upper.pPosition().y, 5.0f - 9.81f * 0.0004f * 30 * 31 / 2, 0.001f);
	Engine::Advance(300);
	EXPECT_NEAR(upper.pPosition().y, 0.6f, 0.01f);

	lower.pObject().Destroy();						// it takes the ground away from the upper one
	Engine::Advance(100);
	EXPECT_NEAR(upper.pPosition().y, 0.2f, 0.01f);
}

TEST_F(LooseBodyTest, ADoorThatCodeMovesPushesAndATriggerNotices)
{
	Ground();
	Body& plank = Plank({0, 0, 0.5f});
	Box("Zone", {0, 0.5f, 2}, {3, 1, 0.1f}, true).pObject().Add<Witness>();
	Body& door = Box("Door", {0, 0.5f, 0}, {2, 1, 0.1f}).pObject().Add<Body>([](Body& b) { b.pKinematic(true); });
	Engine::Advance(20);
	for (int i = 1; i <= 100; ++i)
	{
		door.MoveTo({0, 0.5f, static_cast<float>(i) * 0.04f}, {});
		Engine::Advance();
	}
	EXPECT_GT(plank.pPosition().z, 3.0f);
	EXPECT_EQ(Witness::Take().substr(0, 7), "+Plank ");
}
