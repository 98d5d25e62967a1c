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
		const LeagueBots bots = LeagueBots::GenerateRandomBotData(league, {"Ada"}, {"BR"});
		ASSERT_EQ(bots.leagueBotsData.size(), 100u);
		int above = aim - 1;
		for (const LeagueBotData& bot : bots.leagueBotsData)
		{
			EXPECT_TRUE(bot._BotTrophies >= 0 && bot._BotTrophies <= above) << aim << ": " << bot._BotRank;
			above = bot._BotTrophies;
		}
	}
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
}

TEST_F(LeagueTest, QuickLevelsBringMoreTrophies)
{
	LeaderBoardPromotionData leagues;
	EXPECT_EQ(leagues.TrophiesFor(5.0f), 0);
	leagues.leaderboardTophiesRules = {{15.0f, 12}, {40.0f, 8}};
	leagues.leaderBoardLeagueDatas.resize(2);
	leagues.leaderBoardLeagueDatas[0].leagueTrophiesRequiredToPass = 60;
	leagues.leaderBoardLeagueDatas[1].leagueTrophiesRequiredToPass = 180;
	EXPECT_EQ(leagues.ForTrophies(60), &leagues.leaderBoardLeagueDatas[1]);
	for (const auto& [seconds, trophies] : {std::pair{5.0f, 12}, {15.0f, 8}, {39.0f, 8}, {200.0f, 8}})
		EXPECT_EQ(leagues.TrophiesFor(seconds), trophies) << seconds;
}
