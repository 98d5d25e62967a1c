#include "walks/Walk.h"

#include "app/profile/UserData.h"
#include "match/StageManager.h"

struct CareerMatch : Walk
{
	static void Enter(int inMatch)
	{
		Await("NewCareerMode");
		StageManager::LoadStage({});
		Need(Wait([] { return StageManager::pTotalMatches() > 0; }), "no matches");
		Engine::Advance(30);
		StageManager::currentMatch(inMatch);
		TarrowFSM::pInstance()->ChangeState("Single Player");
	}
};

TEST_F(CareerMatch, IsWonAndLeadsBackToTheMap)
{
	Enter(0);
	for (int i = 0; i < 3; ++i)
		Shoot(cGoal);
	Await("Post Match");
	Tap("Continue");
	Await("Career Map");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(CareerMatch, IsLostAndLeadsBackToTheMap)
{
	Enter(0);
	for (int i = 0; i < 3; ++i)
		Shoot(cOver);
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	EXPECT_EQ(Log::pErrors(), 0);
}
