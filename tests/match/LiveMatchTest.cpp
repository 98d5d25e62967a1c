#include "gameplay/kick/WindManager.h"
#include "gameplay/scenario/ScenarioData.h"
#include "match/cards/AudibleManager.h"
#include "match/cards/AudibleVisuals.h"
#include "match/room/TDKOTournamentStageMatch.h"
#include "match/room/TDNetworkPlayer.h"
#include "match/versus/BettingSystemUtilities.h"
#include "match/versus/MultiplayerBot.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/GSConfiguration.h"

#include <gtest/gtest.h>

struct Watched : Player
{
	void OnOutOfFocusTimedOut() override							{ ++mTimeOuts; }
	int mTimeOuts = 0;
	DESCRIBE(Watched, BASE(Player))
};

/// Two players of a room, both on this device.
struct LiveMatchTest : testing::Test
{
	using Status = Player::Status;

	LiveMatchTest()
	{
		Clock::UseVirtual({Date::cUnixEpoch});
		Scenes::Install();
		Rooms::Install();
		mHomeEnd = Rooms::Join("match", "Ana");
		mAwayEnd = Rooms::Join("match", "Ben");
		Engine::Advance();
		for (int id : {1, 2})
		{
			mPlaces.push_back(std::make_unique<TDRoomNetworkPlayer>(*mHomeEnd, id));
			Player& player = SceneObject::Create(std::to_string(id)).Add<Player>();
			player.EnterRoom(*mPlaces.back());
			mPlayers.push_back(player);
		}
	}
	~LiveMatchTest() override
	{
		mPlaces.clear();
		mAwayEnd.reset();
		mHomeEnd.reset();
		Engine::Reset();
	}
	void Begin(TDMatch& ioMatch)
	{
		ioMatch.MaxPlayersCount(2);
		ioMatch.Init();
		for (const Ref<Player>& player : mPlayers)
			ioMatch.TDMatch::AddPlayersToMatch(*player);
	}
	/// The second one on his own device.
	void Set(Status inHome, Status inAway)
	{
		mPlayers[0]->pStatus(inHome);
		mAwayEnd->SetMemberProperties(2, {{Player::PROPKEY_PlayerStatus, static_cast<int>(inAway)}});
		Engine::Advance();
	}
	void Play(TDMatch& ioMatch)
	{
		Begin(ioMatch);
		for (const Status status : {Status::GamePlaySetupDone, Status::EnteringGamePlay, Status::ReadyToPlay, Status::PlayerCountDownDone})
			Set(status, status);
		ioMatch.StartMatch();
	}

	std::unique_ptr<Room> mHomeEnd, mAwayEnd;
	std::vector<std::unique_ptr<TDRoomNetworkPlayer>> mPlaces;
	std::vector<Ref<Player>> mPlayers;
};

TEST_F(LiveMatchTest, ItGoesOnWhenAllHaveComeAsFar)
{
	TDMatch match;
	Begin(match);
	const struct { Status mHome, mAway; TDMatch::Status mMatch; } steps[]{
		{Status::GamePlaySetupDone, Status::InitCompleted, TDMatch::Status::WaitingForPlayers},
		{Status::GamePlaySetupDone, Status::GamePlaySetupDone, TDMatch::Status::PlayersReadyForMatch},
		{Status::ReadyToPlay, Status::EnteringGamePlay, TDMatch::Status::BeginningMatch},
		{Status::ReadyToPlay, Status::ReadyToPlay, TDMatch::Status::PlayersReadyToPlay}};
	for (const auto& step : steps)
	{
		Set(step.mHome, step.mAway);
		EXPECT_EQ(match.GetStatus(), step.mMatch);
	}
	EXPECT_EQ(match.mMatchElapsedTime(), 0.0);
}

TEST_F(LiveMatchTest, EqualScoresTieAndTheBetterOneWins)
{
	for (const int awayScore : {30, 20})
	{
		TDKOTournamentStageMatch match;
		Play(match);
		mPlayers[0]->Score(30);
		mPlayers[1]->Score(awayScore);
		Engine::Advance();
		Set(Status::Ended, Status::Ended);
		EXPECT_EQ(match.GetStatus(), awayScore == 30 ? TDMatch::Status::Tied : TDMatch::Status::Ended);
		EXPECT_EQ(match.GetWinner(), awayScore == 30 ? Ref<Player>() : mPlayers[0]);
		EXPECT_EQ(match.IsLocalPlayerTied(), awayScore == 30);
		match.DeInit();
	}
}

TEST_F(LiveMatchTest, WhoLeavesLoses)
{
	TDKOTournamentStageMatch match;
	Play(match);
	Set(Status::StartedPlaying, Status::Exited);
	EXPECT_EQ(match.GetStatus(), TDMatch::Status::Aborted);
	EXPECT_EQ(match.GetWinner(), mPlayers[0]);
}

TEST_F(LiveMatchTest, APlayerWithoutRoomKeepsNothing)
{
	Player& alone = SceneObject::Create("alone").Add<Player>();
	alone.pStatus(Status::Ended);
	alone.Score(5);
	EXPECT_EQ(alone.pStatus(), Status::Initialising);
	EXPECT_EQ(alone.Score(), 0);
	EXPECT_EQ(alone.pLastOutOfFocus(), Date());
	alone.ID(7);
	alone.IsMaster = alone.IsBot = true;
	EXPECT_EQ(alone.ToString(), " *Mas *Bot ID: 7, name: -");
}

TEST_F(LiveMatchTest, WhoIsAwayTooLongHasGone)
{
	Watched& away = SceneObject::Create("away").Add<Watched>();
	away.EnterRoom(*mPlaces[1]);
	away.StartOutOfFocusSimulation(Clock::pUtc());
	Engine::Advance(60 * 14);
	EXPECT_EQ(away.mTimeOuts, 0);
	Engine::Advance(60 * 3);
	EXPECT_EQ(away.mTimeOuts, 1);
}

TEST(TournamentTest, TheNumberOfPlayersSaysWhereItBegins)
{
	const std::pair<int, TournamentStages> cases[]{{4, TournamentStages::Final}, {16, TournamentStages::SemiFinal}, {64, TournamentStages::QuarterFinal},
		{10, TournamentStages::PreQuarter}, {256, TournamentStages::PreQuarter}};
	for (const auto& [players, stage] : cases)
		EXPECT_EQ(PlayersCountInStages::FindTournamentStage(players, 4), stage) << players;
}

struct BotTest : testing::Test
{
	BotTest()														{ Clock::UseVirtual({}); }
	~BotTest() override												{ Engine::Reset(); }

	MultiplayerBotProfileData mProfile{._WinPercentageRange = {50, 50}, ._ScoreRange = {125, 125}, ._ShotsRange = {6, 6}, ._KickTimeRange = {0.001f, 0.002f}};
};

TEST_F(BotTest, ItsAverageIsDrawnToWhatItsProfileWants)
{
	for (uint64_t seed = 1; seed <= 50; ++seed)
	{
		Random::Seed(seed);
		MultiplayerBot bot(mProfile, {}, {47, 47});
		EXPECT_EQ(bot.pBotProfile()._Crowns, 45);
		bot.Init();
		const auto& plan = bot.pScoringSequence();
		ASSERT_EQ(plan.size(), 6u);
		int total = plan.front()._Score * 2;
		for (size_t i = 1; i < plan.size(); ++i)
		{
			const int average = total / static_cast<int>(i), next = plan[i]._Score * 2;
			if (total == 0)
				EXPECT_EQ(next, 60) << "nothing but misses so far";
			else if (average < 20)									// 125 is rounded to 120, for 6 shots
				EXPECT_GT(next, average);
			else
				EXPECT_LT(next, average);
			total += next;
		}
	}
}

TEST_F(BotTest, ResultsThatAreDueTogetherComeOneAFrame)
{
	MultiplayerBot bot(mProfile, {}, {});
	int results = 0;
	bot.OnBotScoreUpdate.Add(bot, [&](const MultiplayerScoreCard& inCard) { EXPECT_EQ(inCard._AttemptedShots, ++results); });
	bot.Init();
	bot.StartMatch(0);
	for (int frame = 1; frame <= 8; ++frame)
	{
		Engine::Advance();
		bot.OnUpdate();
		EXPECT_EQ(results, std::min(frame, 6));
	}
}

TEST(AudibleTest, OnlyCardsThatFitTheFreeKickAreDrawn)
{
	ScenarioData scenario;
	scenario._CardValues = {{AudibleType::StrongerWind, 100.0f}, {AudibleType::Wall, 100.0f}, {AudibleType::Goalie, 1.0f}, {AudibleType::Goalie, 0.0f}};
	for (int i = 0; i < 20; ++i)
		EXPECT_EQ(AudibleCardSelector().GetAudibleCards(scenario), AudibleType::Goalie);
	scenario._CardValues.resize(2);
	const int errors = Log::pErrors();
	EXPECT_EQ(AudibleCardSelector().GetAudibleCards(scenario), AudibleType::Rain);
	EXPECT_EQ(Log::pErrors(), errors + 1);
	scenario._WindForce = 5.0f;
	EXPECT_EQ(AudibleCardSelector().GetAudibleCards(scenario), AudibleType::StrongerWind);
	Engine::Reset();
}

TEST(AudibleTest, DustBlowsWithTheWind)
{
	Scenes::Install();
	WindManager& wind = SceneObject::Create("Wind").Add<WindManager>();
	AudibleVisuals& visuals = SceneObject::Create("Cards").Add<AudibleVisuals>();
	visuals.mGusts = SceneObject::Create("Gusts");
	for (const float angle : {0.0f, 90.0f, 200.0f})
	{
		wind.SetWindDirectionAndForce(10.0f, angle, visuals.pObject());
		visuals.StrongWindVisuals();
		EXPECT_LT(Distance(visuals.mGusts->pTransform().pForward(), wind.pDirection()), 0.01f) << angle;
	}
	Engine::Reset();
}

TEST(BettingTest, TheWinnerGetsBothStakesWithoutTheHousesPart)
{
	GSConfiguration::mCatalog().pvpBettings[1] = {.softCurrency = 100, .rewardCutPercentage = 10};
	GSConfiguration::mCatalog().pvpMedals[1] = {.victoryMedals = 5, .loseMedals = 3};
	EXPECT_EQ(BettingSystemUtilities::GetRewardAmountForArena(0), 180);
	EXPECT_EQ(BettingSystemUtilities::GetMedalForLoosingMatchInArena(0), "-3");
	EXPECT_EQ(BettingSystemUtilities::GetBettingAmountForArena(1), -1);
	Engine::Reset();
}
