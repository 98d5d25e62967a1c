#include "platform/core/Curve.h"
#include "platform/core/Engine.h"
#include "platform/core/Maths.h"
#include "platform/core/Random.h"

#include <gtest/gtest.h>

static void ExpectNear(Vec3 a, Vec3 b, float inTolerance = 1e-4f)
{
	EXPECT_LT(Distance(a, b), inTolerance) << a.x << " " << a.y << " " << a.z << " is not " << b.x << " " << b.y << " " << b.z;
}

TEST(MathsTest, YawTurnsForwardToTheRightAndPitchDownwards)
{
	ExpectNear(Quat::FromEuler(0, 90, 0) * Vec3::Forward(), Vec3::Right());
	ExpectNear(Quat::FromEuler(90, 0, 0) * Vec3::Forward(), -Vec3::Up());
	ExpectNear(Quat::FromEuler(0, 0, 90) * Vec3::Right(), Vec3::Up());
}

TEST(MathsTest, EulerAnglesTurnAboutZThenXThenY)
{
	// z takes +x to +y, x takes +y to +z, y takes +z to +x.
	ExpectNear(Quat::FromEuler(90, 90, 90) * Vec3::Right(), Vec3::Right());
	for (const Vec3 angles : {Vec3{20, 200, 310}, Vec3{350, 10, 45}, Vec3{80, 0, 0}, Vec3{0, 180, 0}, Vec3{300, 359, 1}})
		ExpectNear(Quat::FromEuler(angles).Euler(), angles, 0.01f);
}

TEST(MathsTest, LookRotationsPointTheWayTheyAreTold)
{
	for (const Vec3 way : {Vec3{1, 2, 3}, Vec3{-1, 0, 0}, Vec3{0, 0, -1}, Vec3{0, 1, 0}, Vec3{0, -1, 0}, Vec3{0.3f, -2, -5}})
		ExpectNear(Quat::Look(way) * Vec3::Forward(), way.Normalised());
	EXPECT_EQ(Quat::Look({}), Quat{});
	for (const Vec3 from : {Vec3::Up(), Vec3::Right(), Vec3{1, -1, 0.2f}})
		ExpectNear(Quat::Between(from, -from) * from.Normalised(), -from.Normalised());
}

TEST(MathsTest, PlanesAreHitFromBothSidesButNeverBehindTheRay)
{
	const Plane plane({0, 0, 5}, {0, 0, -2});
	EXPECT_FLOAT_EQ(*plane.Hit({{0, 0, 0}, {0, 0, 1}}), 5.0f);
	EXPECT_FLOAT_EQ(*plane.Hit({{0, 0, 9}, {0, 0, -1}}), 4.0f);
	EXPECT_FALSE(plane.Hit({{0, 0, 9}, {0, 0, 1}}));
	EXPECT_FALSE(plane.Hit({{0, 0, 0}, {1, 0, 0}}));
}

TEST(MathsTest, InverseMatricesAndPosesLeadBack)
{
	const Matrix matrix = Matrix::From({1, 2, 3}, Quat::FromEuler(10, 20, 30), {2, 3, 0.5f});
	ExpectNear(matrix.Inverse().Point(matrix.Point({4, -5, 6})), {4, -5, 6}, 1e-3f);
	const Pose pose{{1, 2, 3}, Quat::FromEuler(10, 20, 30)};
	ExpectNear((pose.Inverse() * pose).mPosition, {});
}

TEST(MathsTest, CurvesHoldTheirEndsAndRiseEvenlyBetweenStraightKeys)
{
	const Curve curve = Curve::Straight(1, 10, 3, 20);
	for (const auto& [time, value] : {std::pair{0.0f, 10.0f}, {1.5f, 12.5f}, {2.0f, 15.0f}, {9.0f, 20.0f}})
		EXPECT_NEAR(curve.At(time), value, 1e-4f);
	EXPECT_EQ(Curve{}.At(5), 0.0f);
}

TEST(MathsTest, WholeRandomNumbersLeaveOutTheUpperEndUnlessEndsAreEqual)
{
	Random::Seed(1);
	EXPECT_EQ(Random::Whole(4, 4), 4);
	int seen[3] = {}, chosen[3] = {};
	for (int i = 0; i < 300; ++i)
	{
		++seen[Random::Whole(0, 3)];
		++chosen[Random::AnyOf(std::array{0, 1, 2})];
	}
	for (int i = 0; i < 3; ++i)
		EXPECT_GT(std::min(seen[i], chosen[i]), 60);
	Engine::Reset();
}
