#include "screens/MainMenuLogic.h"

#include "app/PlayerIOManager.h"
#include "match/StageManager.h"
#include "modes/SwazzleGamePlayHud.h"
#include "screens/UiMainMenu.h"

REGISTER(MainMenuLogic)

void MainMenuLogic::Init()
{
	StateBase::Init();
	SwazzleGamePlayHud::Hide();
	for (const Ref<SceneObject>& part : _MatchHud)
		if (part && part->pActive())
		{
			part->pActive(false);
			mHidden.push_back(part);
		}
	if (StageManager::CurrentStageMatchInfo().empty())
		StageManager::CurrentStageMatchInfo(PlayerIOManager::UserData().pCareerProgress());
	if (_MainMenu)
		_MainMenu->Show(true);
}

void MainMenuLogic::DeInit()
{
	StateBase::DeInit();
	for (const Ref<SceneObject>& part : std::exchange(mHidden, {}))
		if (part)
			part->pActive(true);
}
