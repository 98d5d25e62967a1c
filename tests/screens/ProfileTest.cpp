#include "platform/data/Preferences.h"
#include "platform/desktop/Headless.h"
#include "platform/device/SocialNetwork.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"
#include "screens/arenas/UIArena.h"
#include "screens/profile/UIPlayerLevel.h"
#include "screens/profile/UIPlayerProfile.h"
#include "screens/profile/UiFacebookNotifyPopup.h"
#include "screens/profile/UiPlayerNamePopup.h"

#include <gtest/gtest.h>

struct ProfileTest : testing::Test
{
	static void Common(const std::string& inKey, const std::string& inValue)
	{
		auto& common = GSConfiguration::mCatalog().common;
		if (!common)
			common.emplace();
		(*common)[inKey] = {inKey, inValue};
	}
	Headless mWorld;
};

TEST_F(ProfileTest, TellsHowOftenThePlayerHits)
{
	for (const auto& [goals, shots, text] : {std::tuple{0, 0, "0.0%"}, {1, 3, "33.3%"}, {7, 9, "77.8%"}, {4, 4, "100.0%"}})
		EXPECT_EQ(UIPlayerProfile::AccuracyText(goals, shots), text);
}

TEST_F(ProfileTest, ArenasAreCountedFromOne)
{
	for (const auto& [tier, name] : {std::pair{0, "FTUE"}, {1, "National"}, {5, "International_II"}, {6, "International"}, {12, "11"}})
		EXPECT_EQ(UIPlayerProfile::TierName(tier), name);
}

TEST_F(ProfileTest, AnArenaStaysLockedUntilItsUnlockingWasShown)
{
	for (const auto& [arena, tier, isNew, locked] : {std::tuple{0, 0, false, true}, {0, 1, false, false}, {2, 3, false, false}, {2, 3, true, true}, {1, 3, true, false}, {3, 3, false, true}})
		EXPECT_EQ(UIArena::IsLocked(arena, tier, isNew), locked) << arena << " of " << tier;
}

TEST_F(ProfileTest, TheBarShowsTheWayToTheNextLevel)
{
	auto& levels = GSConfiguration::mCatalog().levelData;
	levels[2].xpRequired = 80;
	levels[3].xpRequired = 100;
	levels[4].xpRequired = 300;
	EXPECT_EQ(UIPlayerLevel::PartOfLevel(3, 250), 0.75f);
	EXPECT_EQ(UIPlayerLevel::PartOfLevel(1, 40), 0.5f) << "the first level needs no entry";
	EXPECT_EQ(UIPlayerLevel::PartOfLevel(4, 500), std::nullopt) << "there is no next one";
}

TEST_F(ProfileTest, NamesHaveTwoLettersAtLeastThatCanBeRead)
{
	for (const auto& [name, valid] : {std::pair{"", false}, {"a", false}, {"é", false}, {"ab", true}, {"  ", false}, {"\u3000\u00A0", false},
			{"Ana B.", true}, {"Żaneta", true}, {"Θάνος", true}, {"Иван", true}, {"田中", true}, {"김민준", true}, {"محمد", false}, {"דוד", false}, {"Ana\U0001F600", false}})
		EXPECT_EQ(UiPlayerNamePopup::IsValid(name), valid) << name;
	Common("MinLettersForDisplayName", "4");
	EXPECT_FALSE(UiPlayerNamePopup::IsValid("abc"));
}

TEST_F(ProfileTest, ConnectingIsProposedInTheNamedSessions)
{
	UserData::Initialize();
	Common("fb_notify_session_rules", "1");
	SwazzleManager::Instance().userData.SetMiscUserData(UserData::SESSION_COUNT_KEY, 1);
	EXPECT_FALSE(UiFacebookNotifyPopup::CanShow()) << "there is no network";
	SocialNetwork::Use<ScriptedSocialNetwork>();
	struct Case { const char* mRules; int mShown; bool mIsDayLater; int mSession; bool mComes; };
	for (const Case& c : {Case{"1,3,10", 0, false, 1, true}, {"1,3,10", 0, false, 2, false}, {"1,3,10", 1, false, 3, false}, {"1,3,10", 1, true, 3, true}, {"1,3,10", 1, true, 5, false},
			{"1,3,10", 1, true, 11, true}, {"1,3,10", 3, true, 20, false}, {"0,2", 0, false, 2, false}})
	{
		Common("fb_notify_session_rules", c.mRules);
		Preferences::SetWhole("fb_notify_show_session_index", c.mShown);
		Preferences::Delete("fb_notify_show_time");
		if (c.mShown > 0)
			Preferences::SetText("fb_notify_show_time", c.mIsDayLater ? "3/5/2020 2:07:09 PM" : "3/5/2999 2:07:09 PM");
		SwazzleManager::Instance().userData.SetMiscUserData(UserData::SESSION_COUNT_KEY, c.mSession);
		EXPECT_EQ(UiFacebookNotifyPopup::CanShow(), c.mComes) << c.mRules << " shown " << c.mShown << " session " << c.mSession;
	}
}
