#include "PitchTest.h"

#include "gameplay/defenders/Defender.h"
#include "gameplay/defenders/Teammate.h"
#include "gameplay/kick/BurningBall.h"
#include "gameplay/powers/FreezeBall.h"

namespace
{
	constexpr std::string_view cMoves = R"({
		"parameters": {
			"IdleVariation": "int 0", "Wall": "bool", "Alert": "bool", "Direction": "int 0", "ShuffleDirection": "int 0", "Approach": "int 0",
			"HitRightLeg": "trigger", "HitLeftLeg": "trigger", "ReactToRight": "trigger", "ReactToLeft": "trigger", "JumpUp": "trigger",
			"HitCenter": "trigger", "HitPowerup": "trigger", "HitPowerupSel": "float 0", "Reset": "trigger", "RunTowards": "trigger",
			"HopRight": "trigger", "HopLeft": "trigger", "TurnRight": "trigger", "TurnLeft": "trigger", "Beaten": "bool"},
		"layers": [{
			"states": {
				"Idle": {"length": 1, "loop": true}, "Wall": {}, "Run": {"loop": true, "velocity": [0, 0, 3]},
				"Strafe_R": {"loop": true, "velocity": [2, 0, 0]}, "Strafe_L": {"loop": true, "velocity": [-2, 0, 0]},
				"HitRightLeg": {}, "HitLeftLeg": {}, "ReactToRight": {}, "ReactToLeft": {}, "HitJumpUp": {}, "HitCenter": {}, "HitPowerup": {},
				"HopRight": {}, "HopLeft": {}, "TurnRight": {}, "TurnLeft": {}
			},
			"transitions": [
				{"from": "any", "to": "HitRightLeg", "when": "HitRightLeg"}, {"from": "any", "to": "HitLeftLeg", "when": "HitLeftLeg"},
				{"from": "any", "to": "ReactToRight", "when": "ReactToRight"}, {"from": "any", "to": "ReactToLeft", "when": "ReactToLeft"},
				{"from": "any", "to": "HitJumpUp", "when": "JumpUp"}, {"from": "any", "to": "HitCenter", "when": "HitCenter"},
				{"from": "any", "to": "HitPowerup", "when": "HitPowerup"},
				{"from": "any", "to": "Run", "when": "RunTowards"}, {"from": "any", "to": "Idle", "when": "Reset"},
				{"from": ["Idle", "Strafe_L"], "to": "Strafe_R", "when": "Direction == 1"}, {"from": ["Idle", "Strafe_R"], "to": "Strafe_L", "when": "Direction == -1"},
				{"from": ["Strafe_L", "Strafe_R"], "to": "Idle", "when": "Direction == 0"},
				{"from": "Idle", "to": "Run", "when": "Approach == 1"}, {"from": "Run", "to": "Idle", "when": "Approach == -1"},
				{"from": "Idle", "to": "Wall", "when": "Wall"},
				{"from": "Wall", "to": "HopRight", "when": "HopRight"}, {"from": "Wall", "to": "HopLeft", "when": "HopLeft"},
				{"from": ["Idle", "Wall", "HopRight", "HopLeft"], "to": "TurnRight", "when": "TurnRight"},
				{"from": ["Idle", "Wall", "HopRight", "HopLeft"], "to": "TurnLeft", "when": "TurnLeft"}
			]
		}]
	})";

	constexpr float cWallLine = -10.85f;
}

struct DefenderTest : PitchTest
{
	/// As a match places them: facing the kicker.
	Defender& Place(ObstacleData inData)
	{
		SceneObject& root = SceneObject::Create("Defender");
		SceneObject& model = SceneObject::Create("DefenderMale_Model_03", root);
		Control(model, cMoves);
		BodyPart(model, "Bip001_Spine", {0, 1.2f, 0});
		Defender& defender = root.Add<Defender>([](Defender& d) { d._DefenderAttributes = {{{{._PercentageDifficulty = 0.4f, ._ProximityCheckRange = 0.8f}}}}; });
		root.pTransform().pPose({inData.position, Quat::Look(cSpot - inData.position)});
		defender.Initialize(inData, inData.moveDistance, inData.normalizedPos, nullptr, 0);
		return defender;
	}
	Defender& Place(ObstacleType inType, float inX = 0.0f)
	{
		ObstacleData data;
		data.type = inType;
		data.position = {inX, 0, cWallLine};
		return Place(data);
	}

	static std::string Shown(const Defender& inDefender)		{ return inDefender.pAnimator()->State().mName; }
	static Vec3 BodyOf(const Defender& inDefender)				{ return inDefender.pAnimator()->pTransform().pPosition(); }
};

TEST_F(DefenderTest, EachKindMeetsTheBallInItsOwnWay)
{
	using enum ObstacleType;
	struct Case { ObstacleType mKind; Vec3 mBall; const char* mShown; };		// the ball's place beside the wall; its right is at -x
	for (const Case& c : {Case{StationaryDefender, {-0.5f, 0.5f, 0}, "HitRightLeg"}, Case{StationaryDefender, {0.5f, 0.5f, 0}, "HitLeftLeg"},
						  Case{StationaryDefender, {-2, 0.5f, 0}, "ReactToRight"}, Case{StationaryDefender, {2, 0.5f, 0}, "ReactToLeft"},
						  Case{WallDefender, {-0.6f, 2.5f, 0}, "HitJumpUp"}, Case{WallDefender, {0.6f, 0.5f, 0}, "Wall"}, Case{WallDefender, {1.4f, 2.5f, 0}, "HopLeft"},
						  Case{AlertDefender, {0.5f, 0.5f, 0}, "Idle"}})
	{
		SCOPED_TRACE(testing::Message() << EnumName(c.mKind) << " and a ball at " << c.mBall.x << ", " << c.mBall.y);
		Defender& defender = Place(c.mKind);
		Advance(0.3f);
		const Vec3 target = c.mBall + Vec3{0, 0, cWallLine};
		Shoot(target);
		Advance(0.4f);
		EXPECT_EQ(Shown(defender), c.mShown);
		EXPECT_LE(std::abs(BodyOf(defender).x), 0.3f);				// it doesn't fly there
		defender.pObject().DestroyNow();
	}
}

TEST_F(DefenderTest, WhoCantReachTheBallHopsAndTurnsAfterIt)
{
	for (const auto& [ball, hop, turn] : {std::tuple{-3.0f, "HopRight", "TurnRight"}, std::tuple{3.0f, "HopLeft", "TurnLeft"}, std::tuple{0.9f, "Wall", "TurnLeft"}})
	{
		SCOPED_TRACE(ball);
		Defender& defender = Place(ObstacleType::WallDefender);
		Advance(0.3f);
		Shoot({ball, 0.5f, cWallLine});
		std::vector<std::string> shown{Shown(defender)};
		for (int frame = 0; frame < 60; ++frame, Engine::Advance())
			if (shown.back() != Shown(defender))
				shown.push_back(Shown(defender));
		EXPECT_EQ(shown, hop == shown.front() ? (std::vector<std::string>{"Wall", turn}) : (std::vector<std::string>{"Wall", hop, turn}));
		defender.pObject().DestroyNow();
	}
}

TEST_F(DefenderTest, OnlyTheFirstToReactKeepsReacting)
{
	Defender& near = Place(ObstacleType::StationaryDefender, 0);
	Defender& other = Place(ObstacleType::StationaryDefender, 0.6f);
	Advance(0.3f);
	Shoot({-0.4f, 0.5f, cWallLine});
	Advance(0.4f);
	EXPECT_EQ(Shown(near), "HitRightLeg");
	EXPECT_EQ(Shown(other), "Idle");

	near.Deinitialize();
	other.Deinitialize();
	near.Initialize(near.pObstacleData(), 0, 0.5f, nullptr, 0);		// the next shot begins afresh
	EXPECT_FALSE(near.pBallKicked());
}

TEST_F(DefenderTest, WhatHitsItFromTheFrontComesBackAndOnlyTheFirstHitHurts)
{
	Defender& first = Place(ObstacleType::AlertDefender, 0);
	Defender& second = Place(ObstacleType::AlertDefender, 3);
	const auto hit = [&](const Defender& inDefender, float inSpeed) {
		const Vec3 place = BodyOf(inDefender) + Vec3{0, 1.2f, inSpeed > 0 ? -0.5f : 0.5f};
		mBall->pPosition(place);
		mBall->pVelocity({0, 0, inSpeed});
		Advance(0.1f);
		return mBall->pVelocity().Flat().Length() * (mBall->pVelocity().z > 0 ? 1.0f : -1.0f);
	};
	EXPECT_NEAR(hit(first, -20), -20, 1e-3f);						// from behind
	EXPECT_EQ(Shown(first), "Idle");
	EXPECT_NEAR(hit(first, 20), -15, 1e-3f);
	EXPECT_EQ(Shown(first), "HitCenter");
	EXPECT_NEAR(hit(second, 20), -15, 1e-3f);
	EXPECT_EQ(Shown(second), "Idle");
	EXPECT_EQ(Defender::GetHitCounter(), 3);

	mBall->pKinematic(true);
	mBall->pPosition(BodyOf(second) + Vec3{0, 1.2f, 0});
	Advance(0.1f);
	EXPECT_EQ(Defender::GetHitCounter(), 3);
}

TEST_F(DefenderTest, AJumpLiftsTheBodyByItsDifficultyAndBringsItDown)
{
	for (const bool burns : {false, true})							// then the ball goes through him
	{
		Defender& defender = Place(ObstacleType::WallDefender);
		defender._MinDistanceToDetect = 6;							// he is up there by then
		Advance(0.3f);
		BurningBall::Burns() = burns;
		Shoot({0.2f, 2.6f, cWallLine});
		float highest = 0.0f;
		for (int i = 0; i < 120; ++i)
		{
			Engine::Advance();
			highest = std::max(highest, BodyOf(defender).y);
		}
		EXPECT_NEAR(highest, 0.4f, 1e-3f);
		EXPECT_EQ(BodyOf(defender).y, 0.0f);
		defender.pObject().DestroyNow();
	}
}

TEST_F(DefenderTest, ARunnerStaysOnItsLineAndStandsStillWhileFrozen)
{
	ObstacleData data;
	data.type = ObstacleType::StrafingDefender;
	data.position = {1, 0, cWallLine};
	data.moveDistance = 3;
	Defender& runner = Place(data);
	int turns = 0;
	runner.OnDirectionChange.Add(runner, [&](int) { ++turns; });
	const Vec3 right = runner.pTransform().pRight();
	const auto away = [&] { return BodyOf(runner) - runner.pTransform().pPosition(); };
	for (int i = 0; i < 1200; ++i)
	{
		Engine::Advance();
		ASSERT_LT(std::abs(away().Dot(right)), 3.1f);
		ASSERT_NEAR((away() - right * away().Dot(right)).Length(), 0.0f, 1e-3f);
	}
	EXPECT_GT(turns, 5);

	FreezeBall::OnFreezeActivated()();
	Advance(0.1f);
	const Vec3 place = BodyOf(runner);
	Advance(1);
	EXPECT_EQ(BodyOf(runner), place);
	FreezeBall::OnFreezeDeactivated()();
	Advance(0.5f);
	EXPECT_GT(Distance(BodyOf(runner), place), 0.1f);
}

TEST_F(DefenderTest, ThoseWhoApproachRunFromPointToPoint)
{
	// Ten metres in front of the kicker: half the way, a rest, then up to him, unless the last rest never ends.
	for (const bool forGood : {false, true})
	{
		SCOPED_TRACE(forGood);
		ObstacleData data;
		data.type = ObstacleType::ApproachDefender;
		data.position = {0, 0, -10};
		data._ApproachPoints = {{0.5f, forGood ? -1.0f : 1.0f}};
		SceneObject& root = SceneObject::Create("Defender");
		SceneObject& model = SceneObject::Create("DefenderMale_Model_03", root);
		Control(model, cMoves);
		root.pTransform().pPose({data.position, Quat::Look(cSpot - data.position)});
		Defender& defender = root.Add<Defender>();
		defender.SetFinalApproachTarget(0, false);
		defender.Initialize(data, 0, 0.5f, nullptr, 0);

		Advance(0.8f);
		EXPECT_NEAR(BodyOf(defender).z, forGood ? -11.5f : -10.0f, 1.0f);
		Advance(2.2f);
		EXPECT_NEAR(BodyOf(defender).z, -14.25f, 0.3f);
		Advance(4);
		EXPECT_NEAR(BodyOf(defender).z, forGood ? -14.25f : -17.0f, 0.3f);
		Advance(1);
		EXPECT_EQ(Shown(defender), "Idle");
		root.DestroyNow();
	}
}

TEST_F(DefenderTest, ATeammateStaysBesideItsDefender)
{
	ObstacleData data;
	data.type = ObstacleType::StrafingDefender;
	data.position = {0, 0, cWallLine};
	data.moveDistance = 4;
	Defender& runner = Place(data);
	SceneObject& mate = SceneObject::Create("Mate");
	mate.pTransform().pPosition({2, 0, cWallLine});
	AnimationController& body = Control(SceneObject::Create("Player_Model", mate), cMoves);
	mate.Add<Teammate>().Initialize(runner);
	bool hasMoved = false;
	for (int i = 0; i < 1200; ++i)
	{
		Engine::Advance();
		ASSERT_LT(Distance(body.pTransform().pPosition(), BodyOf(runner)), 3.0f);		// else it would be 4 m at times
		hasMoved |= body.pTransform().pLocalPosition().x != 0.0f;
	}
	EXPECT_TRUE(hasMoved);

	mate.pTransform().pPosition(BodyOf(runner) - mate.pTransform().pRight() * 7.0f);
	body.pTransform().pLocalPosition({3, 0, 0});					// far away: he comes back
	Advance(2);
	EXPECT_LT(Distance(body.pTransform().pPosition(), BodyOf(runner)), 3.0f);

	runner.Freeze();
	Advance(0.1f);
	const Vec3 place = body.pTransform().pPosition();
	Advance(1);
	EXPECT_EQ(body.Get<int>("Direction"), 0);
	EXPECT_LT(Distance(body.pTransform().pPosition(), place), 0.05f);
}

TEST_F(DefenderTest, WhoIsPickedPlaysHarderForOneShot)
{
	Defender& wall = Place(ObstacleType::WallDefender, 0);
	Defender& second = Place(ObstacleType::WallDefender, 0.6f);
	Defender& other = Place(ObstacleType::WallDefender, 3);
	Advance(0.3f);
	wall.OnSelectByOpponent();
	second.OnSelectByOpponent();
	EXPECT_TRUE(wall.pSelected());
	EXPECT_FALSE(other.pSelected());
	Shoot({0.2f, 0.5f, cWallLine});									// low, but they jump at every ball
	Advance(0.4f);
	EXPECT_EQ(Shown(wall), "HitJumpUp");
	EXPECT_EQ(Shown(second), "HitJumpUp");
	wall.Deinitialize();
	EXPECT_FALSE(wall.pSelected());
	EXPECT_TRUE(Defender::CheckIfDefenderIsFitForCards({"Rain", "nonsense", "Wall"}, AudibleType::Wall));
	EXPECT_FALSE(Defender::CheckIfDefenderIsFitForCards({"Rain"}, AudibleType::Wall));
}

TEST_F(DefenderTest, OfSeveralWhoArePickedOneStillGoesForTheBall)
{
	Defender& near = Place(ObstacleType::StationaryDefender, 0);
	Defender& other = Place(ObstacleType::StationaryDefender, 3);
	Advance(0.3f);
	near.OnSelectByOpponent();
	other.OnSelectByOpponent();
	Advance(0.1f);
	Shoot({-2, 0.5f, cWallLine});
	Advance(0.4f);
	EXPECT_EQ(Shown(near), "ReactToRight");
	EXPECT_LT(near.pTransform().pPosition().x, -0.05f) << "he only seems to step";
}
