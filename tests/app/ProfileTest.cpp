#include "app/flow/HomeLogic.h"
#include "app/start/LevelInit.h"
#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/PlayerLook.h"
#include "framework/ContentFolder.h"
#include "framework/util/StringArrayPlayerPrefs.h"
#include "platform/core/Dates.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleUserData.h"
#include "player/profile/DailyResettableVariablesAsPerUserTimeZone.h"
#include "player/profile/Data.h"
#include "player/profile/GameMode.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/OtherPlayerUserIDCollector.h"
#include "player/profile/PWFStats.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"

#include <gtest/gtest.h>

namespace
{
	struct ProfileTest : testing::Test
	{
		~ProfileTest() override						{ Engine::Reset(); }

		static Value Stored()						{ return Json::Parse(Preferences::Text("playerData.json")); }
		static UserData& Profile()					{ return UserData::CreateDefaultUserData(); }
	};

	const std::vector<std::string> cGate{"Street"};
}

TEST_F(ProfileTest, WhatThePlayerHasReachedIsThereInTheNextRun)
{
	UserData& profile = Profile();
	profile.UpdateMultiplayerAvgScore("Street", "", 80);
	profile._GameModeInfo["OneVsOne"].GetTierInfo(2).AddWins(3);
	profile.pCareerProgress().push_back({.highScore = 120, .matchBalls = {true, false, true}, .matchID = 4});
	profile.pUnlockedGates() = cGate;
	profile.SetJersyInfo("ANA", "9", CustomJerseyColor::RED);
	profile.AddToOwnedItems("cap", 2);
	profile.AddToOwnedItems("cap", 2);
	UserData::AddData("MiniGameTimer", Dates::Make(2020, 3, 5, 14, 7, 9));
	UserData::AddData("VraskBestScore", 700);
	UserData::LocalNotificationsEnabled(false);
	Preferences::Save();

	const std::string document = Preferences::Text("playerData.json");
	profile = UserData();														// as after a start
	int told = 0;
	UserData::OnPlayerDataUpdatedEvent().Add(Callback<UserData&>::Free([&](UserData&) { ++told; }));
	UserData::LoadFromLocal();
	EXPECT_EQ(UserData::LoadLocalJson(), document);
	EXPECT_EQ(told, 1);
	EXPECT_EQ(profile.pUnlockedGates(), cGate) << "stored under two names, there once";
	EXPECT_EQ(profile._GameModeInfo["OneVsOne"].GetTierInfo(2).TotalWins(), 3);
	EXPECT_EQ(profile.GetOwnedItemCount("cap"), 4);
	EXPECT_EQ(UserData::GetInt("VraskBestScore", 0), 700);
	EXPECT_EQ(UserData::GetData("MiniGameTimer").AsDate(), Dates::Make(2020, 3, 5, 14, 7, 9));
	EXPECT_FALSE(UserData::LocalNotificationsEnabled());
}

TEST_F(ProfileTest, TheFirstDocumentHasNoGatesUnderTheirOldName)
{
	Profile();
	Preferences::Save();
	EXPECT_TRUE(Stored()["UnlockedGates"].IsNone());
	EXPECT_EQ(Stored()["pUnlockedGates"].pKind(), ValueKind::List);
	Preferences::Save();
	EXPECT_EQ(Stored()["UnlockedGates"].pKind(), ValueKind::List);
}

TEST_F(ProfileTest, DamagedDocumentsLoseNoMoreThanWhatIsDamaged)
{
	Preferences::SetText("playerData.json", R"({"Score": "many", "TotalGoals": 12, "_GameModeInfo": [], "pUnlockedGates": ["Street"]})");
	const UserData& profile = UserData::LoadFromLocal();
	EXPECT_EQ(profile.Score, 0);
	EXPECT_EQ(profile.TotalGoals, 12);
	EXPECT_EQ(profile.UnlockedGates, cGate);

	for (const char* damaged : {R"({"TotalGoals": 12)", "[]", "null", "12"})
	{
		Preferences::SetText("playerData.json", damaged);
		*UserData::pInstance() = {};
		EXPECT_EQ(UserData::LoadFromLocal().TotalGoals, 12) << "the last good one: " << damaged;
	}
}

TEST_F(ProfileTest, WhatANewerVersionHasStoredStaysThere)
{
	Preferences::SetText("playerData.json", R"({"TotalGoals": 12, "Stickers": {"gold": [1, 2]}})");
	UserData::LoadFromLocal().TotalGoals = 13;
	Preferences::Save();
	EXPECT_EQ(Stored()["TotalGoals"].AsWhole(), 13);
	EXPECT_EQ(Stored()["Stickers"]["gold"].GetList().size(), 2u);

	Preferences::SetText(SwazzleUserData::SAVEUSERDATA, R"({"Lives": 2, "Capes": ["red"]})");
	EXPECT_EQ(Json::Parse(SwazzleUserData::GetUserData(0, "", 0).Text())["Capes"].GetList().size(), 1u);

	UserData::AddData("PlayerRecord", R"({"balls": {"comet": {"_id": "comet", "mLevel": 5}}, "Masks": 3})");
	PlayerRecord::Restore();
	Preferences::Save();
	const Value record = Json::Parse(UserData::GetString("PlayerRecord"));
	EXPECT_EQ(record["balls"]["comet"]["mLevel"].AsWhole(), 5) << "a ball that isn't in today's catalogue";
	EXPECT_EQ(record["Masks"].AsWhole(), 3);
}

TEST_F(ProfileTest, SmallValuesKeepTheirKind)
{
	EXPECT_EQ(UserData::GetInt("Trophy", 7), 7) << "before there is a profile";
	UserData::AddData("Trophy", 1);
	EXPECT_FALSE(UserData::HasKey("Trophy"));
	Profile();
	UserData::AddData("Name", "Ana");
	UserData::AddData("Huge", int64_t{1} << 40);
	EXPECT_EQ(UserData::GetInt("Name", 7), 7);
	EXPECT_EQ(UserData::GetInt("Huge", 7), 7);
	EXPECT_EQ(UserData::GetString("Name", ""), "Ana");
	EXPECT_ANY_THROW(UserData::GetString("Huge", ""));
	EXPECT_ANY_THROW(UserData::GetInt("Name"));
	EXPECT_ANY_THROW(UserData::GetData("nothing"));
	UserData::RemoveKey("Name");
	EXPECT_EQ(UserData::GetString("Name", "none"), "none");
}

TEST_F(ProfileTest, StatisticsFollowTheMatches)
{
	UserData& profile = Profile();
	EXPECT_EQ(profile.GetTotalMatchesPlayedInTier("Street"), 1);
	for (const auto& [score, average] : {std::pair{80, 80}, {40, 60}, {41, 53}})
		EXPECT_EQ(profile.UpdateMultiplayerAvgScore("Street", "", score), average);

	for (const char* mode : {"OneVsOne", "KOTournament", "ChallengeFriends"})
		UserData::UpdateStreakFor(mode, true);
	UserData::UpdateStreakFor("OneVsOne", false);
	EXPECT_EQ((std::vector{profile.TotalStreak, profile.VsGlobalWinStreak, profile.TournamentWinStreak, profile.PWFWinStreak}), (std::vector{0, 0, 1, 1}));

	UserData::UpdateCurrentMedalCount(3, true);
	UserData::UpdateCurrentMedalCount(5, false);
	EXPECT_EQ(profile.CurrentMedals, 0);
}

TEST_F(ProfileTest, MoneyIsTakenWholeOrNotAtAll)
{
	UserData& profile = Profile();
	PlayerRecord::Restore();
	EnergySystem::Instance().SetNewEnergy(0);
	int told = 0;
	profile.OnCurrencyUpdate.Add(Callback<>::Free([&] { ++told; }));
	for (const CurrencyType type : {CurrencyType::SoftCurrency, CurrencyType::HardCurrency, CurrencyType::Energy})
	{
		profile.AddCurrency(type, 50);
		profile.AddCurrency(type, -20);
		for (const auto& [price, isPaid] : {std::pair{51, false}, {-1, false}, {30, true}, {21, false}, {0, true}})
			EXPECT_EQ(profile.SubtractCurrency(type, price), isPaid) << price;
		EXPECT_EQ(UserData::GetBalance(type), 20);
	}
	EXPECT_EQ(told, 4);
	EXPECT_FALSE(profile.SubtractCurrency(CurrencyType::Bag, 0));
	profile.AddSoftCurrency(std::numeric_limits<int>::max());
	profile.AddRewards(Rewards::InitializeRewards(Currencies::softCurrency, 1, {}, {}), true);
	EXPECT_EQ(UserData::GetSoftcurrency(), std::numeric_limits<int>::max());
	SwazzleUserData levels(0, 0, "", std::numeric_limits<int>::max(), 0);
	levels.AddCurrency(1);
	EXPECT_EQ(levels.TotalCurrency(), std::numeric_limits<int>::max());

	UserData::SetPlayerData({});									// as at the next start
	PlayerRecord::Restore();
	EXPECT_EQ(UserData::GetHardcurrency(), 20);
	UserData::AddData("PlayerRecord", {});
	EXPECT_NO_THROW(PlayerRecord::Restore()) << "the start goes on with a damaged one";
}

TEST_F(ProfileTest, RewardsGoIntoTheRecordAndNewItemsAreMarked)
{
	GSConfiguration::InjectOfflineCalalog(GSConfiguration::DataSet::gameItems, R"({"cap": {"_id": "cap", "type": "Hair"}, "sky": {"_id": "sky", "type": "Ball", "rarity": "Epic"}})");
	UserData& profile = Profile();
	LocalPlayerData& player = UserData::mPlayer();
	player.buddyCode = "me";
	player.lastEnergyCreditedTime = ServerTime::pEpochTime();		// a new player would have all his energy
	player.inventory["cap"] = {"cap", 1, 2, "Hair"};
	profile.UpdatePreviousPlayerData();

	Rewards rewards = Rewards::InitializeRewards(Currencies::softCurrency, 50, {"cap", "sky", "unknown"}, {"3", "1", "1"});
	rewards.energy = 2;
	profile.AddRewards(rewards, false);
	EXPECT_EQ(player.softCurrency, 0) << "the balance had been told otherwise";
	EXPECT_EQ(player.energy, 2);
	EXPECT_EQ(player.inventory["cap"].owned, 5);
	EXPECT_EQ(player.inventory["sky"].level(), 4) << "epic balls begin three levels higher";
	EXPECT_EQ(player.inventory.size(), 2u);
	EXPECT_EQ(player.totalBallsUnlocked(), 1);
	EXPECT_EQ(StringArrayPlayerPrefs::GetStringArray("new_item_keyme"), std::vector<std::string>{"sky"});

	int seen = 0;
	UserData::pPreviousPlayerData()->OnNewItemRemovedFromPref.Add(Callback<>::Free([&] { ++seen; }));
	PreviousPlayerData::RemoveItemFromFromPref("cap");
	PreviousPlayerData::RemoveItemFromFromPref("sky");
	EXPECT_EQ(seen, 1);
	EXPECT_TRUE(PreviousPlayerData::GetNewItems().empty());
}

TEST_F(ProfileTest, ANewPlayerIsDressedAtRandomAndOwnsWhatHeWears)
{
	GSConfiguration::InjectOfflineCalalog(GSConfiguration::DataSet::gameItems, R"({
		"red": {"_id": "red", "slot": "Torso", "subcategory": "TShirt"}, "warm": {"_id": "warm", "slot": "Torso", "subcategory": "Hoodie"},
		"Event_Shirt_01": {"_id": "Event_Shirt_01", "slot": "Torso", "subcategory": "None"}, "short": {"_id": "short", "slot": "Legs", "subcategory": "Shorts"},
		"sky": {"_id": "sky", "type": "Ball", "slot": "None", "subcategory": "None"}})");
	ArticleCatalogue::InjectOfflineArticleCatalogue();
	PlayerLook::DressNewPlayer();
	const UserData& profile = *UserData::pInstance();
	const std::string shirt = profile.GetCustomizationName(UserData::SHIRT_KEY).AsText();
	EXPECT_TRUE(shirt == "red" || shirt == "warm") << shirt;
	EXPECT_EQ(profile.GetOwnedItemCount(shirt), 1);
	EXPECT_EQ(profile.GetCustomizationName(UserData::BALL_KEY).AsText(), "sky");
	Preferences::Save();
	EXPECT_EQ(Stored()["CustomizationData"]["ShortsKey"].AsText(), "short");

	StringArrayPlayerPrefs::SetStringArray("new_item_key", {"warm", "sky"});
	const auto counts = CatalogueManager::GetNewItemCountForArticleType();
	EXPECT_EQ(counts.at("Hoodie"), 1);
	EXPECT_EQ(counts.at("TShirt"), 0);
	EXPECT_EQ(counts.at("Shirt"), 0);
	EXPECT_EQ(counts.at("Ball"), 1);
}

TEST_F(ProfileTest, TheRecordTellsOfItsDailyBagsAndDays)
{
	Clock::UseVirtual(Date::FromUnixSeconds(1'583'417'229));
	UserData::SetPlayerData(R"({"leagueLeaderboard": "league.2.Gold", "dailyBagsNext": [30, 20, 20], "dailyBagsProgress": [1, 2, 3], "dailyBagsTier": [7]})");
	EXPECT_EQ(UserData::GetPlayerLeaderboard(), "Gold");
	EXPECT_EQ((std::vector{UserData::GetDailyBagsNext(), UserData::GetDailyBagsProgress(), UserData::GetDailyBagsTiers()}), (std::vector{20, 3, 7}));
	EXPECT_FALSE(UserData::mPlayer().useFBAvatar.has_value());
	for (const auto& [days, aged] : {std::pair{1.5, 2.0}, {1.4, 1.0}})
	{
		UserData::mPlayer().firstLoginDate = 1'583'417'229 - static_cast<int64_t>(days * 86400.0);
		EXPECT_EQ(UserData::GetDaysAged(), aged);
	}
}

TEST_F(ProfileTest, TheJerseyComesFromThePublicData)
{
	const PlayerIODatabase database;
	EXPECT_EQ(database.GetJersyName() + database.GetJersyNumber(), "PLAYER7");
	EXPECT_EQ(database.GetJersyColor(), CustomJerseyColor::BLACK);
	UserData::mPlayer().publicData = {{"Jersey_Number_Key", 10}, {"Jersey_Color_Key", "RAINBOW"}};
	EXPECT_EQ(database.GetJersyNumber(), "10");
	EXPECT_EQ(database.GetJersyColor(), CustomJerseyColor::RAINBOW);
	UserData::mPlayer().publicData["Jersey_Color_Key"] = "PINK";
	EXPECT_EQ(database.GetJersyColor(), CustomJerseyColor::BLACK);
}

TEST_F(ProfileTest, SettingsAreStoredAsXmlAndSurviveDamage)
{
	Data::Persistent()._LevelAttempts = {1, 1, 1};
	Data::Persistent()._Articles = {{"Shirt", "red"}};
	Data::Persistent().score = 50;
	Preferences::Save();
	Data::Instance().Init();
	EXPECT_EQ(Data::Persistent().GetAttempts(2), 1);
	EXPECT_EQ(Data::Persistent().GetAttempts(3), 0);
	EXPECT_EQ(Data::Persistent()._Articles.at(0)._ArticleID, "red");
	EXPECT_EQ(Data::Persistent().score, 0) << "of one run only";

	Preferences::SetText("GameData", "no XML");
	Data::Instance().Init();
	EXPECT_EQ(Data::Persistent().adInterval, -1);
	EXPECT_FALSE(Preferences::Has("GameData"));
}

TEST_F(ProfileTest, TheLongerListOfTutorialsCounts)
{
	UserData::mPlayer().buddyCode = "me";
	const std::string key = "CompletedTutsme";
	for (const auto& [local, server, expected] : {std::tuple{"a|b", "", "a|b"}, {"a", "b", "a"}, {"", "b", ""}, {"a", "b|c", "b|c"}})
	{
		Preferences::SetText(key, local);
		UserData::mPlayer().publicData["CompletedTutSet"] = server;
		PersistentData().SyncLatestTutorialIfRequired();
		EXPECT_EQ(Preferences::Text(key), expected) << local << " and " << server;
	}
	EXPECT_TRUE(PersistentData().IsTutorialComplete("c"));
}

TEST_F(ProfileTest, DailyValuesEndAtMidnight)
{
	using Daily = DailyResettableVariablesAsPerUserTimeZone;
	Clock::UseVirtual(Dates::ToUtc(Dates::Make(2019, 3, 7, 23, 30)));
	Daily::Set("shown", "1");
	Daily::Set("shown", "2");
	UserData::mPlayer().publicData = {{"lost", "7-3-2019-5"}};
	EXPECT_EQ(Daily::Get("shown", "0") + Daily::Get("lost", "0") + Daily::Get("other", "0"), "250");
	Clock::AdvanceVirtual(3600.0);
	EXPECT_EQ(Daily::Get("shown", "0") + Daily::Get("lost", "0"), "00");
}

TEST_F(ProfileTest, AdvertsAndTheWishToConnectBeginAnewEachDay)
{
	const ContentFolder content;
	Clock::UseVirtual(Dates::Make(2020, 3, 5, 1, 0));
	Preferences::SetWhole("AdsCountInDay", 4);
	const auto comeHome = [] {
		SceneObject& home = SceneObject::Create("HomeLogic");
		home.Add<HomeLogic>();
		Engine::Advance(1);
		LevelInit::OnLevelReady()("mainscene");
		Engine::Advance(1);
		home.Destroy();
	};
	for (const auto& [lastAdvert, today] : {std::pair{"", 0}, {"3/4/2020 11:30:00 PM", 0}, {"3/5/2020 12:30:00 AM", 4}, {"4/4/2020 12:30:00 AM", 0}})
	{
		Preferences::SetText("LastInterstialsTime", lastAdvert);
		comeHome();
		EXPECT_EQ(AdLogic::pAdsWatchedInDay(), today) << lastAdvert;
	}
	EXPECT_EQ(UserData::GetInt("FirstLaunch", 0), 133);

	for (const auto& [hours, shown] : {std::pair{23, 2}, {24, 0}})
	{
		Profile().FBConnectShown = 2;
		UserData::AddData("FBConnectTimeStamp", Dates::Text(ServerTime::pCurrentTime().PlusSeconds(-3600.0 * hours)));
		comeHome();
		EXPECT_EQ(Profile().FBConnectShown, shown) << hours;
	}
}

TEST_F(ProfileTest, ResultsAgainstFriendsAndMetPlayersAreKept)
{
	Profile();
	EXPECT_EQ(PWFStats::Load("ana").TotalMatchesPlayed(), 0);
	PWFStats("W:3,L:many,D:1,X:9,").Save("ana");
	EXPECT_EQ(PWFStats::Load("ana").ToString(), "W:3,L:0,D:1");

	using Ids = std::vector<std::string>;
	UserData::mPlayer().leagueLeaderboard = "bronze";
	for (const char* id : {"a", "b", "a"})
		OtherPlayerUserIDCollector::Add(id);
	EXPECT_EQ(OtherPlayerUserIDCollector::GetAllSavedUserIds(), (Ids{"a", "b"}));
	UserData::mPlayer().leagueLeaderboard = "silver";
	OtherPlayerUserIDCollector::Add("c");
	EXPECT_EQ(OtherPlayerUserIDCollector::GetAllSavedUserIds(), Ids{"c"});
}
