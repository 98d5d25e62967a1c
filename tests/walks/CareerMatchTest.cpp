#include "walks/Walk.h"

#include "app/profile/UserData.h"
#include "match/StageManager.h"
#include "presentation/cutscene/CutsceneManager.h"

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
		Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
	}
	static void EndFilm()
	{
		Input::Script({ScriptedTouch::Tap(Screen::At({0.5f, 0.5f}))});
		Engine::Advance(5);
	}
};

TEST_F(CareerMatch, IsWonAndLeadsBackToTheMap)
{
	Enter(0);
	EndFilm();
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
	EndFilm();
	for (int i = 0; i < 3; ++i)
		Shoot(cOver);
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(CareerMatch, BeginsWithAFilmThatATapEnds)
{
	Enter(0);
	Engine::Advance(30);
	EXPECT_FALSE(Scenes::Find("Gui/StatePanels"));
	EndFilm();
	EXPECT_FALSE(CutsceneManager::IsMovieAlive());
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}
