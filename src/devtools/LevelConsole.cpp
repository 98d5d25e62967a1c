#include "devtools/LevelConsole.h"

#include "career/map/CareerMap.h"
#include "devtools/UiConsole.h"
#include "framework/core/TarrowFSM.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "modes/levels/CareerModeMatch.h"
#include "platform/scene/Scenes.h"
#include "player/profile/UserData.h"

REGISTER(LevelConsole)

bool LevelConsole::OnExecute(const Words& inArgs, const std::string&)
{
	const std::string& name = inArgs.front();
	if (name == "unlock" || name == "lock")
		UnlockAll(inArgs, name == "unlock");
	else if (name == "name")
	{
		if (const AssetOf<ScenarioData> scenario = StageManager::GetScenarioData())
			UiConsole::WriteLine(scenario.pName());
		else
			UiConsole::WriteLine("No free kick is on.");
	}
	else if (name == "max" && inArgs.size() == 2)
		SetProgress(Whole(inArgs[1]));
	else if (name == "complete")
	{
		if (const Ref<CareerModeMatch> match = Scenes::First<CareerModeMatch>(); match && TarrowFSM::pCurrentStateName() == States::CareerMode)
			match->CompleteLevel();
		else
			UiConsole::WriteLine("No level is on.");
	}
	else if (name == "fail")
		FailLevel();
	else
		Refuse(inArgs);
	return true;
}

void LevelConsole::UnlockAll(const Words& inArgs, bool inUnlock)
{
	if (inArgs.size() != 2)
		return UiConsole::WriteLine("Invalid number of args. Usage level unlock all/levelNum");
	if (inArgs[1] != "all")
		return Refuse(inArgs);
	StageManager::UnlockAllMatches(inUnlock);
	UiConsole::WriteLine(inUnlock ? "Unlocked all levels." : "Locked all levels.");
}

void LevelConsole::SetProgress(int inLevels)
{
	std::vector<MatchInfo> progress;
	const auto levels = static_cast<int>(CareerMap::MapSlots().size());		// none until the map has been made
	for (int i = 0; i < (levels > 0 ? std::min(inLevels, levels) : inLevels); ++i)
		progress.push_back({.highScore = 1, .matchBalls = {true, true, true}, .matchID = CareerMap::GetMatchIDByIndex(i), .stageID = CareerMap::GetStageByIndex(i), .index = i + 1});
	if (UserData* profile = UserData::pInstance())
		profile->pCareerProgress() = progress;
	StageManager::CurrentStageMatchInfo(std::move(progress));
}

void LevelConsole::FailLevel()
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	IQuest* quest = quests ? quests->pCurrentQuest() : nullptr;
	if (!quest)
		return Log::Error("Error!! Either QuestManager.Instance or QuestManager.Instance.pCurrentQuest is null.");
	quests->QuestEventTotalGoals(0);
	quests->QuestEventTotalScore(0);
	quest->OnStarsCollect(0);
	quest->OnUpdateStatus({0, 0, 0});
	if (const RoundData* round = quest->GetRoundData())
	{
		for (int i = 0; i < round->_NumberOfShots(); ++i)
			StageManager::matchStateData().MissedKickResult();
		for (const QuestCollectData& item : round->_CollectData())
			quest->OnItemCollect(item.collectibleType, 0);
	}
	const Ref<MatchLogic> match = Scenes::First<MatchLogic>();
	if (!match)
		return Log::Error("Error!! Could not find component of type SinglePlayerLogic");
	match->EndMatchWithDelay(0.0f);
}
