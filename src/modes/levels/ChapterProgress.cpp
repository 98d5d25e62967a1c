#include "modes/levels/ChapterProgress.h"

#include "modes/levels/CareerModeUtility.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

#include <algorithm>

namespace
{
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

	/// Lists the level that can be played once this one is won: the next one, or the first of the next chapter.
	void OpenAfter(int inChapter, int inLevel)
	{
		if (inLevel < CareerModeUtility::GetNumberOfLevelsForChapter(inChapter))
			Level(inChapter, inLevel + 1);
		else if (CareerModeUtility::GetNumberOfLevelsForChapter(inChapter + 1) > 0)
			Level(inChapter + 1, 1);
	}
}

bool ChapterProgress::RecordLevel(int inChapter, int inLevel, int inScore)
{
	int& best = Level(inChapter, inLevel).score;
	const bool isNew = best == 0;
	best = std::max(best, inScore);
	OpenAfter(inChapter, inLevel);
	UserData::Save();
	return isNew;
}

void ChapterProgress::FillChapters()
{
	Level(1, 1);
	OpenAfter(1, std::min(SwazzleManager::LevelCompleted(), CareerModeUtility::GetNumberOfLevelsForChapter(1)));
}

int ChapterProgress::OpenChapters()
{
	return std::min({static_cast<int>(std::ssize(Chapters())), CommonData::GetInt("maxCareerModeChaptersAllowed", 6), std::max(UserData::mPlayer().arenaTier, 1)});
}
