#include "gameplay/kick/Flight.h"

#include <gtest/gtest.h>

static constexpr Vec3 cGravity{0.0f, -9.81f, 0.0f};
static constexpr float cConstantTime = 0.6848f;							// seconds: 2.1447403 / sqrt(9.81)

static float FlightTime(Vec3 inVelocity, Vec3 inWay)
{
	return inWay.Flat().Length() / inVelocity.Flat().Length();
}

TEST(FlightTest, ShortShotsFlyForAShorterTimeAndLongOnesAreBroughtNearer)
{
	struct Case { float mDistance; bool mInAir; Flight::Range mRange; float mTime, mReached; };
	for (const Case& c : {Case{10, false, {20, 40}, cConstantTime / 2, 10}, {20, false, {20, 40}, cConstantTime, 20}, {30, false, {20, 40}, cConstantTime, 30},
						  {60, false, {20, 40}, cConstantTime, 40}, {25, true, {15, 30}, cConstantTime * 25 / 15, 25}})
	{
		const Vec3 target{0.0f, 1.5f, c.mDistance};
		const Vec3 velocity = Flight::LaunchVelocity({}, target, cGravity, c.mRange, c.mInAir);
		EXPECT_NEAR(FlightTime(velocity, {0, 0, c.mReached}), c.mTime, 1e-3f) << c.mDistance;
		const float height = velocity.y * c.mTime - 9.81f * c.mTime * c.mTime / 2;
		EXPECT_NEAR(height, 1.5f, 1e-3f) << c.mDistance;
	}
}

TEST(FlightTest, TargetsStraightAboveOrAtTheBallGiveNumbers)
{
	for (const Vec3 target : {Vec3{}, Vec3{0, 5, 0}})
	{
		const Vec3 velocity = Flight::LaunchVelocity({}, target, cGravity, {0.0f, 0.0f}, true);
		EXPECT_TRUE(std::isfinite(velocity.y) && velocity.x == 0.0f && velocity.z == 0.0f);
	}
	EXPECT_EQ(Flight::StepsFor(20.0f, 0.0f), 0);
	EXPECT_EQ(Flight::StepsFor(20.0f, NAN), 0);
	EXPECT_EQ(Flight::StepsFor(0.5f, 25.0f), 1);
}

TEST(FlightTest, StepsFollowTheParabolaAndCurlFadesWithinASecond)
{
	// Velocity first, then position: after n steps of h the height is n h v - g h² n (n + 1) / 2.
	const Vec3 after = Flight::PositionAfter(30, {}, {0, 9, 20}, {}, 2.0f, cGravity);
	EXPECT_NEAR(after.z, 12.0f, 1e-4f);
	EXPECT_NEAR(after.y, 30 * 0.02f * 9 - 9.81f * 0.0004f * 30 * 31 / 2, 1e-4f);

	const Vec3 axis = Flight::CurlAxis(-5.0f, 0.5f);
	EXPECT_EQ(axis, (Vec3{0, -0.5f, 0}));
	const Vec3 a = Flight::PositionAfter(60, {}, {0, 30, 20}, axis, 2.0f, cGravity), b = Flight::PositionAfter(61, {}, {0, 30, 20}, axis, 2.0f, cGravity);
	const Vec3 c = Flight::PositionAfter(62, {}, {0, 30, 20}, axis, 2.0f, cGravity);
	EXPECT_LT(a.x, -1.0f);												// to the left
	EXPECT_NEAR((b - a).x, (c - b).x, 1e-5f);							// a straight line by now
}

TEST(FlightTest, TheCrossingOfAPlaneIsSeenFromTwoSteps)
{
	const Plane keeper({0, 0, -1.5f}, {0, 0, -1});
	const auto sampleAt = [](int inStep) {
		const Vec3 velocity{2, 7, 24};
		return Flight::Sample{Flight::PositionAfter(inStep, {0, 0, -20}, velocity, {}, 2.0f, cGravity), velocity + cGravity * (0.02f * static_cast<float>(inStep))};
	};
	Vec3 real;
	for (int step = 0; real.z == 0.0f || real.z < -1.5f; ++step)
		real = Flight::PositionAfter(step, {0, 0, -20}, {2, 7, 24}, {}, 2.0f, cGravity);
	const auto predicted = Flight::Crossing(keeper, sampleAt(20), sampleAt(21), cGravity);
	ASSERT_TRUE(predicted);
	EXPECT_NEAR(predicted->x, real.x, 0.1f);
	EXPECT_NEAR(predicted->y, real.y, 0.25f);
	EXPECT_FALSE(Flight::Crossing(keeper, {{0, 1, 1}, {0, 0, 20}}, {{0, 1, 1.4f}, {0, 0, 20}}, cGravity));		// already past
	EXPECT_FALSE(Flight::Crossing(keeper, {{0, 1, -9}, {0, 0, -20}}, {{0, 1, -9.4f}, {0, 0, -20}}, cGravity));	// flies away
}
