#include "app/ScenarioList.h"

#include "avatar/AvatarManager.h"
#include "avatar/PrototypePlayer.h"
#include "match/ScenarioLogic.h"

REGISTER(ScenarioList)

void ScenarioList::Started()
{
	_ScenarioLogic->OnScenarioComplete.Add(*this, &ScenarioList::HandleOnScenarioComplete);
	AvatarManager::pCurrentPlayer(_Player);
	Play(0);
}

void ScenarioList::Play(int inIndex)
{
	mIndex = inIndex;
	_ScenarioLogic->Initialize(_Scenarios.at(static_cast<size_t>(inIndex)), nullptr, false, false);
}

void ScenarioList::HandleOnScenarioComplete(ScenarioLogic&, bool, bool)
{
	StopRoutines();
	if (mGoesOn)
		StartRoutine(WaitForNext());
}

Routine ScenarioList::WaitForNext()
{
	co_await RealSeconds{nextSequenceDelay};
	Play((mIndex + 1) % static_cast<int>(_Scenarios.size()));
}
