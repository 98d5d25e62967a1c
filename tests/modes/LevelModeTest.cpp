#include "framework/util/JsonExtensions.h"
#include "platform/core/Engine.h"
#include "platform/data/Preferences.h"
#include "platform/device/RemoteSettings.h"
#include "platform/scene/Scenes.h"
#include "player/levels/SwazzleLevelData.h"
#include "player/levels/SwazzleManager.h"
#include "player/levels/SwazzleUserData.h"

#include <gtest/gtest.h>

struct LevelModeTest : testing::Test
{
	~LevelModeTest() override										{ Engine::Reset(); }
};

TEST_F(LevelModeTest, AfterTheLastLevelNoneComesTwiceBeforeAllHaveBeenPlayed)
{
	SwazzleLevelData levels;
	EXPECT_EQ(levels.GetRandomLevel(20), 20);
	for (int cycle = 0; cycle < 3; ++cycle)
	{
		std::set<int> drawn;
		for (int i = 0; i < 15; ++i)
		{
			const int level = levels.GetRandomLevel(21);
			EXPECT_TRUE(level >= 5 && level < 20 && drawn.insert(level).second) << level;
			bool isNew = false;
			levels.SetPlayedLevels(level, isNew);
			EXPECT_TRUE(isNew);
		}
	}
}

TEST_F(LevelModeTest, EachLevelHasAStadium)
{
	using enum SwazzleStadium;
	SwazzleLevelData levels;
	levels._LevelData = {{{1, 10}, Street}, {{11, 20}, PlayGround}};
	for (const auto& [level, stadium] : {std::pair{1, Street}, {20, PlayGround}, {25, Street}, {35, PlayGround}})
		EXPECT_EQ(levels.GetStadium(level), stadium) << level;
	levels._LevelData = {{{1, 5}, Street}, {{8, 20}, PlayGround}};
	EXPECT_EQ(levels.GetStadium(6), National) << "in a gap";
}

TEST_F(LevelModeTest, AStoredProfileComesBackWhole)
{
	SwazzleUserData profile(7, 1200, "GUEST", 90, 3);
	profile.SetMiscUserData("SessionCountKey", 4);
	profile.SetMiscUserData(SwazzleLevelData::RANDOM_BUCKET, Value::List{5, 9});
	profile.PurchasedGameItems = {"sky"};
	Preferences::SetText(SwazzleUserData::SAVEUSERDATA, profile.Text());
	const SwazzleUserData stored = SwazzleUserData::GetUserData(1, "other", 1);
	EXPECT_EQ(ToJson(stored), ToJson(profile));
	EXPECT_EQ(stored.GetMiscUserData("SessionCountKey").AsWhole(), 4);
	EXPECT_EQ(stored.GetMiscUserArrayData(SwazzleLevelData::RANDOM_BUCKET), (std::vector{5, 9}));
	EXPECT_EQ(stored.playerLeague, "Beginner");
}

TEST_F(LevelModeTest, ADamagedProfileIsReplacedByThatOfTheLastStart)
{
	Preferences::SetText(SwazzleUserData::SAVEUSERDATA, SwazzleUserData(7, 1200, "GUEST", 90, 3).Text());
	SwazzleUserData::GetUserData(1, "other", 1);
	Preferences::SetText(SwazzleUserData::SAVEUSERDATA, "{\"LevelCompleted\": 8, ");
	EXPECT_EQ(SwazzleUserData::GetUserData(1, "other", 1).LevelCompleted, 7);
}

TEST_F(LevelModeTest, SettingsForNewPlayersThatComeLateTakeNothingAway)
{
	Scenes::Install();
	SwazzleManager& levels = SceneObject::Create("Levels").Add<SwazzleManager>();
	levels.userData.TotalCurrency(500);
	levels.userData.IsSwipFTUEDone = true;
	RemoteSettings::Complete({{SwazzleManager::REMOTE_CURRENCY_KEY, 100}});
	EXPECT_EQ(levels.userData.TotalCurrency(), 500);
}

TEST_F(LevelModeTest, ThePlayerKeepsHisLevelsWhileTheirDataAreNotThere)
{
	Scenes::Install();
	SwazzleManager& levels = SceneObject::Create("Levels").Add<SwazzleManager>();
	levels.userData.LevelCompleted = 25;
	EXPECT_EQ(SwazzleManager::CurrentLevelNo(), 1);
	SwazzleManager::OnLevelCompleted(1);
	EXPECT_EQ(levels.userData.LevelCompleted, 26);
}
