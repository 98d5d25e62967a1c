#include "career/play/CareerProgress.h"

#include "app/profile/PlayerIOManager.h"
#include "career/play/CareerModeUtility.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "modes/levels/SwazzleManager.h"

#include <algorithm>

static constexpr int cBalls = 3;									// for each level

namespace
{
	MatchInfo Won(int inLevel, int inBalls)
	{
		MatchInfo info;
		for (int ball = 0; ball < cBalls; ++ball)
			info.matchBalls.push_back(Value(ball < inBalls));
		info.index = info.matchID = inLevel;
		info.stageID = static_cast<int>(StageManager::GetStageByIndex(inLevel));
		return info;
	}

	std::vector<MatchInfo>& Stored()								{ return PlayerIOManager::UserData().pCareerProgress(); }

	std::vector<GSCareerLevelProgress::Chapter>& Chapters()			{ return UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters; }

	GSCareerLevelProgress::Level& Level(int inChapter, int inLevel)
	{
		if (std::ssize(Chapters()) < inChapter)
			Chapters().resize(static_cast<size_t>(inChapter));
		auto& levels = Chapters()[static_cast<size_t>(inChapter - 1)].levels;
		if (std::ssize(levels) < inLevel)
			levels.resize(static_cast<size_t>(inLevel));
		return levels[static_cast<size_t>(inLevel - 1)];
	}

	void AddGate(Stage inStage)
	{
		std::vector<std::string>& open = PlayerIOManager::UserData().pUnlockedGates();
		if (std::ranges::find(open, EnumName(inStage)) == open.end())
			open.push_back(EnumName(inStage));
	}

	/// The profile changed; the map looks at a copy.
	void Keep()
	{
		StageManager::CurrentStageMatchInfo(Stored());
		UserData::Save();
	}
}

int CareerProgress::PlayedLevels()									{ return static_cast<int>(std::ssize(StageManager::CurrentStageMatchInfo())); }
int CareerProgress::TotalLevels()									{ return QuestManager::Instance() ? QuestManager::Instance()->GetTotalQuestMatches() : 0; }
int CareerProgress::CurrentLevel()									{ return std::max(std::min(PlayedLevels(), TotalLevels() - 1), 0); }
bool CareerProgress::IsAllUnlocked()								{ return StageManager::UnlockAllMatches(); }

bool CareerProgress::RecordWin(int inLevel, int inScore)
{
	if (inLevel < 0 || inLevel >= TotalLevels())
		return false;
	std::vector<MatchInfo>& progress = Stored();
	while (std::ssize(progress) < inLevel)							// a developer has opened all
		progress.push_back(Won(static_cast<int>(std::ssize(progress)), 1));
	const int stars = static_cast<int>(CareerModeUtility::GetStarForLevelWithScore(1, inLevel + 1, inScore));
	MatchInfo won = Won(inLevel, std::clamp(stars, 1, cBalls));
	won.highScore = static_cast<uint32_t>(std::max(inScore, 0));
	const bool isNew = inLevel == std::ssize(progress);
	if (isNew)
		progress.push_back(won);
	else if (MatchInfo& best = progress[static_cast<size_t>(inLevel)]; won.highScore > best.highScore)
	{
		if (won.CountBalls() < best.CountBalls())
			won.matchBalls = best.matchBalls;
		won.bagAwarded = best.bagAwarded;
		best = won;
	}
	Keep();
	return isNew;
}

void CareerProgress::SetBagAwarded(int inLevel)
{
	const auto level = std::ranges::find(Stored(), inLevel, &MatchInfo::index);
	if (level != Stored().end())
		level->bagAwarded = true;
}

bool CareerProgress::IsGateOpen(Stage inStage)
{
	const std::vector<std::string>& open = PlayerIOManager::UserData().pUnlockedGates();
	return IsAllUnlocked() || inStage == StageManager::GetStageByIndex(0) || std::ranges::find(open, EnumName(inStage)) != open.end();
}

void CareerProgress::OpenGate(Stage inStage)
{
	AddGate(inStage);
	UserData::Save();
}

// Chapters -----------------------------------------------------------------------------------------------------------

bool CareerProgress::RecordLevel(int inChapter, int inLevel, int inScore)
{
	int& best = Level(inChapter, inLevel).score;
	const bool isNew = best == 0;
	best = std::max(best, inScore);
	UserData::Save();
	return isNew;
}

void CareerProgress::FillChapters()
{
	Level(1, std::clamp(SwazzleManager::LevelCompleted() + 1, 1, std::max(CareerModeUtility::GetNumberOfLevelsForChapter(1), 1)));
}

void CareerProgress::TakeOver()
{
	int number = 0;
	for (const MatchInfo& level : Stored())
	{
		Level(1, ++number).score = static_cast<int>(level.highScore);
		AddGate(static_cast<Stage>(level.stageID));
	}
}
