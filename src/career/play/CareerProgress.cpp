#include "career/play/CareerProgress.h"

#include "career/play/CareerModeUtility.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"

#include <algorithm>

namespace
{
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
}

int CareerProgress::PlayedLevels()									{ return static_cast<int>(std::ssize(StageManager::CurrentStageMatchInfo())); }
int CareerProgress::TotalLevels()									{ return QuestManager::Instance() ? QuestManager::Instance()->GetTotalQuestMatches() : 0; }
int CareerProgress::CurrentLevel()									{ return std::max(std::min(PlayedLevels(), TotalLevels() - 1), 0); }
bool CareerProgress::IsAllUnlocked()								{ return StageManager::UnlockAllMatches(); }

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

/// Lists the level that can be played once this one is won: the next one, or the first of the next chapter.
static void OpenAfter(int inChapter, int inLevel)
{
	if (inLevel < CareerModeUtility::GetNumberOfLevelsForChapter(inChapter))
		Level(inChapter, inLevel + 1);
	else if (CareerModeUtility::GetNumberOfLevelsForChapter(inChapter + 1) > 0)
		Level(inChapter + 1, 1);
}

bool CareerProgress::RecordLevel(int inChapter, int inLevel, int inScore)
{
	int& best = Level(inChapter, inLevel).score;
	const bool isNew = best == 0;
	best = std::max(best, inScore);
	OpenAfter(inChapter, inLevel);
	UserData::Save();
	return isNew;
}

void CareerProgress::FillChapters()
{
	Level(1, 1);
	OpenAfter(1, std::min(SwazzleManager::LevelCompleted(), CareerModeUtility::GetNumberOfLevelsForChapter(1)));
}

int CareerProgress::OpenChapters()
{
	return std::min({static_cast<int>(std::ssize(Chapters())), CommonData::GetInt("maxCareerModeChaptersAllowed", 6), std::max(UserData::mPlayer().arenaTier, 1)});
}
