#pragma once

#include "career/map/CareerProgress.h"
#include "match/NextLevel.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Random.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/UserData.h"

/// Gives the player money, and some levels, arenas and matches that he has won.
inline void BeginLate()
{
	SwazzleManager::Instance().userData.AddCurrency(50000);
	UserData::mPlayer().SetCurrency(50000, 50000);
	UserData::mPlayer().SetArenaTier(Random::Whole(1, 4), false);
	for (int levels = Random::Whole(0, 80); levels > 0; --levels)
	{
		LevelRoad::Played() = LevelRoad::Next();
		LevelRoad::Skip();
	}
	std::vector<MatchInfo>& career = UserData::pInstance()->pCareerProgress();
	career.resize(static_cast<size_t>(Random::Whole(0, 15)));
	for (int i = 0; i < std::ssize(career); ++i)
	{
		MatchInfo& match = career[static_cast<size_t>(i)];
		match.matchID = match.index = i;
		match.matchBalls = {true, Random::Whole(0, 2) == 1, Random::Whole(0, 2) == 1};
		CareerProgress::OpenGate(static_cast<Stage>(i / 5));
	}
	NextLevel::Get().mGoOn();
}
