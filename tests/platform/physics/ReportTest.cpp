#include "PhysicsTest.h"

using ReportTest = PhysicsTest;

TEST_F(ReportTest, AFastBallMeetsThinTriggersInOrderEachAtItsPlace)
{
	for (const float speed : {20.0f, 50.0f, 80.0f})
		for (int start = 0; start < 12; ++start)
		{
			SCOPED_TRACE(testing::Message() << speed << " m/s from offset " << start);
			Box("Far", {0, 0, 5.5f}, {3, 3, 0.02f}, true);
			Box("Near", {0, 0, 5.0f}, {3, 3, 0.02f}, true);
			Body& ball = Ball({0, 0, static_cast<float>(start) * -0.15f}, {0, 0, speed});
			ball.pGravity(false);
			ball.pObject().Add<Witness>();
			Engine::Advance(static_cast<int>(10.0f / speed / Time::cPhysicsStep) + 2);

			const auto seen = Witness::sSeen;
			ASSERT_EQ(Witness::Take(), "+Near -Near +Far -Far ");
			EXPECT_NEAR(seen[0].mBall.z, 5.0f - 0.01f - cRadius, 0.0001f);
			EXPECT_NEAR(seen[3].mBall.z, 5.5f + 0.01f + cRadius, 0.0001f);
			Clear();
		}
}

TEST_F(ReportTest, AHandlerThatChangesTheCourseEndsTheWayThere)
{
	struct Case
	{
		const char* mName;
		std::function<void(Body&, Collider&)> mThen;
		const char* mLater;							// what the ball meets in the next steps
		bool mComesBack;
	};
	const Case cases[] = {
		{"velocity", [](Body& ball, Collider&) { ball.pVelocity({0, 0, -20}); }, "-Near ", true},
		{"force", [](Body& ball, Collider&) { ball.AddForce({0, 0, -70}, ForceMode::VelocityChange); }, "-Near ", true},
		{"solid", [](Body&, Collider& near) { near.pTrigger(false); }, "!Near ", true},
		{"held", [](Body& ball, Collider&) { ball.pKinematic(true); }, "", false},
	};
	for (const Case& c : cases)
	{
		SCOPED_TRACE(c.mName);
		Collider& near = Box("Near", {0, 0, 5.0f}, {3, 3, 0.02f}, true);
		Box("Far", {0, 0, 5.3f}, {3, 3, 0.02f}, true);
		Body& ball = Ball({0, 0, 4.5f}, {0, 0, 50});
		ball.pGravity(false);
		ball.pObject().Add<Witness>().mThen = [&] { c.mThen(ball, near); };
		Engine::Advance();
		EXPECT_EQ(Witness::Take(), "+Near ");
		EXPECT_NEAR(ball.pPosition().z, 5.0f - 0.01f - cRadius, 0.0001f);
		Engine::Advance(5);
		EXPECT_EQ(Witness::Take(), c.mLater);
		EXPECT_EQ(ball.pPosition().z < 4.5f, c.mComesBack);
		Clear();
	}
}

TEST_F(ReportTest, HandlersMayDestroyAndSwitchAnything)
{
	SceneObject& goal = Object("Goal");
	Collider& line = Box("Line", {0, 0, 1}, {3, 3, 0.02f}, true);
	Collider& inner = Box("Inner", {0, 0, 1.5f}, {3, 3, 0.02f}, true);
	line.pObject().SetParent(goal);
	inner.pObject().SetParent(goal);
	Collider& bubble = Box("Bubble", {0, 0, 0.5f}, {3, 3, 0.02f}, true);
	Box("Behind", {0, 0, 2}, {3, 3, 0.02f}, true);

	Witness& popped = bubble.pObject().Add<Witness>();
	popped.mThen = [&] { popped.pObject().DestroyNow(); };
	line.pObject().Add<Witness>().mThen = [&] { goal.pActive(false); };
	Body& ball = Ball({}, {0, 0, 80});
	ball.pObject().Add<Witness>().mNamesItself = true;

	Engine::Advance(3);
	EXPECT_EQ(Witness::Take(), "+Ball +Ball Ball+Line Ball+Behind Ball-Behind ");
	EXPECT_EQ(Log::pErrors(), 0);

	Box("Trap", {0, 0, ball.pPosition().z + 1}, {3, 9, 0.02f}, true).pObject().Add<Witness>().mThen = [&] { ball.pObject().DestroyNow(); };
	Engine::Advance(3);
	EXPECT_EQ(Witness::Take(), "Ball+Trap +Ball ");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(ReportTest, ABallThatAnothersReportTookBackStaysThere)
{
	Box("Goal", {0, 0, 1}, {9, 3, 0.1f}, true);
	Body& first = Ball({0, 0, 0}, {0, 0, 60});
	Body& second = Ball({2, 0, 0}, {0, 0, 60});
	second.pObject().Add<Witness>();
	first.pObject().Add<Witness>().mThen = [&] {
		second.pKinematic(true);
		second.pPosition({2, 0, -9});
		EXPECT_TRUE(Physics::FirstHit({{2, 0, -5}, -Vec3::Forward()}));
	};
	Engine::Advance(3);
	EXPECT_EQ(second.pPosition().z, -9.0f);
	EXPECT_GT(first.pPosition().z, 3.0f);
	EXPECT_EQ(Witness::Take(), "+Goal -Goal ");
}

TEST_F(ReportTest, AFlippedTriggerGivesNoEntryAndOneTakenOutNoExit)
{
	Collider& ground = Ground();
	Collider& zone = Box("Zone", {0, 0, 0}, {3, 3, 3}, true);
	Body& ball = Ball({0, cRadius, 0});
	ball.pObject().Add<Witness>();
	Engine::Advance(2);
	EXPECT_EQ(Witness::Take(), "+Zone !Ground ");

	zone.pEnabled(false);
	ground.pTrigger(true);
	Engine::Advance(2);
	ball.pVelocity({0, 50, 0});
	Engine::Advance(5);
	EXPECT_EQ(Witness::Take(), "");
}

TEST_F(ReportTest, LayersMeetAsTheTableSays)
{
	Layers::Define(1, "Ball");
	Ground();
	Body& ball = Ball({0, 1, 0});
	ball.pObject().pLayer(Layers::Number("Ball"));
	Physics::SetMeet(Layers::Number("Ball"), 0, false);
	Engine::Advance(50);
	EXPECT_LT(ball.pPosition().y, -2.0f);

	Physics::SetMeet(0, Layers::Number("Ball"), true);
	ball.pPosition({0, 1, 0});
	ball.pVelocity({});
	Engine::Advance(200);
	EXPECT_NEAR(ball.pPosition().y, cRadius, 0.001f);
}

TEST_F(ReportTest, EachComponentOnColliderAndBodyHearsOnceDisabledOnesToo)
{
	SceneObject& keeper = Object("Keeper");
	keeper.Add<Body>().pKinematic(true);
	SceneObject& hand = Object("Hand", {0, 0, 1}, keeper);
	hand.Add<SphereCollider>([](SphereCollider& s) { s.pRadius(0.1f); s.pTrigger(true); });
	Body& ball = Ball({}, {0, 0, 40});
	ball.pGravity(false);
	for (SceneObject* object : {&ball.pObject(), &keeper, &hand})
		object->Add<Witness>().mNamesItself = true;
	hand.Get<Witness>()->pEnabled(false);
	Engine::Advance(2);
	EXPECT_EQ(Witness::Take(), "Hand+Ball Keeper+Ball Ball+Hand Hand-Ball Keeper-Ball Ball-Hand ");
}

TEST_F(ReportTest, ATriggerMovedByCodeMeetsWhatStands)
{
	SceneObject& board = Object("Board", {0, 1, 0});
	board.Add<BoxCollider>([](BoxCollider& b) { b.pSize({0.5f, 0.5f, 0.1f}); b.pTrigger(true); });
	board.Add<Body>().pKinematic(true);
	board.Add<Witness>();
	Box("Left_Post", {-2, 1, 0}, {0.12f, 2.4f, 0.12f}).pTransform().pEuler({0, 45, 0});
	Box("Bottom_Post", {0, 0, 0}, {4, 0.02f, 0.02f}, true);
	Box("Unmoved", {-2, 2, 0}, {0.5f, 0.5f, 0.5f}, true);			// nobody here has a body

	for (int i = 0; i < 50; ++i)
	{
		board.pTransform().pPosition({i * -0.06f, 1, 0});
		Engine::Advance();
	}
	EXPECT_EQ(Witness::Take(), "+Left_Post -Left_Post ");
	board.pTransform().pPosition({0, 0.2f, 0});
	Engine::Advance(2);
	EXPECT_EQ(Witness::Take(), "+Bottom_Post ");
}
