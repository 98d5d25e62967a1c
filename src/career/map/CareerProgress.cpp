#include "career/map/CareerProgress.h"

#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

#include <algorithm>

namespace
{
	std::vector<MatchInfo>& Stored()								{ return PlayerIOManager::UserData().pCareerProgress(); }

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

bool CareerProgress::IsBagAwarded(int inLevel)
{
	const auto level = std::ranges::find(Stored(), inLevel, &MatchInfo::index);
	return level != Stored().end() && level->bagAwarded;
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
}
