#include "screens/MainScreen.h"

#include "app/NoPlayFlowManager.h"
#include "app/TarrowFSM.h"
#include "career/CareerModeMatch.h"
#include "modes/SwazzleManager.h"

REGISTER(MainScreen)

void MainScreen::Created()
{
	if (const Ref<NoPlayFlowManager> flow = SwazzleManager::pNoPlayFlowManager())
		flow->GetMainScreen(*this);
	GuiPanel::Created();
}

void MainScreen::OnCareerButtonClicked()
{
	CareerModeMatch::SetCurrentChapter(1);
	CareerModeMatch::SetCareerModeLevelAndRound(1, SwazzleManager::NextRotationLevel());
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::CareerMode);
}
