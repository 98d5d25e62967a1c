#include "PlayedGame.h"

#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "platform/core/Log.h"
#include "platform/core/Routine.h"
#include "platform/scene/Scenes.h"
#include "presentation/lights/BlobShadow.h"

using AllScenariosTest = PlayedGame;

TEST_F(AllScenariosTest, OneAfterTheOtherLeaveNothingBehind)
{
	Scenario("open_goal");
	const std::string plainShot = Straight(Look(), {1, 1});
	const auto play = [&] {
		for (const std::string& name : mRunner->Scenarios())
			mRunner->Play(name + plainShot.substr(mScenario.size()));
		return mRunner->Play(plainShot);
	};
	const ShotResult first = play();
	const int errors = Log::pErrors();
	const auto things = [] { return std::pair(Scenes::Components().size(), Routines::pWaiting()); };
	const auto before = things();
	for (int round = 0; round < 2; ++round)
	{
		const ShotResult again = play();
		EXPECT_EQ(again.verdict, first.verdict);
		EXPECT_NEAR(again.x.value(), first.x.value(), 1e-3f);
		EXPECT_NEAR(again.y.value(), first.y.value(), 1e-3f);
	}
	EXPECT_EQ(things(), before);
	EXPECT_EQ(Log::pErrors(), errors);
}

TEST_F(AllScenariosTest, DummiesOfEachLookStandOnAShadow)
{
	for (const char* name : {"dummies", "beach"})
	{
		Scenario(name);
		Straight(Look(), {1, 1});
		const auto dummies = Scenes::All<TrainingDummyAnimation>();
		EXPECT_FALSE(dummies.empty()) << name;
		for (const Ref<TrainingDummyAnimation>& dummy : dummies)
			EXPECT_TRUE(dummy->Below<BlobShadow>()) << dummy->pObject().pName();
	}
}
