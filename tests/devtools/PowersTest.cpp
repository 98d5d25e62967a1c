#include "app/start/Game.h"
#include "avatar/articles/BallData.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "devtools/ShotRunner.h"
#include "framework/sound/AudioController.h"
#include "gameplay/powers/PowerupType.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Routine.h"
#include "platform/core/Text.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/desktop/Headless.h"
#include "platform/physics/Body.h"
#include "platform/scene/Scenes.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <set>
#include <unistd.h>

/// Shots with powers in the real scenes.
struct PowersTest : testing::Test
{
	PowersTest()
	{
		Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
		Files::SetFolder(Place::Persistent, mData);
		Game::Start();
		mRunner.emplace();
	}
	~PowersTest() override										{ std::filesystem::remove_all(mData); }

	ShotResult Play(const std::string& inScenario, const std::string& inPower = {}, const std::string& inSwipe = cStraight)
	{
		mRunner->UsePowers(inPower.empty() ? std::vector<std::string>() : std::vector{inPower});
		return mRunner->Play(inScenario + inSwipe);
	}
	static bool Touched(const ShotResult& inShot, const std::string& inWhat)
	{
		return std::find(inShot.touched.begin(), inShot.touched.end(), inWhat) != inShot.touched.end();
	}

	static constexpr const char* cStraight = " 0:0.5:0.22 0.2:0.53:0.62";
	static constexpr const char* cCurled = " 0:0.5:0.22 0.12:0.86:0.45 0.25:0.6:0.66";
	static constexpr const char* cPastWall = " 0:0.5:0.22 0.2:0.72:0.62";

	const std::string mData = std::filesystem::temp_directory_path() / Format("powers_test_{0}", static_cast<int>(getpid()));
	Headless mWorld;
	std::optional<ShotRunner> mRunner;
};

TEST_F(PowersTest, AfterEachPowerThePitchIsAsBefore)
{
	static constexpr std::pair<const char*, const char*> cShots[] = {{"open_goal", cStraight}, {"wall_centre", cPastWall}, {"breeze", cStraight}};
	std::vector<ShotResult> plain;
	for (const auto& [scenario, swipe] : cShots)
		plain.push_back(Play(scenario, {}, swipe));
	for (const auto& power : NamesOf<PowerupType>().Entries())
		for (size_t i = 0; i < std::size(cShots); ++i)
		{
			const auto& [scenario, swipe] = cShots[i];
			Play(scenario, power.mName, swipe);
			const ShotResult after = Play(scenario, {}, swipe);
			ASSERT_TRUE(plain[i].x && after.x) << scenario << " after " << power.mName;
			EXPECT_NEAR(*after.x, *plain[i].x, 0.0005f) << scenario << " after " << power.mName;
			EXPECT_NEAR(*after.y, *plain[i].y, 0.0005f) << scenario << " after " << power.mName;
			EXPECT_EQ(after.verdict, plain[i].verdict) << scenario << " after " << power.mName;
		}
}

TEST_F(PowersTest, AfterTwoPowersAtOnceItIsAsBefore)
{
	static constexpr const char* cPowers[] = {"FireBall", "MagnetBall", "FreezeBall", "MultiBall", "Slacken", "Banana", "Teleport", "MultiBallCurveCone", "Mirror"};
	for (const char* scenario : {"dummies", "wall_centre"})
	{
		const ShotResult plain = Play(scenario);
		for (const char* one : cPowers)
			for (const char* other : cPowers)
			{
				if (one == other)
					continue;
				mRunner->UsePowers({one, other});
				mRunner->Play(std::string(scenario) + cStraight);
				ASSERT_EQ(Play(scenario).touched, plain.touched) << scenario << " after " << one << " and " << other;
			}
	}
}

TEST_F(PowersTest, EachPowerChangesTheShotInItsOwnWay)
{
	EXPECT_EQ(Play("wall_centre").touched, std::vector<std::string>{"wall"});
	EXPECT_TRUE(Play("wall_centre", "FireBall").x || Touched(Play("wall_centre", "FireBall"), "keeper")) << "it burns through the wall";
	static constexpr const char* cAtKeeper = " 0:0.5:0.22 0.2:0.5:0.62", * cPastPost = " 0:0.5:0.22 0.2:0.87:0.62";
	EXPECT_EQ(Play("wall_centre", "Teleport", cAtKeeper).touched.back(), "net") << "neither wall nor keeper know of the ball";
	EXPECT_EQ(Play("open_goal", {}, cPastPost).verdict, "miss");
	EXPECT_EQ(Play("open_goal", "EagleEye", cPastPost).verdict, "goal");
	EXPECT_EQ(Play("breeze", "EagleEye", " 0:0.5:0.22 0.2:0.8:0.62").verdict, "goal") << "the wind carries it past the post";
	EXPECT_EQ(Play("open_goal", "GoldenBall", cPastPost).verdict, "miss") << "it brings something else";
	EXPECT_TRUE(Touched(Play("wall_centre", "FreezeBall"), "ice"));
	EXPECT_TRUE(Play("wall_centre", "FreezeBall").x || Touched(Play("wall_centre", "FreezeBall"), "keeper")) << "it breaks through the ice";
	EXPECT_TRUE(Touched(Play("dummies", "FreezeBall", " 0:0.5:0.22 0.2:0.5:0.64"), "ice")) << "it reaches up to the heads of dummies, too";
	EXPECT_EQ(Play("open_goal", "MultiBall").others.size(), 2u);
	EXPECT_EQ(Play("open_goal", "MultiBallCurveCone").others.size(), 5u);
	const ShotResult mirrored = Play("open_goal", "Mirror", cCurled);
	ASSERT_EQ(mirrored.others.size(), 1u);
	EXPECT_NEAR(mirrored.others[0].x, -*mirrored.x, 0.01f);
	const auto worth = [this](const char* inPower) {
		Scenes::First<ScenarioLogic>()->ResetScoringSystem();		// goals in a row count more anyway
		return Play("open_goal", inPower).multiplier;
	};
	EXPECT_EQ(worth("GoldenBall"), 2.0f * worth(""));

	for (const char* swipe : {cStraight, " 0:0.5:0.22 0.2:0.47:0.62"})
	{
		const float plain = *Play("open_goal", {}, swipe).x, drawn = *Play("open_goal", "MagnetBall", swipe).x;
		EXPECT_GT(std::abs(drawn), std::abs(plain) + 0.5f) << "it finds the corner";
		EXPECT_GT(drawn * plain, 0.0f) << "on that side";
	}
	EXPECT_EQ(Play("wide_left", "MagnetBall", " 0:0.5:0.22 0.2:0.56:0.6").verdict, "goal") << "from the side it finds the keeper";
	EXPECT_LT(std::abs(Play("breeze", "AeroDynamic").bend), 0.01f);
	EXPECT_GT(std::abs(Play("breeze").bend), 0.1f);
	EXPECT_GT(Play("open_goal", "Banana", cCurled).bend, 1.4f * Play("open_goal", {}, cCurled).bend);

	const float aimed = *Play("open_goal").x;
	BallData oldBall;
	oldBall.maleAssetPath = "balls/sky_ball";
	oldBall._Accuracy = 80.0f;
	Mannequin::Instance().ball(oldBall);
	const float missed = *Play("open_goal").x;
	EXPECT_GT(std::abs(missed - aimed), 0.1f);
	EXPECT_NEAR(*Play("open_goal", "EagleEye").x, aimed, 0.001f);
	EXPECT_NEAR(*Play("open_goal").x, missed, 0.0005f) << "the ball is as inaccurate as before";
}

TEST_F(PowersTest, TheKickIsHeardWithEachPower)
{
	bool isHeard = false;
	Engine::Do(Phase::CleanUp, [&] {
		for (const char* kick : {"SFX_Universal_Object_BallKick_PlayerOrOpponent_01", "GoldenballAsplode"})
			isHeard |= AudioController::IsPlayingSound(kick);
	});
	for (const auto& power : NamesOf<PowerupType>().Entries())
	{
		isHeard = false;
		Play("open_goal", power.mName);
		EXPECT_TRUE(isHeard) << power.mName;
	}
}

TEST_F(PowersTest, FurtherBallsCircleTheKickedOneUntilItsKick)
{
	std::set<const Body*> seen;										// beside the ball, away from the kicker's foot
	Engine::Do(Phase::CleanUp, [&] {
		const float kicked = Scenes::First<ScenarioLogic>()->player->GhostBallPosition().x;
		for (const Ref<Body>& ball : Scenes::All<Body>())
			if (ball->pObject().pTag() == "Ball" && ball->pKinematic() && ball->pPosition().x > kicked + 0.2f)
				seen.insert(ball.Get());
	});
	for (const char* power : {"MultiBall", "MultiBallCurveCone"})
	{
		seen.clear();
		Play("open_goal", power, " 2.5:0.5:0.22 2.7:0.5:0.62");
		EXPECT_EQ(seen.size(), 2u) << power;
	}
}

TEST_F(PowersTest, OneOfSeveralBallsIsEnough)
{
	const ShotResult shot = Play("wall_right", "MultiBall");
	EXPECT_EQ(shot.touched, std::vector<std::string>{"wall"}) << "the kicked one comes back";
	EXPECT_EQ(shot.verdict, "goal");
}

TEST_F(PowersTest, AMissIsToldOnceAllBallsHaveMissed)
{
	mRunner->UsePowers({"MultiBallCurveCone", "MultiBall"});
	for (const char* shot : {"wall_left 0.1:0.5:0.12 0.2:0.4:0.335 0.35:0.3:0.55", "wall_left 0.1:0.5:0.12 0.2:0.45:0.36 0.35:0.4:0.6"})
		EXPECT_EQ(mRunner->Play(shot).verdict, "goal") << shot;
	mRunner->UsePowers({"FreezeBall", "MultiBall"});				// the ice slows the kicked one
	EXPECT_EQ(mRunner->Play("from_the_left 0.1:0.5:0.12 0.2:0.4:0.41 0.35:0.3:0.7").verdict, "goal");
}

/// `GAME_SHOTS=100` plays so many with each pair of powers.
TEST_F(PowersTest, WithAnyTwoPowersNoBallIsInTheGoalAfterAMiss)
{
	constexpr Vec2 cMouth{3.5f, 2.3f};
	const char* count = std::getenv("GAME_SHOTS");
	const auto isIn = [&](const Ref<Body>& inBody) {
		const Vec3 place = inBody->pPosition();
		return inBody->pObject().pTag() == "Ball" && place.z > 0.15f && place.z < 1.5f && std::abs(place.x) < cMouth.x && place.y < cMouth.y;
	};
	RandomGenerator chance(1);
	const auto& powers = NamesOf<PowerupType>().Entries();
	for (auto one = powers.begin(); one != powers.end(); ++one)
		for (auto other = std::next(one); other != powers.end(); ++other)
			for (int i = 0; i < (count ? std::atoi(count) : 2); ++i)
			{
				mRunner->UsePowers({std::string(one->mName), std::string(other->mName)});
				const float aim = chance.Between(0.3f, 0.7f);
				const std::string shot = Format("{0} 0.1:0.5:0.12 0.2:{1}:{2} 0.35:{3}:{4}", chance.Value() < 0.5f ? "wall_centre" : "from_the_left",
					(0.5f + aim) / 2.0f + chance.Between(-0.05f, 0.05f), chance.Between(0.33f, 0.42f), aim, chance.Between(0.5f, 0.7f));
				if (mRunner->Play(shot).verdict != "miss")
					continue;
				for (int frame = 0; frame < 60; ++frame)
				{
					Engine::Advance();
					ASSERT_TRUE(std::ranges::none_of(Scenes::All<Body>(), isIn)) << shot << " with " << one->mName << " and " << other->mName;
				}
			}
}

TEST_F(PowersTest, ABallThatAMagnetBringsBackIntoTheGoalCounts)
{
	const ShotResult shot = Play("wall_centre", "MagnetBall", " 0.1:0.5:0.12 0.2:0.4:0.335 0.35:0.3:0.55");
	EXPECT_EQ(shot.touched, (std::vector<std::string>{"wall", "net"}));
	EXPECT_EQ(shot.verdict, "goal");
}

TEST_F(PowersTest, AFireThatGoesOutInTheWallLeavesTheOtherBallsInPlay)
{
	mRunner->UsePowers({"FireBall", "MultiBall"});
	const ShotResult shot = mRunner->Play("wall_centre 0.1:0.5:0.12 0.2:0.5:0.385 0.35:0.5:0.65");
	EXPECT_TRUE(Touched(shot, "wall"));
	EXPECT_EQ(shot.others.size(), 2u);
}

TEST_F(PowersTest, TwentyScenariosLeaveNothingBehind)
{
	const auto round = [&] {
		for (const std::string& scenario : mRunner->Scenarios())
			Play(scenario);
		Play("open_goal");
		Engine::Advance(240);
		return std::pair{Scenes::Components().size(), Routines::pWaiting()};
	};
	ASSERT_GE(mRunner->Scenarios().size(), 20u);
	const auto first = round(), second = round();
	EXPECT_EQ(first, second);
}
