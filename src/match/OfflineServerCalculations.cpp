#include "match/OfflineServerCalculations.h"

#include "framework/device/GameDataConfig.h"
#include "match/MatchScoreRecord.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"

namespace
{
	constexpr const char* cEventEntered = "EneterInEvent";
	constexpr const char* cEventNotified = "EventsLocalNotifSet";
	constexpr size_t cBalls = 3;
	constexpr int cSecondsPerHour = 3600;
}

/// One for the win, the others for a good score.
static std::vector<uint8_t> BallsFor(int inScore)
{
	const float target = StageManager::GetScoreForAllBalls();
	const auto reaches = [&](float inPart) { return target > 0.0f && inScore >= std::lround(target * inPart); };
	return {true, reaches(0.5f), reaches(1.0f)};
}

static void Enter(const MatchScoreRecord& inRecord, const std::vector<uint8_t>& inBalls)
{
	UserData* profile = UserData::pInstance();
	if (!profile || inRecord.matchID < 0)
		return;
	std::vector<MatchInfo> progress = profile->pCareerProgress();
	const size_t id = static_cast<size_t>(inRecord.matchID);
	if (id >= progress.size())
		progress.resize(id + 1);
	MatchInfo& match = progress[id];
	match.matchID = inRecord.matchID;
	match.stageID = inRecord.StageInt();
	match.index = StageManager::currentMatch();
	match.matchBalls.resize(cBalls, Value(false));
	CareerPrize& prize = State<CareerPrize>();
	int cash = 0;
	for (size_t i = 0; i < cBalls; ++i)
		if (inBalls[i] != 0 && !match.matchBalls[i].AsBool())
		{
			match.matchBalls[i] = true;
			cash += CommonData::GetInt("careerBallCash", 20);
		}
	prize.mCash += cash;
	profile->AddSoftCurrency(cash);
	if (const int score = inRecord.Score(); score > static_cast<int>(match.highScore))
	{
		profile->AddScore(score - static_cast<int>(match.highScore));
		match.highScore = static_cast<uint32_t>(score);
	}
	profile->pCareerProgress() = std::move(progress);
	const LocalPlayerData& player = UserData::mPlayer();
	const int experience = player.xp, level = player.level;			// as he last saw them: goals of lost matches count, too
	if (!std::exchange(prize.mIsWon, true))
		UserData::AddData(PlayerCard::cCareerWon, UserData::GetInt(PlayerCard::cCareerWon, 0) + 1);
	PlayerCard::FillRecord();
	prize.mExperience += player.xp - experience;
	prize.mHasNewLevel = prize.mHasNewLevel || player.level > level;

	const Date now = ServerTime::pCurrentTime();
	if (!UserData::HasKey(cEventEntered))
		UserData::AddData(cEventEntered, Dates::Text(now.PlusSeconds(static_cast<double>(GSConfiguration::pWeeklyLBReset()))));
	const int hours = GameDataConfig::GetInt("EventNotificationTimer", 24);
	if (!UserData::HasKey(cEventNotified) && hours > 0)
		UserData::AddData(cEventNotified, Dates::Text(now.PlusSeconds(static_cast<double>(hours * cSecondsPerHour))));
}

CareerPrize& OfflineServerCalculations::Prize()						{ return State<CareerPrize>(); }
void OfflineServerCalculations::EnterWin(const MatchScoreRecord& inSoFar)	{ Enter(inSoFar, BallsFor(inSoFar.Score())); }

void OfflineServerCalculations::MatchFinish(const Callback<const std::vector<uint8_t>&, bool>& inCallback, const MatchScoreRecord& inMatchScoreRecord)
{
	std::vector<uint8_t> balls(cBalls);
	if (const Ref<QuestManager> quests = QuestManager::Instance())
	{
		quests->UpdateQuestStatus();
		if (quests->GetCurrentQuestStatus())
		{
			balls = BallsFor(inMatchScoreRecord.Score());
			Enter(inMatchScoreRecord, balls);
		}
	}
	inCallback(balls, true);
}
