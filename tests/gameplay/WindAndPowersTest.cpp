#include "gameplay/PitchTest.h"

#include "gameplay/kick/ControlUI.h"
#include "gameplay/kick/WindManager.h"
#include "gameplay/powers/MagnetBall.h"
#include "ui/panels/PauseManager.h"

TEST_F(PitchTest, WindPushesTheBallEvenlyWhereTheCameraSeesItBlow)
{
	struct Case { float mMilesPerHour, mDegrees, mCameraTurn; Vec3 mSpeedAfterASecond; };
	constexpr float cPerMile = 1.0f / 2.2369399f;
	const Case cases[] = {{10, 0, 0, Vec3{10, 0, 0} * cPerMile},	{10, 90, 0, Vec3{0, 0, 10} * cPerMile}, {10, 0, 90, Vec3{0, 0, -10} * cPerMile},
						  {50, 180, 0, Vec3{-36, 0, 0} * cPerMile},	{-5, 0, 0, {}},							 {0, 0, 0, {}}};
	WindManager& wind = SceneObject::Create("Wind").Add<WindManager>();
	SceneObject& camera = SceneObject::Create("Camera");
	wind.mBallRigidBody = mBall;
	mBall->pGravity(false);
	for (const Case& c : cases)
	{
		camera.pTransform().pEuler({8.0f, c.mCameraTurn, 0.0f});	// it looks down a little
		mBall->pPosition({0.0f, 50.0f, -20.0f});
		mBall->pVelocity({});
		wind.SetWindDirectionAndForce(c.mMilesPerHour, c.mDegrees, camera);
		Advance(0.5f);
		EXPECT_EQ(mBall->pVelocity(), Vec3{}) << "before the kick";
		ScenarioLogic::OnKick()();
		Advance(1.0f);
		EXPECT_LT(Distance(mBall->pVelocity(), c.mSpeedAfterASecond), 0.02f * c.mSpeedAfterASecond.Length() + 0.001f) << c.mMilesPerHour << " mph, " << c.mDegrees << " degrees";
	}
}

TEST_F(PitchTest, AFlyingBallSlowsTimeDownAndLeavesTheSlowMotionOfOthersAlone)
{
	PauseManager::pTimeScale(mKick->slowBallTime);					// as slow as a ball would make it
	Advance(0.1f);
	EXPECT_EQ(Time::pScale(), mKick->slowBallTime);
	PauseManager::pTimeScale(1.0f);
	Shoot({0, 1, 0});
	Advance(0.1f);
	EXPECT_EQ(Time::pScale(), mKick->slowBallTime);
	mKick->Deinitialize();
	Advance(0.1f);
	EXPECT_EQ(Time::pScale(), 1.0f);
}

TEST(Magnet, SpeedsASlowBallUpTheMoreTheNearerTheGoal)
{
	struct Case { float mZ, mGain; };								// of a ball that flies at 10 m/s straight at the goal, in one step
	for (const Case& c : {Case{0, 1.7f}, {3, 0}, {-17, 0}, {-30, 0}, {-7, 1.0f}})
	{
		const Vec3 steered = MagnetBall::Steered({0, 4, 10}, {0, 1, c.mZ}, {});
		if (c.mZ != 3)												// there it has no way left to go
			EXPECT_NEAR(steered.z, 10 + c.mGain, 0.001f) << "at " << c.mZ;
		EXPECT_EQ(steered.y, 4);
	}
	EXPECT_LT(MagnetBall::Steered({3, 0, 25}, {2, 0, -5}, {}).x, 3) << "it bends towards that place";
}

TEST(DragToAim, TheControlStaysInItsBoxAndAimsAtTheOppositeSide)
{
	constexpr Vec2 cMost{0.5f, 2.0f};
	struct Case { Vec2 mPointer, mMoved, mPlace; bool mIsValid; };
	for (const Case& c : {Case{{0.2f, -1}, {}, {0.2f, -1}, true}, {{0.2f, -3}, {}, {0.2f, -2}, false}, {{0.2f, -3}, {1, 0}, {0.2f, -2}, true},
						  {{-0.9f, -1}, {0, 1}, {-0.5f, -1}, true}, {{-0.9f, -3}, {1, 1}, {-0.5f, -2}, false}})
	{
		const ControlUI::Pull pull = ControlUI::Pulled(c.mPointer, c.mMoved, cMost);
		EXPECT_EQ(pull.mPlace, c.mPlace) << c.mPointer.x << ", " << c.mPointer.y;
		EXPECT_EQ(pull.mIsValid, c.mIsValid) << c.mPointer.x << ", " << c.mPointer.y;
	}
	const Vec2 goal{4.9f, 3.6f};
	EXPECT_LT(Distance(ControlUI::AimOf({0, -1}, cMost, goal), {0, 1.8f, 0}), 0.001f);
	EXPECT_LT(Distance(ControlUI::AimOf({-0.7f, 0}, cMost, goal), {4.9f, 0, 0}), 0.001f);
}
