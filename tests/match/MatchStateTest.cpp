#include "gameplay/goal/Goal.h"
#include "match/MatchStateData.h"
#include "match/OfflineVraskServer.h"
#include "match/StageManager.h"
#include "match/hud/UIAbilityProgressTracker.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "player/profile/UserData.h"

#include <gtest/gtest.h>

/// A career level of one round: 5 shots, 3 goals wanted.
struct MatchStateTest : testing::Test
{
	MatchStateTest()
	{
		Clock::UseVirtual({});
		Scenes::Install();
		SceneObject& object = SceneObject::Create("Match");
		object.Add<StageManager>();
		mQuests = object.Add<QuestManager>();

		auto match = std::make_shared<MatchData>();
		match->type = MatchType::NewCareerMode;
		match->scenarios.resize(5);
		StageManager::SetCustomMatchData(Asset("match", AssetKind::Data, match));
		StageManager::CurrentMatchType(MatchType::NewCareerMode);
		StageManager::matchStateData(std::make_unique<MatchStateData>(0, MatchType::NewCareerMode));
	}
	~MatchStateTest() override										{ Engine::Reset(); }

	static MatchStateData& Now()									{ return StageManager::matchStateData(); }

	Ref<QuestManager> mQuests;
};

TEST_F(MatchStateTest, StreaksCountFromTheLastShot)
{
	EXPECT_EQ(Now().ScenariosPerMatch(), 5);
	EXPECT_EQ(Now().goalStreak() + Now().missStreak() + Now().GetLastShotScore(), 0);
	Now().GoalKickResult(1, {0, 1}, 3, 0);
	Now().MissedKickResult();
	Now().MissedKickResult();
	EXPECT_EQ(Now().missStreak(), 2);
	EXPECT_EQ(Now().goalStreak(), 0);
	EXPECT_EQ(Now().goals(), 1);
	Now().currentScenario(-5);
	EXPECT_EQ(Now().currentScenario(), -1);
}

TEST_F(MatchStateTest, ARetakeTakesOnlyTheLastShotBack)
{
	std::vector<MatchChangeType> changes;
	Now().OnChange.Add(*mQuests, [&](MatchChangeType inChange) { changes.push_back(inChange); });
	Now().GoalKickResult(1, {0, 1}, 3, 0);
	Now().currentScenario(1);
	Now().MissedKickResult();
	EXPECT_TRUE(Now().CanMulligan(true));
	Now().DoMulligan(true, true);
	EXPECT_EQ(Now().matchScoreRecord.scenarioScores.size(), 1u);
	EXPECT_EQ(Now().matchScoreRecord.mulligans.size(), 1u);
	EXPECT_FALSE(Now().CanMulligan(true));
	using enum MatchChangeType;
	EXPECT_EQ(changes, (std::vector{Goal, Miss, Mulligan}));
}

TEST_F(MatchStateTest, AStoredRecordReadsBack)
{
	MatchScoreRecord& record = Now().matchScoreRecord;
	record.powerupsUsed = {PowerupType::FireBall, PowerupType::GoldenBall};
	Now().GoalKickResult(1, {0, 1}, 3, 0);
	record.powerupsUsed = {PowerupType::FireBall};
	Now().MissedKickResult();
	EXPECT_EQ(record.UsedPowerupCount(), (OrderedMap<std::string, int>{{"FireBall", 2}}));
	const MatchScoreRecord again(Json::Write(record));
	EXPECT_EQ(again.Goals(), 1);
	EXPECT_EQ(again.Misses(), 1);
	EXPECT_EQ(again.matchType, MatchType::NewCareerMode);
}

TEST_F(MatchStateTest, ATimedMatchAddsItsBonus)
{
	auto match = std::make_shared<MatchData>();
	match->scenarios.resize(10);
	StageManager::SetVraskMatchData(Asset("timed", AssetKind::Data, match));
	StageManager::CurrentMatchType(MatchType::Vrask);
	Now().GoalKickResult(1, {0, 1}, 3, 0);
	Now().matchScoreRecord.scenarioScores.front().score = 50;
	Now().MissedKickResult();
	EXPECT_EQ(Now().matchScoreRecord.Score(), 52);					// 51.5, halves go to the even neighbour
	match->scoreBonus = 5;
	EXPECT_EQ(Now().matchScoreRecord.Score(), 51);

	for (const auto& [score, best] : {std::pair{50, 51}, {20, 51}, {70, 71}})
	{
		UserData::LoadFromLocal();									// the game may have ended after the one before
		Now().matchScoreRecord.scenarioScores.front().score = score;
		OfflineVraskServer().MatchFinish(Callback<bool, const std::vector<PostVraskUserData>&>::Free([&](bool, const std::vector<PostVraskUserData>& inRows) { EXPECT_EQ(inRows.front().score, best); }), Now().matchScoreRecord);
	}
}

TEST_F(MatchStateTest, ARoundIsDoneWhenAllThatItAsksForIsThere)
{
	RoundData round;
	CampaignLevel level;
	level.goals = 2;
	level.collectStarsCount = 3;
	level.questType = Quest_Type::SHOOT;
	level.collectData = {{CollectibleType::Collectible1, 1, 0}};
	round.SetQuestData(level);
	QuestShoot quest;
	quest.OnAccepted(round);
	round.AddRoundScenario(ScenarioScoreRecord(1, {}));
	round.AddRoundScenario(ScenarioScoreRecord(1, {}));
	EXPECT_FALSE(round.IsRoundCompleted());
	quest.OnStarsCollect(1);
	quest.OnStarsCollect(2);
	EXPECT_FALSE(round.IsRoundCompleted());
	quest.OnItemCollect(CollectibleType::Collectible1, 1);
	EXPECT_TRUE(round.IsRoundCompleted());
	quest.OnMulliganDone();											// the last shot's two stars go, and once only
	quest.OnMulliganDone();
	EXPECT_EQ(quest.GetStarsCollectedCount(), 1);
	EXPECT_FALSE(quest.OnUpdateStatus({2, 0, 1}));
	EXPECT_TRUE(quest.OnUpdateStatus({2, 0, 3}));
}

TEST_F(MatchStateTest, GoalsFillTheManaOfWhichEachHundredIsOneUse)
{
	const auto model = SceneFiles::ReadTemplate("Mana", R"({"name": "Mana", "components": [{"class": "UIAbilityProgressTracker", "mAbiltyProgressBar": ["./One", "./Two"]}],
		"children": [{"name": "One", "components": [{"class": "ProgressBar"}]}, {"name": "Two", "components": [{"class": "ProgressBar"}]}]})");
	UIAbilityProgressTracker& mana = *SceneObject::Copy(*model).Get<UIAbilityProgressTracker>();
	const auto score = [](int inPercentage) {
		ScenarioScoreRecord::ZoneValue(3, {30, inPercentage});
		Goal::OnGoal()({});
		Now().GoalKickResult(1, {0, 1}, 3, 0);						// whoever hears of the goal first
		Engine::Advance(2);
	};
	int uses = 0;
	UIAbilityProgressTracker::OnManaFullOrLow().Add(mana, [&](bool inHasOne, bool inHasTwo) { uses = inHasOne + inHasTwo; });
	score(80);
	EXPECT_EQ(mana.pTotalMana(), 180);
	EXPECT_EQ(uses, 1);
	score(50);
	EXPECT_EQ(uses, 2);
	for (const bool hasUse : {true, true, false})
		EXPECT_EQ(mana.CanConsumeAbilityAndUse(), hasUse);
	score(99);
	EXPECT_FALSE(mana.CanConsumeAbilityAndUse());
	EXPECT_EQ(mana.pTotalMana(), 99);
	mana.OnMatchExtended();
	EXPECT_EQ(mana.pTotalMana(), 100);
	score(50);
	mana.OnMatchExtended();
	EXPECT_EQ(mana.pTotalMana(), 150);
	mana.OnMatchStart();
	EXPECT_EQ(mana.pTotalMana(), 100);
}
