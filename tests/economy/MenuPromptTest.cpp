#include "economy/bags/LevelUpRewardNotifier.h"
#include "framework/core/TarrowFSM.h"
#include "platform/core/Engine.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"

#include <gtest/gtest.h>

struct MenuPromptTest : testing::Test
{
	MenuPromptTest()												{ Scenes::Install(); }
	~MenuPromptTest() override										{ Engine::Reset(); }
};

TEST_F(MenuPromptTest, RareBallsBeginAtAHigherLevel)
{
	for (const auto& [rarity, level] : {std::pair{Rarity::Common, 1}, {Rarity::Rare, 3}, {Rarity::Epic, 4}, {Rarity::Legendary, 1}})
	{
		GSConfiguration::mCatalog().gameItems["ball"].rarity = rarity;
		EXPECT_EQ(BallLevelHelper::GetAdjustedBallLevelFromGameItemId("ball", 1, true), level);
		EXPECT_EQ(BallLevelHelper::GetAdjustedBallLevelFromGameItemId("ball", 1, false), 1);
	}
	EXPECT_EQ(BallLevelHelper::GetAdjustedBallLevelFromGameItemId("unheard of", 1, true), 1);
}

TEST_F(MenuPromptTest, NewLevelsArePaidOnceInTheMainMenu)
{
	UserData::Initialize();
	auto& levels = GSConfiguration::mCatalog().levelData;
	levels[4].hcAwarded = 3;
	levels[5] = {.xpRequired = 20, .hcAwarded = 3};
	levels[6] = {.xpRequired = 40, .hcAwarded = 10};
	TarrowFSM& machine = SceneObject::Create("States").Add<TarrowFSM>([](TarrowFSM& m) { m._states = {{States::CareerMode, 0}, {States::MainMenu, 1}}; });
	LevelUpRewardNotifier& notifier = SceneObject::Create("Notifier").Add<LevelUpRewardNotifier>();
	Engine::Advance();
	PlayerCard::AddBallExperience(40);
	EXPECT_EQ(notifier.pCurrentLevel(), 4);
	for (int visit = 0; visit < 2; ++visit)
	{
		machine.ChangeState(States::MainMenu);
		EXPECT_EQ(notifier.pCurrentLevel(), 6);
		EXPECT_EQ(UserData::GetHardcurrency(), 13);
		machine.ChangeState(States::CareerMode);
	}
	notifier.pObject().Destroy();
	SceneObject::Create("Next start").Add<LevelUpRewardNotifier>();
	Engine::Advance();
	machine.ChangeState(States::MainMenu);
	EXPECT_EQ(UserData::GetHardcurrency(), 13);
}
