#include "app/configuration/GSConfiguration.h"
#include "app/profile/UserData.h"
#include "economy/bags/LevelUpRewardNotifier.h"
#include "framework/core/TarrowFSM.h"
#include "platform/core/Engine.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "screens/balls/BallLevelHelper.h"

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

TEST_F(MenuPromptTest, ANewLevelIsAccountedForInTheMainMenuOnly)
{
	GSConfiguration::mCatalog().levelData[5].hcAwarded = 10;
	TarrowFSM& machine = SceneObject::Create("States").Add<TarrowFSM>([](TarrowFSM& m) { m._states = {{States::CareerMode, 0}, {States::MainMenu, 1}}; });
	UserData::mPlayer().level = 4;
	LevelUpRewardNotifier& notifier = SceneObject::Create("Notifier").Add<LevelUpRewardNotifier>();
	Engine::Advance();
	UserData::mPlayer().level = 5;
	EXPECT_EQ(notifier.pCurrentLevel(), 4);
	machine.ChangeState(States::MainMenu);
	EXPECT_EQ(notifier.pCurrentLevel(), 5);
	UserData::mPlayer().level = 3;
	machine.ChangeState(States::CareerMode);
	machine.ChangeState(States::MainMenu);
	EXPECT_EQ(notifier.pCurrentLevel(), 5);
}
