#include "career/play/CareerProgress.h"

#include "app/profile/PlayerIOManager.h"
#include "career/play/CareerModeUtility.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"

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

void CareerProgress::CatchUp(int inLevels)
{
	std::vector<MatchInfo>& progress = Stored();
	const int levels = std::min(inLevels, TotalLevels());
	if (std::ssize(progress) >= levels)
		return;
	while (std::ssize(progress) < levels)
		progress.push_back(Won(static_cast<int>(std::ssize(progress)), 1));
	for (const MatchInfo& level : progress)							// who has played there needs no gate any more
		OpenGate(static_cast<Stage>(level.stageID));
	Keep();
}

bool CareerProgress::RecordWin(int inLevel, int inScore)
{
	if (inLevel < 0 || inLevel >= TotalLevels())
		return false;
	CatchUp(inLevel);
	std::vector<MatchInfo>& progress = Stored();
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
	if (!IsGateOpen(inStage))
		PlayerIOManager::UserData().pUnlockedGates().push_back(EnumName(inStage));
}

void CareerProgress::FillChapters()
{
	GSCareerLevelProgress::Chapter chapter;							// all levels belong to the first one
	for (const MatchInfo& level : Stored())
		chapter.levels.push_back({static_cast<int>(level.highScore)});
	if (std::ssize(chapter.levels) < CareerModeUtility::GetNumberOfLevelsForChapter(1))
		chapter.levels.push_back({});								// the next one to play
	UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters = {chapter};
}
