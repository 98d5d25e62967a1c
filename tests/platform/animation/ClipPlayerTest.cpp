#include "AnimationTest.h"

namespace
{
	/// Does in `Frame` and `Step` what the test says, and notes what is called by name.
	class Kicker : public Component
	{
	public:
		std::function<void()> mInFrame, mInStep, mInAfterFrame;
		std::string mHeard;

		void Hear(std::string inText)		{ mHeard += inText + " "; }
		DESCRIBE(Kicker, METHOD(Hear))

	protected:
		void Step() override						{ if (mInStep) mInStep(); }
		void Frame() override						{ if (mInFrame) mInFrame(); }
		void AfterFrame() override					{ if (mInAfterFrame) mInAfterFrame(); }
	};
	REGISTER(Kicker)
}

TEST_F(AnimationTest, AClipEnabledByHandAtItsEndIsShownOnceAndNoLongerPlaysInTheNextPhysicsStep)
{
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	player.Add(Nod("Kick", 0.2f, 60.0f), "Kick");
	player.Add(Nod("Idle", 1.0f, 10.0f, true), "Idle");
	Kicker& kicker = mFigure.Add<Kicker>();

	for (const int rate : {30, 144})
		for (const float scale : {1.0f, 0.75f, 0.0f})
			for (const bool second : {false, true})
			{
				SCOPED_TRACE(testing::Message() << rate << " frames, scale " << scale << (second ? ", a second clip" : ""));
				Time::pFrameRate(rate);
				Time::pScale(scale);
				player.Stop();
				player["Idle"]->pEnabled(second);
				player["Idle"]->pWeight(0.0f);
				kicker.mInFrame = [&] {
					ClipState& kick = *player["Kick"];
					kick.pNormalisedTime(1.0f);
					kick.pWeight(1.0f);
					kick.pEnabled(true);
					player.Sample();
					EXPECT_NEAR(HeadAngle(), 60.0f, 1e-3f);
					kicker.mInFrame = nullptr;
				};
				Engine::Advance();
				EXPECT_EQ(player.pPlaying(), second);
				EXPECT_FALSE(player["Kick"]->pEnabled());
				EXPECT_EQ(player["Kick"]->pTime(), 0.0f);
				EXPECT_NEAR(HeadAngle(), 60.0f, 1e-3f);

				Time::pScale(1.0f);
				int playing = 0, steps = 0;
				kicker.mInStep = [&] { playing += player.pPlaying(); ++steps; };
				Engine::Advance(rate / 10);
				EXPECT_GT(steps, 0);
				EXPECT_EQ(playing, second ? steps : 0);
				kicker.mInStep = nullptr;
			}
}

TEST_F(AnimationTest, ClipsFollowEachOtherAsTheyWereQueued)
{
	Time::pFixedFrame(0.1f);
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	for (const char* name : {"A", "B", "Loop"})
		player.Add(Nod(name, 0.3f, 30.0f, std::string_view(name) == "Loop"), name);
	player.Play("Missing");
	player.Queue("Missing");
	player.CrossFade("Missing");
	Engine::Advance();
	EXPECT_FALSE(player.pPlaying());
	EXPECT_EQ(player["Missing"], nullptr);

	player.Play("A");
	player.Queue("B");
	player.CrossFade("Loop", 0.2f, true);
	player.Queue("A");								// never: a loop doesn't end
	std::string order;
	for (int frame = 0; frame < 14; ++frame)
	{
		Engine::Advance();
		for (const ClipState* state : player.States())
			if (state->pEnabled() && !order.ends_with(state->pName()))
				order += state->pName();
	}
	EXPECT_EQ(order, "ABLoop");

	player.Play("A");								// stops the loop, and forgets what was queued
	Engine::Advance(5);
	EXPECT_FALSE(player.pPlaying());
}

TEST_F(AnimationTest, ACrossFadeLeadsEvenlyFromOnePostureToTheOther)
{
	Time::pFixedFrame(0.1f);
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	player.Add(MakeClip("Down", R"({"loop": true, "length": 1, "keys": [{"time": 0, "pose": {"Head": [40, 0, 0]}}]})"), "Down");
	player.Add(MakeClip("Up", R"({"loop": true, "length": 1, "keys": [{"time": 0, "pose": {"Head": [0, 0, 0]}}]})"), "Up");

	for (const bool running : {true, false})		// from a clip, or from the posture that one has left
	{
		player.Play("Down");
		Engine::Advance();
		EXPECT_NEAR(HeadAngle(), 40.0f, 1e-3f);
		if (!running)
			player.Stop();
		player.CrossFade("Up", 0.4f);
		for (const float expected : {30.0f, 20.0f, 10.0f, 0.0f})
		{
			Engine::Advance();
			EXPECT_NEAR(HeadAngle(), expected, 0.3f) << running;
		}
		EXPECT_FALSE(player["Down"]->pEnabled());
		EXPECT_EQ(player["Up"]->pWeight(), 1.0f);
	}
}

TEST_F(AnimationTest, EventsAreCalledOnceEachOnTheObjectItselfBeforeAfterFrame)
{
	Time::pFixedFrame(0.125f);
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	Kicker& kicker = mFigure.Add<Kicker>();
	Kicker& other = mHips.Add<Kicker>();
	Clip clip = MakeClip("Run", R"({"length": 0.5, "events": [{"time": 0.5, "method": "Hear", "argument": "end"},
		{"time": 0, "method": "Hear", "argument": "start"}, {"time": 0.2, "method": "Nobody"}]})");
	player.Add(clip, "Run");
	clip.AddEvent(0.3f, "Hear", "step");
	kicker.mInAfterFrame = [&] { kicker.mHeard += "| "; };

	player.Play("Run");
	Engine::Advance(6);
	EXPECT_EQ(kicker.mHeard, "start | | step | end | | | ");

	kicker.mHeard.clear();
	player["Run"]->pLoop(true);
	player.Play("Run");
	Engine::Advance(9);
	EXPECT_EQ(kicker.mHeard, "start | | step | end | start | | step | end | start | ");
	EXPECT_EQ(other.mHeard, "");
}

TEST_F(AnimationTest, TheDefaultClipStartsByItselfWheneverTheObjectIsSwitchedOn)
{
	Time::pFixedFrame(0.1f);
	SceneObject& menu = SceneObject::Create("Menu");
	menu.pActive(false);
	ClipPlayer& player = menu.Add<ClipPlayer>([&](ClipPlayer& p) { p._Clip = Nod("Idle1", 1.0f, 30.0f, true); p._PlayAtStart = true; });
	EXPECT_FALSE(player.pPlaying());
	for (int time = 0; time < 2; ++time)
	{
		menu.pActive(true);
		Engine::Advance(3);
		EXPECT_NEAR(player["Idle1"]->pTime(), 0.3f, 1e-5f);
		menu.pActive(false);
		EXPECT_FALSE(player.pPlaying());
	}
}

TEST_F(AnimationTest, BonesThatTheNextClipDoesNotNameTurnBackAndFieldsStay)
{
	Time::pFixedFrame(0.1f);
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	player.Add(MakeClip("Strike", R"({"keys": [{"time": 0.1, "pose": {"Head": [40, 0, 0]}}], "fields": [{"object": "Hips", "field": "scale.y", "keys": [[0, 2]]}]})"), "Strike");
	player.Add(MakeClip("Idle", R"({"loop": true, "length": 1, "keys": [{"time": 0, "pose": {"Forearm": [20, 0, 0]}}]})"), "Idle");
	for (const float fade : {0.0f, 0.2f})
	{
		player.Play("Strike");
		Engine::Advance(3);
		EXPECT_NEAR(HeadAngle(), 40.0f, 1e-3f);		// after the last clip the posture stays

		player.CrossFade("Idle", fade);
		Engine::Advance();
		EXPECT_NEAR(HeadAngle(), fade > 0.0f ? 20.0f : 0.0f, 0.1f);
		Engine::Advance();
		EXPECT_NEAR(HeadAngle(), 0.0f, 1e-3f);
		EXPECT_NEAR(mForearm.pTransform().pLocalEuler().x, 20.0f, 1e-3f);
		EXPECT_EQ(mHips.pTransform().pLocalScale(), (Vec3{1, 2, 1}));
	}
}
