#include "career/CareerMapStateLogic.h"

#include "app/NoPlayFlowManager.h"
#include "career/CareerModeMatch.h"
#include "career/UiCareerLevelSelection.h"
#include "modes/SwazzleManager.h"
#include "presentation/AudioGameplayController.h"
#include "screens/UiMainMenu.h"

REGISTER(CareerMapStateLogic)

void CareerMapStateLogic::Init()
{
	StateBase::Init();
	UiCareerLevelSelection::ShowCareerLevelSelection(CareerModeMatch::mCurrentChapter());
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->Hide(true);
	if (const Ref<NoPlayFlowManager> flow = SwazzleManager::pNoPlayFlowManager())
		flow->ShowAllMenu(false);
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();
}
