#include "PitchTest.h"

#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/goalkeeper/GoalieHandControler.h"

namespace
{
	constexpr std::string_view cMoves = R"({
		"parameters": {
			"IdleVariation": "int 0", "Bored": "bool", "SideStep": "int 0", "StrafeDirection": "int 0", "DiveRight": "trigger", "DiveLeft": "trigger",
			"JumpHigh": "trigger", "ReactToBall": "trigger", "BallPosX": "float 1", "BallPosY": "float 1", "Reset": "trigger"},
		"layers": [{
			"states": {
				"Idle": {"length": 1, "loop": true}, "Bored": {"length": 1, "loop": true},
				"Idle_SideStep_R": {"length": 0.8, "velocity": [0.5625, 0, 0]}, "Idle_SideStep_L": {"length": 0.8, "velocity": [-0.5625, 0, 0]},
				"Strafe_R": {"loop": true, "velocity": [2.5, 0, 0]}, "Strafe_L": {"loop": true, "velocity": [-2.5, 0, 0]},
				"DiveRight": {}, "DiveLeft": {}, "JumpHigh": {}, "React": {}
			},
			"transitions": [
				{"from": "any", "to": "Idle", "when": "Reset"},
				{"from": "any", "to": "DiveRight", "when": "DiveRight"}, {"from": "any", "to": "DiveLeft", "when": "DiveLeft"},
				{"from": "any", "to": "JumpHigh", "when": "JumpHigh"}, {"from": "any", "to": "React", "when": "ReactToBall"},
				{"from": "Idle", "to": "Strafe_R", "when": "StrafeDirection == 1"}, {"from": "Idle", "to": "Strafe_L", "when": "StrafeDirection == -1"},
				{"from": ["Idle", "Bored", "Idle_SideStep_L"], "to": "Idle_SideStep_R", "when": "SideStep == 1"},
				{"from": ["Idle", "Bored", "Idle_SideStep_R"], "to": "Idle_SideStep_L", "when": "SideStep == -1"},
				{"from": ["Idle_SideStep_L", "Idle_SideStep_R"], "to": "Idle", "when": "SideStep == -2"},
				{"from": ["Idle", "Idle_SideStep_L", "Idle_SideStep_R"], "to": "Bored", "when": "Bored"}, {"from": "Bored", "to": "Idle", "when": "!Bored"}
			]
		}]
	})";

	GoalieController::GoalieData Skill(float inDelay, float inRadius)
	{
		return {.checkRadius = inRadius, .strafeRadius = 25, .strafeDeadDistance = 0.4f, .jumpDeadDistance = 0.8f, .jumpCheckThreshold = inRadius, .reactionDelay = inDelay};
	}
}

struct GoalkeeperTest : PitchTest
{
	GoalkeeperTest()
	{
		SceneObject& figure = SceneObject::Create("Figure");
		Control(figure, cMoves);
		GoalieBody& body = figure.Add<GoalieBody>([&](GoalieBody& b) {
			b.CenterMass = SceneObject::Create("CenterMass", figure);
			b.CenterMass->pTransform().pLocalPosition({0, 1, 0});
			b.handController = figure.Add<GoalieHandControler>();
			b.colliders = {BodyPart(figure, "Chest", {0, 1.2f, 0})};
		});

		// Described fields stand for what a scene would set.
		const auto limit = [](float x) { SceneObject& o = SceneObject::Create("Limit"); o.pTransform().pPosition({x, 0, -1.5f}); return Ref<SceneObject>(o); };
		mKeeper = SceneObject::Create("Goalie").Add<GoalieController>([&](GoalieController& k) {
			k.goalieBody = body;
			k.goalieDataArray = {Skill(0.3f, 6), Skill(0.3f, 6), Skill(0.2f, 7.5f), Skill(0.15f, 9)};
			k._GoalieRightThreshold = limit(-2);
			k._GoalieLeftThreshold = limit(2);
		});
	}

	/// As a match places it: looking along the shot.
	void Place(int inDifficulty)
	{
		mKeeper->SetGoaliePosition({0, 0, -1.5f}, Quat{});
		mKeeper->SetGoalieDifficulty(inDifficulty);
		mKeeper->Init(mKick);
	}

	AnimationController& pMoves() const				{ return *mKeeper->animator(); }
	float pX() const								{ return mKeeper->goalieRoot()->pTransform().pPosition().x; }

	Ref<GoalieController> mKeeper;
};

TEST_F(GoalkeeperTest, EachDifficultyAllowsMoreThanTheLast)
{
	using enum GoalieController::GoalieState;
	struct Case { int mDifficulty; Vec3 mTarget; GoalieController::GoalieState mState; const char* mAnimation; float mSide; };
	for (const Case& c : {
			 Case{1, {0.2f, 1.2f, 0}, Swipping, "React", 0},				// within its reach
			 Case{1, {3, 1.2f, 0}, Idle, "", 0},							// it only reaches
			 Case{2, {3, 1.2f, 0}, Idle, "Strafe_L", 1},					// and runs; the goal's right is its own left
			 Case{2, {-3, 1.2f, 0}, Idle, "Strafe_R", -1},
			 Case{3, {3, 1.2f, 0}, Diving, "DiveLeft", 1},					// and dives
			 Case{3, {-3, 1.2f, 0}, Diving, "DiveRight", -1},
			 Case{3, {0.1f, 2.6f, 0}, Swipping, "JumpHigh", 0}})
	{
		SCOPED_TRACE(testing::Message() << c.mDifficulty << " against a ball at " << c.mTarget.x);
		Place(c.mDifficulty);
		Advance(0.1f);
		const float start = pX();
		mKeeper->PlayerKicked();
		Shoot(c.mTarget);
		Advance(0.8f);
		EXPECT_EQ(mKeeper->pState(), c.mState);
		if (*c.mAnimation)
			EXPECT_EQ(pMoves().State().mName, c.mAnimation);
		if (c.mSide != 0)
			EXPECT_GT((pX() - start) * c.mSide, 0.2f);
		else
			EXPECT_NEAR(pX(), start, 0.1f);
	}
}

TEST_F(GoalkeeperTest, ItStandsInFrontOfItsLineAndIsOutOfPlayUntilActivated)
{
	mKeeper->SetGoaliePosition({1, 0, 0.5f});
	EXPECT_EQ(mKeeper->pTransform().pPosition(), (Vec3{1, 0, -1.5f}));
	EXPECT_FALSE(mKeeper->IsGoalieActive());
	Place(9);
	EXPECT_EQ(mKeeper->pCurrentDifficulty(), 3);					// the last record
	EXPECT_TRUE(mKeeper->IsGoalieActive());

	mKeeper->SetGoaliePosition({0, 0, -1000});
	mKeeper->PlayerKicked();
	Shoot({0, 1, 0});
	Advance(1);
	EXPECT_EQ(mKeeper->pState(), GoalieController::GoalieState::Idle);
}

TEST_F(GoalkeeperTest, AForcedDifficultyPastTheLastRecordStillReactsInTime)
{
	mKeeper->difficulty = 5;
	mKeeper->difficultyOverride = true;
	Place(1);
	Advance(0.1f);
	mKeeper->PlayerKicked();
	Shoot({3, 1, 0});
	Advance(0.7f);
	EXPECT_EQ(mKeeper->pCurrentDifficulty(), 3);
	EXPECT_EQ(mKeeper->pState(), GoalieController::GoalieState::Diving);
}

TEST_F(GoalkeeperTest, ABallThatTouchesItGoesBackIntoTheFieldAndCountsOnce)
{
	Place(1);
	Place(1);														// another shot with the same body
	Shoot({0, 1.2f, 0});
	Advance(1);
	EXPECT_EQ(GoalieController::GetGoalsBlockedCount(), 1);
	EXPECT_NEAR(mBall->pVelocity().z, -10.0f, 1e-3f);
	EXPECT_LT(mBall->pPosition().z, -1.5f);

	mBall->pKinematic(true);										// held by the kicker
	mBall->pPosition({0, 1.2f, -1.5f});
	Advance(0.1f);
	EXPECT_EQ(GoalieController::GetGoalsBlockedCount(), 2);
	EXPECT_EQ(mBall->pPosition(), (Vec3{0, 1.2f, -1.5f}));
}

TEST_F(GoalkeeperTest, WhileItWaitsItStaysBetweenTheLimitsUntilItGetsBored)
{
	bool hasStepped = false;
	for (int shot = 0; shot < 12; ++shot)
	{
		Place(1);
		for (int i = 0; i < 29; ++i)
		{
			Advance(1);
			ASSERT_LT(std::abs(pX()), 1.8f);
			hasStepped |= pMoves().State().mName.starts_with("Idle_SideStep");
		}
		EXPECT_NE(pMoves().State().mName, "Bored");
		Advance(2);
		EXPECT_EQ(pMoves().State().mName, "Bored");
		Advance(60);
		EXPECT_LT(std::abs(pX()), 1.8f) << "he leaves the goal";
		mKeeper->PlayerKicked();
		Advance(0.1f);
		EXPECT_EQ(pMoves().State().mName, "Idle");
	}
	EXPECT_TRUE(hasStepped);
}

TEST_F(GoalkeeperTest, HandsFollowTheBallUntilItHasPassed)
{
	Place(1);
	GoalieHandControler& hands = *mKeeper->goalieBody->handController;
	hands.blocking = true;
	mBall->pKinematic(true);
	mBall->pPosition({0, 1, -3});
	Advance(0.1f);
	EXPECT_EQ(hands.ball.Get(), &mBall->pObject());
	EXPECT_TRUE(hands.blocking);
	mBall->pPosition({0, 1, 0});
	Advance(0.1f);
	EXPECT_FALSE(hands.blocking);
}
