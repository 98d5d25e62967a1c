#include "match/versus/OtherPlayers.h"
#include "modes/league/LeagueData.h"
#include "platform/core/Engine.h"

#include <gtest/gtest.h>

struct LeagueTest : testing::Test
{
	~LeagueTest() override										{ Engine::Reset(); }

	static LeagueBots Table(int inBots = LeagueBots::cPlaces)
	{
		LeagueBots bots;
		for (int i = 0; i < inBots; ++i)
			bots.leagueBotsData.push_back({std::to_string(i), i + 1, 500 - 5 * i, ""});
		return bots;
	}
};

TEST_F(LeagueTest, BotsAreInOrderBelowTheLeaguesAim)
{
	LeaderBoardLeagueData league;
	for (const int aim : {3, 60, 2000})
	{
		league.leagueTrophiesRequiredToPass = aim;
		const LeagueBots bots = LeagueBots::GenerateRandomBotData(league, {"Ada"});
		ASSERT_EQ(bots.leagueBotsData.size(), 100u);
		int above = aim - 1;
		for (const LeagueBotData& bot : bots.leagueBotsData)
		{
			EXPECT_TRUE(bot._BotTrophies >= 0 && bot._BotTrophies <= above) << aim << ": " << bot._BotRank;
			above = bot._BotTrophies;
		}
	}
}

TEST_F(LeagueTest, NewNeighboursWaitInTheNextLeagueAndNoTwoNamesEndAlike)
{
	LeaderBoardLeagueData league;
	league.leagueTrophiesRequiredToPass = 200;
	std::vector<std::string> names;
	for (int i = 0; i < 210; ++i)
		names.push_back(std::string(static_cast<size_t>(1 + i / 26), static_cast<char>('a' + i % 26)) + (i % 10 == 0 ? "77" : i % 10 == 1 ? " S." : ""));
	const LeagueBots before = LeagueBots::GenerateRandomBotData(league, names), after = LeagueBots::GenerateRandomBotData(league, names, before.leagueBotsData);
	std::set<std::string> known, seenTogether;
	for (const LeagueBotData& bot : before.leagueBotsData)
		EXPECT_TRUE(known.insert(bot._BotName).second);
	for (const LeagueBotData& bot : after.leagueBotsData)
		EXPECT_FALSE(known.contains(bot._BotName));
	for (int i = 0; i < 10; ++i)
		if (const std::string& name = after.leagueBotsData[static_cast<size_t>(i)]._BotName; name.find_first_of("7 ") != std::string::npos)
			EXPECT_TRUE(seenTogether.insert(name.substr(name.find_first_of("7 "))).second) << name;
}

TEST_F(LeagueTest, TheHigherTheLeagueTheStrongerItsPlayers)
{
	std::vector<std::string> names;
	for (int i = 0; i < 300; ++i)
		names.push_back("Player " + std::to_string(i));
	int below = -100;
	for (const int id : {1, 2, 3})
	{
		int strength = 0;
		for (const LeagueBotData& bot : LeagueBots::GenerateRandomBotData({.leagueTrophiesRequiredToPass = 60, .leagueId = id}, names).leagueBotsData)
			strength += static_cast<int>(OtherPlayers::StrengthOf(bot._BotName));
		EXPECT_GT(strength, below + 100) << id;
		below = strength;
	}
}

TEST_F(LeagueTest, TheOthersPlayOnWhileThePlayerIsAway)
{
	LeaderBoardLeagueData league;
	league.leagueTrophiesRequiredToPass = 600;
	LeagueBots bots = Table();
	bots.PlayUntil(100, league);
	EXPECT_EQ(bots.leagueBotsData[40]._BotTrophies, 300) << "nobody knows since when";
	EXPECT_TRUE(bots.PlayUntil(108, league));
	EXPECT_GT(bots.leagueBotsData[40]._BotTrophies, 300);
	EXPECT_FALSE(bots.PlayUntil(108, league)) << "once a day";
	for (int day = 138; day < 400; day += 30)
		bots.PlayUntil(day, league);
	EXPECT_LT(bots.leagueBotsData[7]._BotTrophies, bots.leagueBotsData[0]._BotTrophies) << "all wait at the league's end";
}

TEST_F(LeagueTest, AClimbingPlayerPushesTheOthersDown)
{
	LeagueBots bots = Table();
	EXPECT_EQ(bots.IndexFor(302), 40);
	bots.ShiftBotsRank(100, 40);
	EXPECT_EQ(bots.leagueBotsData[41]._BotName, "40");
	EXPECT_EQ(bots.leagueBotsData[99]._BotName, "98") << "the last one has left the table";
	EXPECT_EQ(bots.leagueBotsData[39]._BotName, "39");
	for (int i = 41; i < 100; ++i)
		EXPECT_EQ(bots.leagueBotsData[static_cast<size_t>(i)]._BotRank, i + 1);

	EXPECT_EQ(bots.IndexFor(302), 40) << "who stands there stays there";
	bots.ShiftBotsRank(41, 40);
	EXPECT_EQ(bots.leagueBotsData[41]._BotName, "40");
	EXPECT_FALSE(Table().IndexFor(4)) << "below all";

	bots.ShiftBotsRank(41, 45);										// they overtake him
	std::set<std::string> seen;
	for (int i = 0; i < 100; ++i)
		if (i != 45)
			EXPECT_TRUE(seen.insert(bots.leagueBotsData[static_cast<size_t>(i)]._BotName).second) << i;
}

TEST_F(LeagueTest, QuickLevelsBringMoreTrophies)
{
	LeaderBoardPromotionData leagues;
	EXPECT_EQ(leagues.TrophiesFor(5.0f), 0);
	leagues.leaderboardTophiesRules = {{15.0f, 12}, {40.0f, 8}};
	leagues.leaderBoardLeagueDatas.resize(2);
	leagues.leaderBoardLeagueDatas[0].leagueTrophiesRequiredToPass = 60;
	leagues.leaderBoardLeagueDatas[1].leagueTrophiesRequiredToPass = 180;
	for (const int trophies : {60, 180})
		EXPECT_EQ(leagues.ForTrophies(trophies), &leagues.leaderBoardLeagueDatas[1]) << "nobody passes the last one";
	for (const auto& [seconds, trophies] : {std::pair{5.0f, 12}, {15.0f, 8}, {39.0f, 8}, {200.0f, 8}})
		EXPECT_EQ(leagues.TrophiesFor(seconds), trophies) << seconds;
}
