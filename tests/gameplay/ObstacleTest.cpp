#include "PitchTest.h"

#include "gameplay/obstacles/BackAndForth.h"
#include "gameplay/obstacles/CarFire.h"
#include "gameplay/obstacles/Deflector.h"
#include "gameplay/obstacles/MovingObstacle.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "gameplay/obstacles/WoodenGridObstacle.h"
#include "gameplay/powers/FreezeBall.h"
#include "gameplay/scenario/ScenarioData.h"
#include "platform/scene/SceneFile.h"

struct ObstacleTest : PitchTest
{
	/// A tree from the text of a template, as content would give it.
	SceneObject& Make(std::string_view inText)
	{
		mModels.push_back(SceneFiles::ReadTemplate("Model", inText));
		return SceneObject::Copy(*mModels.back());
	}
	static bool IsShown(const SceneObject& inObject, const char* inPath)	{ return inObject.Child(inPath)->pActive(); }

	std::vector<std::unique_ptr<SceneObject>> mModels;
};

TEST_F(ObstacleTest, ABoardWaitsAndThenSlidesToAndFro)
{
	MovingObstacle& board = SceneObject::Create("Board").Add<WoodenMovingObstacle>();
	MovingObstacleData data{.movementDelay = 2, ._EnableMovement = true, ._Position = {-1, 0, -5}, ._EndPosition = {1, 0, -5}, ._MovementSpeed = 1};
	board.Initilize(data);
	Advance(1.9f);
	EXPECT_EQ(board.pTransform().pPosition(), data._Position);
	for (int second = 0; second < 6; ++second)
	{
		Advance(1);
		const float away = PingPong(Time::pGame(), 2);				// wherever the game's clock says
		EXPECT_NEAR(board.pTransform().pPosition().x, -1 + away, 1e-3f);
	}

	data._EndPosition = data._Position;								// no way to go
	board.Initilize(data);
	Advance(3);
	EXPECT_EQ(board.pTransform().pPosition(), data._Position);
	board.DeInitilize();
	EXPECT_FALSE(board.pObject().pActive());
}

TEST_F(ObstacleTest, AFanShowsTheWingsOfItsDirection)
{
	SceneObject& fan = Make(R"({"name": "Fan", "components": [{"class": "FanMovingObstacle", "_FanClockWiseObject": "./Right", "_FanAntiClockWiseObject": "./Left",
		"_ClockWisewings": ["./Right/1", "./Right/2", "./Right/3"], "_AntiClockWisewings": ["./Left/1", "./Left/2"]}],
		"children": [{"name": "Right", "children": [{"name": "1"}, {"name": "2"}, {"name": "3"}]}, {"name": "Left", "children": [{"name": "1"}, {"name": "2"}]}]})");
	MovingObstacleData data{.type = MovingObstacleType::Fan, ._EnableRotation = true, ._RotationSpeed = 90, .isClockWise = true, .fanWings = 3};
	fan.Get<MovingObstacle>()->Initilize(data);
	EXPECT_TRUE(IsShown(fan, "Right") && IsShown(fan, "Right/3") && !IsShown(fan, "Right/1") && !IsShown(fan, "Left"));
	Advance(1);
	EXPECT_NEAR(AngleDifference(0, fan.pTransform().pEuler().z), -90, 0.1f);

	data.isClockWise = false;										// only two sets of wings on this side
	fan.Get<MovingObstacle>()->Initilize(data);
	EXPECT_TRUE(IsShown(fan, "Left") && !IsShown(fan, "Left/1") && !IsShown(fan, "Left/2") && !IsShown(fan, "Right"));
}

TEST_F(ObstacleTest, PlanksStandWhereTheShotSaysSo)
{
	SceneObject& grid = Make(R"({"name": "Planks", "components": [{"class": "WoodenGridObstacle", "mRoot": "./Root"}], "children": [{"name": "Root", "children": [
		{"name": "R1_C1", "components": [{"class": "BoxCollider"}]}, {"name": "R1_C2", "components": [{"class": "BoxCollider"}]},
		{"name": "Unknown", "components": [{"class": "BoxCollider"}]}]}]})");
	std::vector<PlankGrid> planks{{0, 0}, {0, 1}};
	planks[1].isActive = false;
	WoodenGridObstacle& obstacle = *grid.Get<WoodenGridObstacle>();
	for (int shot = 0; shot < 2; ++shot)
	{
		obstacle.Init(planks);
		EXPECT_TRUE(IsShown(grid, "Root/R1_C1") && !IsShown(grid, "Root/R1_C2") && !IsShown(grid, "Root/Unknown"));
		ASSERT_EQ(obstacle.Colliders().size(), 1u);
	}
	EXPECT_EQ(obstacle.Colliders()[0]->pObject().AllBelow<CollisionAnnouncer>().size(), 1u);
	obstacle.DeInit();
	EXPECT_FALSE(grid.pActive());
}

TEST_F(ObstacleTest, ADummyMovesAndRestsInTurnHoweverOftenItIsSetUp)
{
	SceneObject& dummy = SceneObject::Create("Dummy");
	AnimationController& moves = Control(dummy, R"({"parameters": {"Reset": "trigger", "AnimState": "int 0"}, "layers": [{"states": {"Move": {"length": 1, "loop": true}}}]})");
	TrainingDummyAnimation& animation = dummy.Add<TrainingDummyAnimation>();
	animation.Initialize(0.5f, 3);
	Advance(0.3f);
	animation.Initialize(0.5f, 2);
	Advance(0.9f);
	for (const int motion : {2, 0, 2, 0, 2})
	{
		EXPECT_EQ(moves.Get<int>("AnimState"), motion);
		Advance(0.5f);
	}
	FreezeBall::OnFreezeActivated()();
	EXPECT_EQ(moves.pSpeed(), 0.0f);
	FreezeBall::OnFreezeDeactivated()();
	EXPECT_EQ(moves.pSpeed(), 1.0f);
}

TEST_F(ObstacleTest, ADeflectorSendsTheBallBackFaster)
{
	SceneObject& wall = SceneObject::Create("Deflector");
	wall.Add<BoxCollider>([](BoxCollider& c) { c.pSize({4, 4, 0.2f}); c.pSurface({"", 1.0f, 0.0f}); });
	wall.Add<Deflector>();
	mBall->pGravity(false);
	mBall->pPosition({0, 0, -3});
	mBall->pVelocity({0, 0, 10});
	Advance(0.5f);
	EXPECT_LT(mBall->pVelocity().z, -12.0f);
}

TEST_F(ObstacleTest, ACarBurnsAfterSoManyHits)
{
	CollisionAnnouncer& door = SceneObject::Create("Door").Add<CollisionAnnouncer>();
	door.pObject().Add<BoxCollider>();
	CollisionAnnouncer& roof = SceneObject::Create("Roof").Add<CollisionAnnouncer>();
	roof.pObject().Add<BoxCollider>();
	roof.pTransform().pPosition({5, 0, 0});
	CarFire& car = SceneObject::Create("Car").Add<CarFire>([&](CarFire& c) { c.colliders = {{door, 2}, {roof}}; });
	mBall->pGravity(false);
	const auto hit = [&](float inX) { mBall->pPosition({inX, 0, -2}); mBall->pVelocity({0, 0, 10}); Advance(0.3f); return car.pBurns(); };
	EXPECT_FALSE(hit(0));
	EXPECT_FALSE(hit(5));											// no number of hits lights the roof
	EXPECT_TRUE(hit(0));
	car.Reset();
	EXPECT_FALSE(car.pBurns());
	roof.Get<Collider>()->pTrigger(true);
	EXPECT_TRUE(hit(5)) << "a burning ball flies through it";
}

TEST_F(ObstacleTest, ASlidingBodyWithoutATimeStandsStill)
{
	for (const float time : {0.0f, 1.0f})
	{
		SceneObject& slider = SceneObject::Create("Slider");
		slider.Add<Body>().pKinematic(true);
		slider.Add<BackAndForth>([&](BackAndForth& b) { b.distanceLeft = 1; b.moveTime = time; });
		Advance(1);
		EXPECT_NEAR(slider.pTransform().pPosition().x, time, 0.1f);
		slider.pActive(false);
		slider.pTransform().pPosition({0, 0, 5});					// in another free kick
		slider.pActive(true);
		Advance(1);
		EXPECT_NEAR(slider.pTransform().pPosition().z, 5, 0.1f);
	}
}
