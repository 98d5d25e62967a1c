/*
 * Checks the flight, bouncing, rolling and resting of balls against results worked out by hand.
 * Most tests build a small scene with the helpers of PhysicsTest, advance a fixed number of steps
 * and compare place and speed; those that build several scenes call Clear() between them. The
 * expected values follow the engine's way of stepping, which changes the speed first and then
 * moves with the new speed, so they differ slightly from the textbook parabola.
 */
#include "PhysicsTest.h"

#include "platform/core/Random.h"

#include <algorithm>

using FlightTest = PhysicsTest;

TEST_F(FlightTest, AThrownBallIsWhereThePredictionSays)
{
	const Vec3 speeds[] = {{0, 5, 0}, {3, 12, 25}, {-40, 30, 70}};
	std::vector<Body*> balls;
	for (const Vec3 speed : speeds)
		balls.push_back(&Ball({0, 1, -20}, speed));
	// The balls start at the same point and would push each other away.
	Physics::SetMeet(0, 0, false);

	constexpr int n = 100;
	constexpr float h = Time::cPhysicsStep;
	Engine::Advance(n);
	for (size_t i = 0; i < balls.size(); ++i)
	{
		// Gravity's part is the sum 1 + 2 + ... + n of speed gains. With steps of 0.02 s, 100
		// steps fall 9.81 * 0.0004 * 5050 = 19.82 m, where the parabola gives 19.62 m.
		const Vec3 expected = Vec3{0, 1, -20} + speeds[i] * (n * h) + Vec3{0, -9.81f * h * h * n * (n + 1) / 2, 0};
		EXPECT_LT(Distance(balls[i]->pPosition(), expected), 0.0005f);
		EXPECT_NEAR(balls[i]->pVelocity().y, speeds[i].y - 9.81f * n * h, 0.0005f);
	}
}

TEST_F(FlightTest, BentShotsAreWhereThePreviewSays)
{
	struct Shot
	{
		Body* mBall;
		double mCurl;
		double mPlace[3], mSpeed[3];
	};
	constexpr double h = 0.02, time = 0.685;
	std::vector<Shot> shots;
	for (int distance = 14; distance <= 30; ++distance)
		for (int aside = -3; aside <= 3; ++aside)
			for (int curl = -6; curl <= 6; ++curl)
			{
				SceneObject& object = Object("Ball", {0, 0.11f, static_cast<float>(-distance)});
				// A body without a collider meets nothing, so all the shots can fly at once
				// through the same space.
				Body& ball = object.Add<Body>();
				// Aimed to be at z = 0, 1.5 m higher and aside, after 0.685 s. The upward speed is
				// 2.19 for the height plus 3.36 against gravity, 5.55 m/s.
				ball.pVelocity({static_cast<float>(aside / time), static_cast<float>(1.5 / time + 9.81 * time / 2), static_cast<float>(distance / time)});
				// Read back as the body holds it, so that both calculations start from the same
				// rounded speed.
				const Vec3 speed = ball.pVelocity();
				shots.push_back({&ball, curl * 0.3, {0, 0.11, -1.0 * distance}, {speed.x, speed.y, speed.z}});
			}
	for (int step = 0; step < 50; ++step)
	{
		for (Shot& shot : shots)
		{
			// The curl fades to nothing within one second: the strongest, 1.8, bends by 0.072 in
			// step 0 and by 0.036 in step 25.
			const double bend = shot.mCurl * 2 * std::max(1 - step * h, 0.0) * h;
			const Vec3 speed = shot.mBall->pVelocity();
			shot.mBall->pVelocity(speed + Vec3::Up().Cross(speed) * static_cast<float>(bend));
			// Both are kept from before the change, as the cross product above also uses the old
			// speed: Up x (x, y, z) is (z, 0, -x).
			const double x = shot.mSpeed[0], z = shot.mSpeed[2];
			shot.mSpeed[0] += z * bend;
			shot.mSpeed[1] -= 9.81 * h;
			shot.mSpeed[2] -= x * bend;
			for (int i = 0; i < 3; ++i)
				shot.mPlace[i] += shot.mSpeed[i] * h;
		}
		Engine::Advance();
	}
	for (const Shot& shot : shots)
	{
		const Vec3 expected{static_cast<float>(shot.mPlace[0]), static_cast<float>(shot.mPlace[1]), static_cast<float>(shot.mPlace[2])};
		ASSERT_LT(Distance(shot.mBall->pPosition(), expected), 0.001f);
	}
}

TEST_F(FlightTest, ABallComesBackAsHighAsItsBounceSaysAndThenLiesStill)
{
	for (const float bounce : {0.5f, 0.7f, 0.9f})
		for (const float height : {1.0f, 1.13f, 1.31f, 2.0f, 5.0f})
		{
			SCOPED_TRACE(testing::Message() << "bounce " << bounce << " from " << height << " m");
			Ground({"Grass", bounce, 0.5f});
			Body& ball = Ball({0, height + cRadius, 0}, {}, {"Leather", bounce, 0.5f});
			// A few steps give the ball a falling speed; at rest the loop below would end at once.
			Engine::Advance(5);
			while (ball.pVelocity().y < 0.0f)
				Engine::Advance();
			float top = 0.0f, lowest = 1.0f;
			for (int i = 0; i < 3000; ++i)
			{
				Engine::Advance();
				lowest = std::min(lowest, ball.pPosition().y);
				// Zero means that no top was found yet, so only the first bounce counts.
				if (top == 0.0f && ball.pVelocity().y <= 0.0f)
					top = ball.pPosition().y - cRadius;
			}
			// The speed is multiplied by the bounce and the height goes with its square: 0.7 from
			// 2 m gives 0.98 m.
			EXPECT_NEAR(top, bounce * bounce * height, 0.04f * height);
			EXPECT_GT(lowest, cRadius - 0.0002f);
			EXPECT_NEAR(ball.pPosition().y, cRadius, 0.0002f);
			EXPECT_EQ(ball.pVelocity(), Vec3{});
			EXPECT_TRUE(ball.pSleeping());
			Clear();
		}
}

TEST_F(FlightTest, ASlidingBallBeginsToRollAndComesToRest)
{
	Ground();
	Body& ball = Ball({0, cRadius, 0}, {0, 0, 5});
	float rolling = 0.0f;
	for (int i = 0; i < 1000 && !ball.pSleeping(); ++i)
	{
		Engine::Advance();
		// The turn comes in degrees per second; in radians and times the radius it is the speed of
		// the ball's surface, which equals its flight speed once it rolls.
		const float speed = ball.pVelocity().z, turn = ball.pAngularVelocity().x * cDegToRad * cRadius;
		if (rolling == 0.0f && std::abs(speed - turn) < 0.001f)
			rolling = speed;
	}
	EXPECT_NEAR(rolling, 5 * 0.6f, 0.35f);			// a hollow ball keeps 3/5; the grass takes its part meanwhile
	EXPECT_TRUE(ball.pSleeping());
	EXPECT_NEAR(ball.pPosition().x, 0.0f, 0.001f);
	EXPECT_NEAR(ball.pPosition().y, cRadius, 0.0002f);
	EXPECT_GT(ball.pPosition().z, 4.0f);
	EXPECT_LT(ball.pPosition().z, 12.0f);
}

TEST_F(FlightTest, ABallLeavesAPostAsAMirrorSays)
{
	const Surface smooth{"", 1.0f, 0.0f};
	for (const float aside : {0.0f, 0.05f, -0.1f, 0.15f})
	{
		SCOPED_TRACE(aside);
		Object("Post").Add<CapsuleCollider>([&](CapsuleCollider& c) { c.pRadius(0.06f); c.pHeight(4.0f); c.pSurface(smooth); });
		// At 30 m/s the ball moves 0.6 m a step, five times the thickness of the post.
		Body& ball = Ball({aside, 0, -2}, {0, 0, 30}, smooth);
		ball.pGravity(false);
		Engine::Advance(10);

		// At the touch the centres are both radii apart, and aside is the sideways part of that
		// distance. With aside 0 the normal is (0, 0, -1) and the ball comes straight back at -30.
		const float sine = aside / (0.06f + cRadius);
		const Vec3 normal{sine, 0, -std::sqrt(1 - sine * sine)}, in{0, 0, 30};
		EXPECT_LT(Distance(ball.pVelocity(), in - normal * (2 * in.Dot(normal))), 0.01f);
		Clear();
	}
}

TEST_F(FlightTest, NothingLeavesAClosedRoom)
{
	constexpr float half = 3.0f, thin = 0.02f;
	const Surface lively{"", 1.0f, 0.3f};
	for (const Vec3 side : {Vec3::Right(), Vec3::Up(), Vec3::Forward()})
		for (const float sign : {-1.0f, 1.0f})
			Box("Wall", side * (sign * (half + thin / 2)), (Vec3::One() - side) * (2 * half + thin) + side * thin, false, lively);
	Box("Table", {0, -1, 0}, {2, 0.05f, 2}, false, lively).pTransform().pEuler({20, 30, 0});

	Physics::SetMeet(1, 1, false);
	std::vector<Body*> balls;
	Random::Seed(7);
	for (int i = 0; i < 100; ++i)
	{
		// Up to 100 m/s is 2 m a step, a hundred times the thickness of a wall.
		balls.push_back(&Ball(Vec3{0, 1, 0} + Random::InsideSphere() * 1.5f, Random::InsideSphere() * 100.0f, lively));
		balls.back()->pObject().pLayer(1);
	}
	Engine::Advance(1500);
	for (const Body* ball : balls)
	{
		const Vec3 p = ball->pPosition();
		EXPECT_LT(std::max({std::abs(p.x), std::abs(p.y), std::abs(p.z)}), half - cRadius + 0.001f);
	}
}

TEST_F(FlightTest, AMovingObstacleTakesTheBallAlong)
{
	Ground();
	Body& ball = Ball({0, cRadius, 0});
	Collider& plank = Box("Plank", {0, 0.5f, -1}, {2, 1, 0.03f});
	Engine::Advance(50);
	ASSERT_TRUE(ball.pSleeping());
	for (int i = 0; i < 60; ++i)					// 15 m/s: 0.3 m a step, more than ball and plank are thick
	{
		const Vec3 position = plank.pTransform().pPosition();
		plank.pTransform().pPosition(position + Vec3{0, 0, 0.3f});
		Engine::Advance();
		// Comparing only the places after each step would let the plank jump over the ball.
		ASSERT_GT(ball.pPosition().z, plank.pTransform().pPosition().z);
	}
	EXPECT_GT(ball.pVelocity().z, 14.0f);
}

TEST_F(FlightTest, ASleepingBallFallsWhenItsGroundGoes)
{
	// Each way takes the support away without touching the ball, which has to be woken by the
	// change itself.
	const std::function<void(Collider&)> ways[] = {
		[](Collider& table) { table.pEnabled(false); },
		[](Collider& table) { table.pTrigger(true); },
		[](Collider& table) { table.pTransform().pPosition({5, -1, 0}); },
		[](Collider& table) { table.pObject().DestroyNow(); },
		[](Collider& table) { Physics::SetMeet(0, 0, false); },
	};
	for (const auto& way : ways)
	{
		Collider& table = Box("Table", {0, -1, 0}, {2, 2, 2});
		Body& ball = Ball({0, cRadius, 0});
		Engine::Advance(50);
		ASSERT_TRUE(ball.pSleeping());
		way(table);
		Engine::Advance(50);
		// 50 steps of free fall are 5 m, so the ball must wake within a few steps.
		EXPECT_LT(ball.pPosition().y, -4.0f);
		Clear();
	}
}

TEST_F(FlightTest, TwoBallsExchangeTheirSpeed)
{
	const Surface smooth{"", 1.0f, 0.0f};
	for (const float speed : {10.0f, -10.0f})		// whoever of them moves first
	{
		// With 10 the first ball flies at the resting second, with -10 the second at the resting
		// first.
		Body& first = Ball({0, 0, -1}, {0, 0, std::max(speed, 0.0f)}, smooth);
		Body& second = Ball({0, 0, 0}, {0, 0, std::min(speed, 0.0f)}, smooth);
		for (Body* ball : {&first, &second})
		{
			ball->pGravity(false);
			ball->pObject().Add<Witness>();
		}
		Engine::Advance(20);
		EXPECT_NEAR(first.pVelocity().z, std::min(speed, 0.0f), 0.01f);
		EXPECT_NEAR(second.pVelocity().z, std::max(speed, 0.0f), 0.01f);
		EXPECT_EQ(Witness::Take(), "!Ball !Ball ");
		Clear();
	}
}

TEST_F(FlightTest, BallsThatFlyTogetherDontTouch)
{
	for (const float behind : {-0.3f, 0.3f})		// less than they fly in one step, whoever of them moves first
	{
		// Both move 0.6 m a step, so a ball moved alone would cross the place where the other
		// still is.
		Body& one = Ball({0, 0, 0}, {0, 0, 30});
		Ball({0, 0, behind}, {0, 0, 30});
		one.pObject().Add<Witness>();
		Engine::Advance(20);
		EXPECT_EQ(Witness::Take(), "");
		EXPECT_EQ(one.pVelocity().z, 30.0f);
		Clear();
	}
}

TEST_F(FlightTest, AKickedBallLeavesTheGrassUnhindered)
{
	Ground();
	Body& ball = Ball({0, cRadius, -20});
	ball.pObject().Add<Witness>();
	ball.pKinematic(true);
	Engine::Advance(20);
	ball.pKinematic(false);
	ball.pVelocity({2, 0.3f, 28});					// so flat that it touches the ground again after 3 steps
	Engine::Advance(2);
	EXPECT_EQ(Witness::Take(), "");
	// Two free steps: 0.3 * 0.04 = 0.012 up, and gravity takes 9.81 * 0.0004 * (1 + 2) = 0.011772.
	EXPECT_LT(Distance(ball.pPosition(), {0.08f, cRadius + 0.012f - 0.011772f, -18.88f}), 1e-4f);
}

TEST_F(FlightTest, ABallIsDrawnBetweenItsLastTwoSteps)
{
	Time::pFixedFrame(0.015f);
	Body& ball = Ball({}, {10, 0, 0});
	ball.pGravity(false);
	SceneObject& shadow = Object("Shadow", {0, 0, 1}, ball.pObject());
	Engine::Advance(2);								// 0.030 s: one step, and half of the next
	// pPosition() is the place after the last step, the shown one lies halfway between 0 and 0.2.
	// A child follows the shown place.
	EXPECT_NEAR(ball.pPosition().x, 0.2f, 1e-4f);
	EXPECT_NEAR(ball.pShownPosition().x, 0.1f, 1e-4f);
	EXPECT_NEAR(shadow.pTransform().pShownMatrix().m[3][0], 0.1f, 1e-4f);

	ball.pPosition({5, 0, 0});
	// A position set by hand is shown at once; blending would draw the ball on a way it never
	// took.
	EXPECT_EQ(ball.pShownPosition().x, 5.0f);
	// So short a frame reaches no further step, and the place must hold without one.
	Time::pFixedFrame(0.001f);
	Engine::Advance();
	EXPECT_EQ(shadow.pTransform().pShownMatrix().m[3][0], 5.0f);
}

TEST_F(FlightTest, WhatIsNoNumberStaysOutside)
{
	Body& ball = Ball({1, 2, 3}, {1, 0, 0});
	ball.pVelocity({0, NAN, 0});
	ball.pPosition({INFINITY, 0, 0});
	// One bad component refuses the whole vector: the old value stays, and each attempt logs one
	// error.
	EXPECT_EQ(ball.pVelocity(), (Vec3{1, 0, 0}));
	EXPECT_EQ(ball.pPosition(), (Vec3{1, 2, 3}));
	EXPECT_EQ(Log::pErrors(), 2);
}
