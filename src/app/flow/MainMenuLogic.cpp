#include "app/flow/MainMenuLogic.h"

#include "match/StageManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "screens/menu/UiMainMenu.h"

REGISTER(MainMenuLogic)

void MainMenuLogic::Init()
{
	StateBase::Init();
	HideMatchHud();
	if (StageManager::CurrentStageMatchInfo().empty())
		StageManager::CurrentStageMatchInfo(PlayerIOManager::UserData().pCareerProgress());
	if (_MainMenu)
		_MainMenu->Show(true);
}

void MainMenuLogic::DeInit()
{
	StateBase::DeInit();
	ShowMatchHud();
}
