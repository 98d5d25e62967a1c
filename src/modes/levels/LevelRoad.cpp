#include "modes/levels/LevelRoad.h"

#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Service.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

#include <algorithm>

namespace
{
	/// In each the levels that are open, also the one behind the last of all, which may be made some day.
	std::vector<GSCareerLevelProgress::Chapter>& Chapters()			{ return UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters; }

	int LevelsIn(int inChapter)										{ return CareerModeUtility::GetNumberOfLevelsForChapter(inChapter); }

	GSCareerLevelProgress::Level& Open(int inChapter, int inLevel)
	{
		if (std::ssize(Chapters()) < inChapter)
			Chapters().resize(static_cast<size_t>(inChapter));
		auto& levels = Chapters()[static_cast<size_t>(inChapter - 1)].levels;
		if (std::ssize(levels) < inLevel)
			levels.resize(static_cast<size_t>(inLevel));
		return levels[static_cast<size_t>(inLevel - 1)];
	}

	void OpenAfter(int inChapter, int inLevel)
	{
		if (inLevel >= LevelsIn(inChapter) && LevelsIn(inChapter + 1) > 0)
			Open(inChapter + 1, 1);
		else
			Open(inChapter, inLevel + 1);
	}

	/// What the arenas allow. Everybody begins in the first one.
	int AllowedChapters()
	{
		return std::min(CommonData::GetInt("maxCareerModeChaptersAllowed", 6), std::max(UserData::mPlayer().arenaTier, 1));
	}
}

LevelRoad::Level& LevelRoad::Played()								{ return State<Level>(); }

LevelRoad::Level LevelRoad::Next()
{
	FillChapters();
	const int number = SwazzleManager::CurrentLevelNo(), chapter = OpenChapters();
	if (const int level = chapter > 1 && number > LevelsIn(1) ? FrontOf(chapter) : 0)
		return {chapter, level, level};
	return {1, SwazzleManager::NextRotationLevel(), number};
}

bool LevelRoad::IsNew()
{
	const Level& level = Played();
	return level.mChapter == 1 ? level.mNumber > SwazzleManager::LevelCompleted() : level.mLevel == FrontOf(level.mChapter);
}

int LevelRoad::NumberAfter()
{
	const Level& level = Played();
	if (level.mNumber != LevelsIn(level.mChapter))
		return level.mNumber + 1;
	return LevelsIn(level.mChapter + 1) > 0 && level.mChapter < AllowedChapters() ? 1 : SwazzleManager::CurrentLevelNo() + 1;
}

int LevelRoad::Place()
{
	int place = Played().mNumber;
	for (int before = 1; before < Played().mChapter; ++before)
		place += LevelsIn(before);
	return place;
}

bool LevelRoad::Win(int inScore)
{
	const Level& level = Played();
	const bool isNew = IsNew();
	int& best = Open(level.mChapter, level.mLevel).score;
	best = std::max(best, inScore);
	if (isNew && level.mChapter == 1)
		SwazzleManager::OnLevelCompleted(level.mLevel);
	else if (isNew)
		++SwazzleManager::Instance().userData.LevelCompleted;
	if (isNew)
		OpenAfter(level.mChapter, level.mLevel);
	return isNew;
}

void LevelRoad::Skip()
{
	if (!IsNew())
		return;
	++SwazzleManager::Instance().userData.LevelCompleted;
	OpenAfter(Played().mChapter, Played().mLevel);
}

void LevelRoad::FillChapters()
{
	const int won = std::min(SwazzleManager::LevelCompleted(), LevelsIn(1));
	Open(1, std::max(won, 1));
	OpenAfter(1, won);
}

int LevelRoad::OpenChapters()
{
	return std::min(static_cast<int>(std::ssize(Chapters())), AllowedChapters());
}

int LevelRoad::FrontOf(int inChapter)
{
	if (std::ssize(Chapters()) != inChapter)
		return 0;
	const int open = static_cast<int>(std::ssize(Chapters().back().levels));
	return open <= LevelsIn(inChapter) ? open : 0;
}

bool LevelRoad::NeedsMedals()
{
	return OpenChapters() < std::ssize(Chapters());
}
