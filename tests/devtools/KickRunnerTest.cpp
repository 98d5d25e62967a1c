#include "devtools/KickRunner.h"
#include "devtools/PlayedGame.h"

struct KickRunnerTest : PlayedGame
{
};

TEST_F(KickRunnerTest, WhoScattersLessFindsTheWayInMoreOften)
{
	constexpr int cTries = 80, cShots = 24;
	Scenario("wall_centre");
	KickRunner kick(*mRunner, Assets::Find("freekicks/wall_centre"), {}, cTries);
	EXPECT_LT(kick.Chance(cShooters.front(), cShots), kick.Chance(cShooters.back(), cShots));

	const auto way = std::ranges::find_if(kick.pTries(), &KickRunner::Try::mSucceeds);
	ASSERT_NE(way, kick.pTries().end());
	EXPECT_TRUE(kick.Succeeds(way->mFinger)) << "the same swipe does the same again";
}
