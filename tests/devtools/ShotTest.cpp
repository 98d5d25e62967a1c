#include "devtools/PlayedGame.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "devtools/ScenarioList.h"
#include "framework/sound/AudioController.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/StageManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/physics/Body.h"
#include "platform/render/Trail.h"
#include "platform/scene/Scenes.h"

/// One free kick in the real scenes, from the swipe to the verdict.
struct ShotTest : PlayedGame
{
	ShotResult Play(const std::string& inFinger)					{ return mRunner->Play(mScenario + " " + inFinger); }
};

TEST_F(ShotTest, AStraightSwipeSendsTheBallWhereItEnds)
{
	Scenario("open_goal").playerPosition = {0, 0, -20};
	const Sight sight = Look();
	std::vector<std::pair<Vec2, std::string>> shots;
	for (int i = 0; i < 20; ++i)
	{
		const Vec2 aim{-3.0f + 1.5f * static_cast<float>(i % 5), 0.4f + 0.5f * static_cast<float>(i / 5)};
		shots.emplace_back(aim, Straight(sight, aim));
	}
	int near = 0;
	for (const auto& [aim, line] : shots)
	{
		const ShotResult result = mRunner->Play(line);
		ASSERT_TRUE(result.x) << line;
		near += Distance({*result.x, *result.y}, aim) <= 0.15f;
	}
	EXPECT_GE(near, 19);
}

TEST_F(ShotTest, AfterAHitTheNextDefendersMoveAsBefore)
{
	const auto way = [&] {
		mRunner->Play("closing_in");								// no swipe
		Engine::Advance(120);
		const auto defenders = Scenes::All<Defender>();
		return defenders.front()->_PlayerModel->pTransform().pPosition();
	};
	const Vec3 before = way();
	Scenario("wall_centre");
	EXPECT_EQ(mRunner->Play(Straight(Look(), {0, 1})).touched.front(), "wall");
	EXPECT_LT(Distance(way(), before), 0.5f);
}

TEST_F(ShotTest, AfterAHitNobodyRunsOutOfTheWall)
{
	Scenario("shuffle");
	EXPECT_EQ(mRunner->Play(Straight(Look(), {0, 0.6f})).touched.front(), "wall");
	Engine::Advance(240);
	for (const auto& defender : Scenes::All<Defender>())
		EXPECT_LT(std::abs(defender->_PlayerModel->pTransform().pLocalPosition().x), 1.6f);
}

TEST_F(ShotTest, ACurvedSwipeGoesAroundTheWallThatAStraightOneHits)
{
	ScenarioData& scenario = Scenario("wall_centre");				// of three, and one more to the right
	scenario.goalieDifficulty = 0;
	scenario.obstacles.push_back(scenario.obstacles.back());
	scenario.obstacles.back().position.x += 0.6f;
	const Sight sight = Look();
	const Vec3 start = sight.mStart, end = sight.Of({0, 1});
	const std::string straight = Straight(sight, {0, 1});
	std::string bent = mScenario;
	for (int i = 0; i <= 10; ++i)
	{
		const float part = static_cast<float>(i) / 10.0f, bulge = -0.16f;
		bent += Format(" {0}:{1}:{2}", 0.3f * part, std::lerp(start.x, end.x, part) + bulge * 4.0f * part * (1.0f - part), std::lerp(start.y, end.y, part));
	}
	EXPECT_EQ(mRunner->Play(straight).touched.front(), "wall");
	EXPECT_EQ(mRunner->Play(bent).touched, std::vector<std::string>{"net"});
}

TEST_F(ShotTest, EachShotTellsItsStoryInOrder)
{
	std::vector<std::string> story;
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	const Tracked& self = *logic;
	ScenarioLogic::OnScenarioStart().Add(self, [&](const std::string&, bool) { story.emplace_back("start"); });
	ScenarioLogic::OnAcceptingSwipes().Add(self, [&](bool inAccept) { story.emplace_back(inAccept ? "swipes open" : "swipes closed"); });
	logic->kickHandler->OnKickDataReady.Add(self, [&](const KickData&) { story.emplace_back("aimed"); });
	ScenarioLogic::OnKick().Add(self, [&] { story.emplace_back("kick"); });
	Goal::OnStarsCollected().Add(self, [&](int inStars) { story.emplace_back(inStars > 0 ? "stars" : "no stars"); });
	ScenarioLogic::OnGoal().Add(self, [&](ScenarioLogic&, float, Vec2, int) { story.emplace_back("goal"); });
	ScenarioLogic::OnMiss().Add(self, [&](ScenarioLogic&) { story.emplace_back("miss"); });
	logic->OnScenarioComplete.Add(self, [&](ScenarioLogic&, bool, bool inGoal) { story.emplace_back(inGoal ? "complete with goal" : "complete"); });

	Scenario("open_goal");
	const Sight sight = Look();
	const std::string over = Straight(sight, {1, 5});
	using Story = std::vector<std::string>;
	story.clear();
	mRunner->Play(Straight(sight, {1, 1}));
	EXPECT_EQ(story, (Story{"swipes closed", "swipes closed", "start", "swipes open", "aimed", "kick", "stars", "goal", "complete with goal"}));
	story.clear();
	mRunner->Play(over);
	EXPECT_EQ(story, (Story{"swipes closed", "swipes closed", "start", "swipes open", "aimed", "kick", "miss", "complete", "swipes closed", "no stars"}));
}

TEST_F(ShotTest, ABallThatWentInStaysInTheGoal)
{
	ScenarioData& scenario = Scenario("open_goal");
	const Ref<Body> ball = AvatarManager::pCurrentPlayer()->ballRigidbody;
	for (const float from : {0.0f, 8.0f})							// from the side it flies past the far post into the net beside it
		for (const Stage stage : {Stage::National, Stage::Street})	// the mouth closes behind it, or stays open
			for (int i = 0; i < 12; ++i)
			{
				scenario.playerPosition.x = from;
				const Vec2 aim{-3.4f + 2.2f * static_cast<float>(i % 4), 0.4f + 0.75f * static_cast<float>(i / 4)};
				const std::string shot = Straight(Look(), aim);
				StageManager::currentStage(stage);
				ASSERT_EQ(mRunner->Play(shot).verdict, "goal");
				Engine::Advance(240);								// 4 s
				const Vec3 end = ball->pPosition();
				EXPECT_TRUE(end.z > -0.05f && std::abs(end.x) < 3.7f) << aim.x << ", " << aim.y << " from " << from << " in " << EnumName(stage);
			}
}

TEST_F(ShotTest, AFingerAfterTheKickLeavesTheBallItsCurl)
{
	Scenario("open_goal");
	const Sight sight = Look();
	const Vec2 start = Screen::At({sight.mStart.x, sight.mStart.y}), beside = Screen::At({sight.mStart.x + 0.1f, sight.mStart.y});
	const auto crossing = [&](const std::vector<ScriptedTouch>& inLater) {
		mRunner->Play(mScenario);									// it waits for the swipe
		std::vector<ScriptedTouch> touches{{{{0.0f, start}, {0.1f, Screen::At({0.7f, 0.4f})}, {0.2f, Screen::At({0.5f, 0.55f})}}}};
		touches.insert(touches.end(), inLater.begin(), inLater.end());
		Input::Script(touches);
		const Ref<Body> ball = AvatarManager::pCurrentPlayer()->ballRigidbody;
		for (int frame = 0; frame < 240 && ball->pPosition().z < 0.0f; ++frame)
			Engine::Advance();
		return ball->pPosition().x;
	};
	const float left = crossing({});
	EXPECT_NEAR(crossing({ScriptedTouch{{{0.4f, beside}, {0.45f, beside}}}}), left, 0.01f);
	EXPECT_NEAR(crossing({ScriptedTouch{{{0.4f, beside}, {0.6f, Screen::At({0.2f, 0.6f})}}}}), left, 0.01f);
}

TEST_F(ShotTest, NoTrailLeadsFromTheLastShotToTheNextSpot)
{
	Scenario("open_goal");
	mRunner->Play(Straight(Look(), {1, 1}));
	Scenes::First<ScenarioList>()->Play(1);
	Engine::Advance(3);
	const Ref<Trail> trail = AvatarManager::pCurrentPlayer()->ballRigidbody->Below<Trail>(true);
	ASSERT_TRUE(trail);
	EXPECT_TRUE(!trail->pRuns() || trail->pBounds().HalfSize().Length() < 0.5f);
}

TEST_F(ShotTest, AShotIsHeard)
{
	Scenario("open_goal");
	const Sight sight = Look();
	std::vector<std::string> heard;
	const Tracked& self = *Scenes::First<ScenarioLogic>();
	const auto note = [&](const char* inName) {
		if (AudioController::IsPlayingSound(inName) || AudioController::IsPlayingMusic(inName))
			heard.emplace_back(inName);
	};
	Scenes::First<KickHandler>()->OnKickImpactApplied.Add(self, [&](Vec3) { note("SFX_Universal_Object_BallKick_PlayerOrOpponent_01"); });
	mRunner->Play(Straight(sight, {1, 1}));
	for (const char* name : {"Crowd_Bed", "Crowd_Cheer", "Crowd_Roar"})
		note(name);
	EXPECT_EQ(heard, (std::vector<std::string>{"SFX_Universal_Object_BallKick_PlayerOrOpponent_01", "Crowd_Bed", "Crowd_Cheer", "Crowd_Roar"}));
}

TEST_F(ShotTest, TheKickingLegGoesBackWithTheFinger)
{
	Scenario("open_goal");
	const Sight sight = Look();										// nobody has touched yet
	const Vec3 ball = sight.mStart;
	Input::Script({{{{0.6f, Screen::At({ball.x, ball.y})}, {0.8f, Screen::At({ball.x, ball.y + 0.3f})}, {1.0f, Screen::At({ball.x, ball.y + 0.3f})},
					 {1.2f, Screen::At({ball.x, ball.y})}, {1.6f, Screen::At({ball.x, ball.y})}}}});
	const auto heel = [] { return AvatarManager::pCurrentPlayer()->rightToe->pTransform().pPosition().y; };
	const float standing = heel();
	Engine::Advance(58);
	EXPECT_GT(heel(), standing + 0.2f);
	Engine::Advance(32);
	EXPECT_NEAR(heel(), standing, 0.03f);
}

TEST_F(ShotTest, OddFingersLeaveThePitchPlayable)
{
	Scenario("open_goal");
	const Sight sight = Look();
	const std::string good = Straight(sight, {1, 1});
	const ShotResult plain = mRunner->Play(good);
	const Vec3 start = sight.mStart;
	const auto from = [&](const std::string& inRest) { return Format("0:{0}:{1} ", start.x, start.y) + inRest; };
	struct { std::string mFinger, mVerdict; } cases[]{
		{"", "none"},
		{from(""), "none"},												// a tap on the ball
		{"0:0.9:0.9 0.2:0.5:0.5", "none"},								// begins far from the ball
		{from("0.2:0.5:0.1"), "none"},									// downwards
		{from("0.2:0.55:1.4"), "miss"},									// out of the window
		{from("0.01:0.52:0.6"), "goal"},								// a flick within one frame
		{Format("0:{0}:{1} 0.2:0.6:{2}", start.x, start.y + 0.15f, start.y + 0.3f), "goal"},		// begins above the ball
		{Format("0:{0}:{1} 0.2:0.5:{2}", start.x, start.y + 0.15f, start.y + 0.2f), "none"},		// the same, but a slip
	};
	for (const auto& [finger, verdict] : cases)
	{
		EXPECT_EQ(Play(finger).verdict, verdict) << finger;
		const ShotResult again = mRunner->Play(good);
		EXPECT_EQ(again.verdict, plain.verdict);
		EXPECT_NEAR(*again.x, *plain.x, 0.001f) << "after " << finger;
		EXPECT_NEAR(*again.y, *plain.y, 0.001f) << "after " << finger;
	}
	EXPECT_THROW(mRunner->Play("nowhere 0:0.5:0.2"), std::invalid_argument);
	EXPECT_THROW(Play("0.2:0.5 0.1:0.5:0.4"), std::invalid_argument);
}

TEST_F(ShotTest, ASecondFingerAndAnotherWindowSizeDoNotDisturbTheShot)
{
	Scenario("open_goal");
	const Sight sight = Look();
	mRunner->Play(mScenario);
	const Vec2 start = Screen::At({sight.mStart.x, sight.mStart.y});
	bool hasGoal = false;
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	ScenarioLogic::OnGoal().Add(*logic, [&](ScenarioLogic&, float, Vec2, int) { hasGoal = true; });
	Input::Script({ScriptedTouch::Swipe({start, Screen::At({0.55f, 0.62f})}, 0.3f), ScriptedTouch::Swipe({Screen::At({0.1f, 0.1f}), Screen::At({0.2f, 0.9f})}, 0.2f)});
	for (int frame = 0; frame < 240 && !hasGoal; ++frame)
	{
		if (frame == 60)
			Screen::pSize({800.0f, 800.0f});
		Engine::Advance();
	}
	EXPECT_TRUE(hasGoal);
}
