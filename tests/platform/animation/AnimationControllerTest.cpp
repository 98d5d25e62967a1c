#include "AnimationTest.h"

namespace
{
	std::string sLog;								// what happened, in order

	class Listener : public Component
	{
	public:
		std::function<void(AnimationController&)> mInPosed;

		void Hear(std::string inText)				{ sLog += inText + " "; }
		void HandleEntered(AnimationController&, const StateInfo& inState, int)	{ sLog += "+" + inState.mName + " "; }
		void HandleLeft(AnimationController&, const StateInfo& inState, int)	{ sLog += "-" + inState.mName + " "; }
		DESCRIBE(Listener, METHOD(Hear))

	protected:
		void Created() override
		{
			AnimationController::OnStateEntered.Add(*this, &Listener::HandleEntered);
			AnimationController::OnStateLeft.Add(*this, &Listener::HandleLeft);
		}
		void AfterFrame() override					{ sLog += "| "; }
		void Posed(AnimationController& inController) override	{ if (mInPosed) mInPosed(inController); }
	};
	REGISTER(Listener)

	constexpr std::string_view cFigure = R"({
		"parameters": {"Side": "int 0", "Bored": "bool", "Speed": "float 1", "Dive": "trigger", "Reset": "trigger"},
		"head": "Head", "rightHand": "Hand",
		"layers": [{
			"start": "Idle",
			"states": {
				"Idle": {"pose": {"Head": [0, 0, 0]}},
				"Step": {"clip": {"length": 0.5, "events": [{"time": 0.5, "method": "Hear", "argument": "done"}]}, "velocity": [1, 0, 0]},
				"Dive": {"pose": {"Head": [40, 0, 0]}, "length": 2},
				"Bored": {"clip": {"length": 0.25, "loop": true}}
			},
			"transitions": [
				{"from": "any", "to": "Idle", "when": "Reset"},
				{"from": "any", "to": "Dive", "when": "Dive", "blend": 0.5},
				{"from": "Idle", "to": "Step", "when": ["Side == 1", "!Bored"]},
				{"from": ["Idle", "Step"], "to": "Bored", "when": ["Bored", "Speed > 0.5"]}
			]
		}]
	})";
}

TEST_F(AnimationTest, ATriggerWaitsForTheOneTransitionThatUsesItAndUnknownNamesDoNothing)
{
	Time::pFixedFrame(0.125f);
	AnimationController& controller = Control(cFigure);
	controller.Set("Missing", 3);
	controller.Trigger("Missing");
	controller.PlayState("Missing");
	controller.PlayState("Dive", 7);
	Engine::Advance();
	EXPECT_EQ(controller.State().mName, "Idle");
	EXPECT_EQ(controller.Get<int>("Missing"), 0);

	controller.Trigger("Dive");
	EXPECT_EQ(controller.State().mName, "Idle");	// seen in the next pass
	Engine::Advance();
	EXPECT_EQ(controller.State().mName, "Dive");	// from the first frame of the blend on
	EXPECT_FALSE(controller.Get<bool>("Dive"));
	EXPECT_NEAR(HeadAngle(), 10.0f, 0.2f);
	Engine::Advance(3);
	EXPECT_NEAR(HeadAngle(), 40.0f, 1e-3f);
	EXPECT_NEAR(controller.State().mNormalisedTime, 0.25f, 1e-5f);

	controller.Trigger("Dive");
	controller.ClearTrigger("Dive");
	controller.Set("Side", 1.9);					// becomes 1
	controller.Trigger("Reset");
	Engine::Advance();
	EXPECT_EQ(controller.State().mName, "Idle");
	EXPECT_NEAR(HeadAngle(), 0.0f, 1e-3f);
	EXPECT_EQ(controller.Get<float>("Side"), 1.0f);
	Engine::Advance();
	EXPECT_EQ(controller.State().mName, "Step");
}

TEST_F(AnimationTest, AStateMovesTheObjectWhileItRunsAndStopsAtExactlyOne)
{
	AnimationController& controller = Control(cFigure);
	mFigure.pTransform().pLocalEuler({0, 90, 0});	// its own right is -z
	mFigure.pTransform().pLocalPosition({3, 0, 0});
	controller.PlayState("Step");
	for (const float speed : {1.0f, 0.0f})			// 0 holds the frame
	{
		controller.pSpeed(speed);
		Engine::Advance(15);
		EXPECT_NEAR(controller.State().mNormalisedTime, 0.5f, 1e-4f);
	}
	controller.pSpeed(2.0f);
	Engine::Advance(60);
	EXPECT_EQ(controller.State().mNormalisedTime, 1.0f);
	EXPECT_NEAR(Distance(mFigure.pTransform().pPosition(), {3, 0, -0.5f}), 0.0f, 1e-4f);

	controller.pRootMotion(false);
	controller.PlayState("Step");
	Engine::Advance(60);
	EXPECT_NEAR(Distance(mFigure.pTransform().pPosition(), {3, 0, -0.5f}), 0.0f, 1e-4f);

	controller.PlayState("Bored");					// a loop of 0.25 s, at double speed
	Engine::Advance(60);
	EXPECT_NEAR(controller.State().mNormalisedTime, 8.0f, 1e-3f);
}

TEST_F(AnimationTest, TheWayOfAClipIsAddedUpOverItsRounds)
{
	// Each round goes one metre ahead and turns by 90 degrees: four rounds make a square.
	AnimationController& controller = Control(R"({"layers": [{"states": {"Round": {"clip": {"loop": true, "root":
		[{"time": 0}, {"time": 0.5, "position": [0, 0, 1], "rotation": [0, 90, 0]}]}}}}]})");
	const Vec3 corners[] = {{0, 0, 1}, {1, 0, 1}, {1, 0, 0}, {0, 0, 0}};
	for (const Vec3 corner : corners)
	{
		controller.Advance(0.3f);
		controller.Advance(0.2f);
		EXPECT_NEAR(Distance(mFigure.pTransform().pPosition(), corner), 0.0f, 1e-4f);
	}
	controller.Advance(1.0f);						// two rounds at once
	EXPECT_NEAR(Distance(mFigure.pTransform().pPosition(), corners[1]), 0.0f, 1e-4f);
}

TEST_F(AnimationTest, ClipEventsThenChangesOfStateAreToldBeforeAfterFrame)
{
	Time::pFixedFrame(0.25f);
	sLog.clear();
	mFigure.Add<Listener>();
	AnimationController& controller = Control(cFigure);
	controller.Set("Side", 1);
	Engine::Advance(2);
	EXPECT_EQ(sLog, "+Idle -Idle +Step | done | ");

	sLog.clear();
	controller.Trigger("Dive");						// blends for two frames
	Engine::Advance(2);
	EXPECT_EQ(sLog, "+Dive | -Step | ");

	sLog.clear();
	controller.Rebind();
	Engine::Advance();
	EXPECT_EQ(sLog, "+Idle -Idle +Step | ");		// "Side" has kept its value
}

TEST_F(AnimationTest, ASwitchedOffObjectComesBackInItsStartStateAndAPausedGameStillMovesItsScreens)
{
	AnimationController& controller = Control(cFigure);
	controller.Set("Side", 1);
	Engine::Advance(3);
	mFigure.pActive(false);
	EXPECT_FALSE(controller.pReady());
	mFigure.pActive(true);
	EXPECT_TRUE(controller.pReady());
	Engine::Advance(3);
	EXPECT_EQ(controller.State().mName, "Idle");
	EXPECT_EQ(controller.Get<int>("Side"), 0);

	Time::pScale(0.0f);
	Engine::Advance();
	for (const bool real : {false, true})
	{
		controller.pRealTime(real);
		controller.PlayState("Step");
		Engine::Advance(60);
		EXPECT_EQ(controller.State().mNormalisedTime, real ? 1.0f : 0.0f);
	}
}

TEST_F(AnimationTest, MotionsAreBlendedByWhereTheirParametersStand)
{
	AnimationController& controller = Control(R"({
		"parameters": {"X": "float", "Y": "float"},
		"layers": [{"states": {"React": {"blend": ["X", "Y"], "motions": [
			{"at": [0, 0], "pose": {"Head": [0, 0, 0]}}, {"at": [1, 0], "pose": {"Head": [40, 0, 0]}},
			{"at": [-1, 0], "pose": {"Head": [-40, 0, 0]}}, {"at": [0, 1], "pose": {"Head": [0, 0, 60]}}]}}}]})");
	const struct { Vec2 mAt; Vec3 mAngles; } cases[] = {
		{{0, 0}, {0, 0, 0}}, {{1, 0}, {40, 0, 0}}, {{0.5f, 0}, {20, 0, 0}}, {{-3, 0}, {-40, 0, 0}}, {{0, 1}, {0, 0, 60}}, {{0, -1}, {0, 0, 0}}};
	for (const auto& [at, angles] : cases)
	{
		controller.Set("X", at.x);
		controller.Set("Y", at.y);
		controller.Advance(0.0f);
		EXPECT_LT(AngleBetween(mHead.pTransform().pLocalRotation(), Quat::FromEuler(angles)), 0.2f) << at.x << ", " << at.y;
	}
}

TEST_F(AnimationTest, ALayerCoversItsBonesAsFarAsItsWeightSays)
{
	AnimationController& controller = Control(R"({"layers": [
		{"states": {"Stand": {"pose": {"Head": [10, 0, 0], "Forearm": [20, 0, 0]}}}},
		{"bones": ["UpperArm"], "weight": 0.5, "states": {"Bent": {"pose": {"Head": [50, 0, 0], "Forearm": [60, 0, 0]}}}}]})");
	const auto forearm = [&] { return mForearm.pTransform().pLocalEuler().x; };
	for (const auto& [weight, expected] : {std::pair(0.5f, 40.0f), {0.0f, 20.0f}, {1.0f, 60.0f}})
	{
		controller.SetLayerWeight(1, weight);
		controller.Advance(0.0f);
		EXPECT_NEAR(forearm(), expected, 0.1f);
		EXPECT_NEAR(HeadAngle(), 10.0f, 1e-3f);
	}
}

TEST_F(AnimationTest, WhatAStateLeavesAloneGoesBackToItsPlaceOnce)
{
	Time::pFixedFrame(0.1f);
	AnimationController& controller = Control(R"({
		"parameters": {"Off": "trigger"},
		"layers": [{
			"states": {"Pop": {"clip": {"fields": [{"object": "./Hips", "field": "scale", "keys": [[0, [2, 2, 2]], [0.3, [3, 3, 3]]]}]}}, "Still": {}},
			"transitions": [{"from": "Pop", "to": "Still", "when": "Off", "blend": 0.2}]
		}]})");
	Engine::Advance(5);
	const auto scale = [&] { return mHips.pTransform().pLocalScale().y; };
	EXPECT_NEAR(scale(), 3.0f, 1e-5f);
	controller.Trigger("Off");
	Engine::Advance();
	EXPECT_NEAR(scale(), 2.0f, 1e-4f);
	Engine::Advance(2);
	EXPECT_NEAR(scale(), 1.0f, 1e-5f);
	mHips.pTransform().pLocalScale({7, 7, 7});		// from now on it is free
	Engine::Advance(2);
	EXPECT_EQ(scale(), 7.0f);
}

TEST_F(AnimationTest, HeadAndHandGetToTheirTargetsAndBackAgain)
{
	Control(cFigure);
	Listener& listener = mFigure.Add<Listener>();
	mFigure.pTransform().pPose({{4, 0, 2}, Quat::FromEuler(0, 130, 0)});
	const Quat arm = mUpperArm.pTransform().pRotation();
	const Vec3 shoulder = mUpperArm.pTransform().pPosition();
	const auto beside = [&](Vec3 inOwn) { return shoulder + mFigure.pTransform().pRotation() * inOwn; };

	const struct { Vec3 mTarget; float mDistance; } cases[] = {
		{{0.2f, 0.1f, 0.3f}, 0.0f}, {{0.1f, 0.4f, -0.2f}, 0.0f}, {{0, -0.2f, 0.05f}, 0.0f}, {{0, 0, 1.53f}, 1.0f}};	// the last one lies beyond the arm
	for (const auto& [own, distance] : cases)
	{
		const Vec3 target = beside(own);
		listener.mInPosed = [&](AnimationController& c) {
			c.LookAt(target, 1.0f);
			c.Reach(AnimationController::Hand::Right, target, 1.0f);
			c.Reach(AnimationController::Hand::Left, target, 1.0f);		// this figure has none
		};
		Engine::Advance(3);
		EXPECT_NEAR(Distance(mHand.pTransform().pPosition(), target), distance, 1e-3f);
		if (own.z > 0.1f)							// no neck turns further
			EXPECT_LT(AngleBetween(mHead.pTransform().pForward(), target - mHead.pTransform().pPosition()), 0.1f);
	}

	listener.mInPosed = nullptr;
	Engine::Advance();
	EXPECT_LT(AngleBetween(mUpperArm.pTransform().pRotation(), arm), 0.1f);
	EXPECT_NEAR(HeadAngle(), 0.0f, 1e-3f);
}

TEST_F(AnimationTest, ATextThatIsWrongSaysWhere)
{
	const std::pair<std::string_view, std::string_view> cases[] = {
		{R"({"layers": []})", "a controller needs a layer"},
		{R"({"layers": [{"states": {"A": {"clip": {"keys": [{"time": 0, "pose": "Stand"}]}}}}]})", "there is no pose named \"Stand\""},
		{R"({"layers": [{"states": {"A": {"clip": {"keys": [{"time": 1}, {"time": 0.5}]}}}}]})", "layer 0: state \"A\": keys: keys must have rising times from 0 on"},
		{R"({"layers": [{"states": {"A": {}}, "transitions": [{"from": "A", "to": "B"}]}]})", "layer 0: transition 0: there is no state \"B\""},
		{R"({"layers": [{"states": {"A": {}}, "transitions": [{"from": "A", "to": "A", "when": "Side = 1"}]}]})", "layer 0: transition 0: there is no parameter \"Side = 1\""},
		{R"({"parameters": {"Side": "integer"}})", "parameter \"Side\": \"integer\" is no kind of parameter: bool, int, float or trigger"}};
	for (const auto& [text, expected] : cases)
		try
		{
			ControllerData data(Json::Parse(text));
			ADD_FAILURE() << text;
		}
		catch (const std::exception& error)
		{
			EXPECT_NE(std::string_view(error.what()).find(expected), std::string_view::npos) << error.what();
		}
}

TEST_F(AnimationTest, ControllersAndTheirClipsComeFromBundles)
{
	const auto pack = [](std::string inName, AssetKind inKind, std::string_view inText) {
		return PackedAsset{std::move(inName), inKind, Bytes(inText.begin(), inText.end())};
	};
	const auto clips = Bundle::FromBytes("clips", Bundle::Pack({
		pack("Nod", AssetKind::Clip, R"({"keys": [{"time": 0.5, "pose": {"Head": [30, 0, 0]}}]})"),
		pack("Broken", AssetKind::Clip, R"({"keys": [{"time": "soon"}]})")}));
	const auto figures = Bundle::FromBytes("figures", Bundle::Pack({
		pack("Figure", AssetKind::Controller, R"({"layers": [{"states": {"Nod": {"clip": "clips/Nod"}, "Broken": {"clip": "clips/Broken"}, "Lost": {"clip": "clips/Lost"}}}]})")}));

	AnimationController& controller = mFigure.Add<AnimationController>([](AnimationController& c) { c._Controller = Assets::Find("figures/Figure"); });
	controller.Advance(0.0f);
	EXPECT_NEAR(HeadAngle(), 30.0f, 1e-3f);
	EXPECT_EQ(controller.State().mLength, 0.5f);
	EXPECT_EQ(Log::pErrors(), 2);					// one line for each bad clip; their states stand still
	controller.PlayState("Broken");
	controller.Advance(0.1f);
	EXPECT_NEAR(HeadAngle(), 0.0f, 1e-3f);
}

TEST_F(AnimationTest, AMirroredClipGoesToTheOtherSideAsItsPosesWould)
{
	SceneObject& left = Bone(mHips, "Arm_L_Upper", {-0.2f, 0.5f, 0});
	SceneObject& right = Bone(mHips, "Arm_R_Upper", {0.2f, 0.5f, 0});
	AnimationController& controller = Control(R"({"layers": [{"states": {
		"Clip": {"mirror": true, "clip": {"keys": [{"time": 0.5, "pose": {"Arm_R_Upper": [10, 20, 30], "Hips": {"position": [0.4, 1, 0], "rotation": [0, 0, -80]}}}],
			"root": [{"time": 0}, {"time": 0.5, "position": [1.3, 0, 0.2], "rotation": [0, 30, 0]}]}},
		"Pose": {"mirror": true, "pose": {"Arm_R_Upper": [10, 20, 30], "Hips": {"position": [0.4, 1, 0], "rotation": [0, 0, -80]}}}}}]})");
	controller.Advance(0.5f);
	EXPECT_NEAR(Distance(mFigure.pTransform().pPosition(), {-1.3f, 0, 0.2f}), 0.0f, 1e-5f);
	EXPECT_NEAR(mFigure.pTransform().pEuler().y, 330.0f, 1e-3f);
	for (const char* state : {"Clip", "Pose"})
	{
		controller.PlayState(state);
		controller.Advance(0.0f);
		EXPECT_LT(AngleBetween(left.pTransform().pLocalRotation(), Quat::FromEuler(10, -20, -30)), 0.1f) << state;
		EXPECT_LT(AngleBetween(mHips.pTransform().pLocalRotation(), Quat::FromEuler(0, 0, 80)), 0.1f) << state;
		EXPECT_LT(AngleBetween(right.pTransform().pLocalRotation(), {}), 0.1f) << state;
		EXPECT_NEAR(mHips.pTransform().pLocalPosition().x, -0.4f, 1e-5f) << state;
	}
}
