#include "career/chapters/CareerMapStateLogic.h"

#include "app/flow/NoPlayFlowManager.h"
#include "career/chapters/UiCareerLevelSelection.h"
#include "career/play/CareerModeMatch.h"
#include "modes/levels/SwazzleManager.h"
#include "presentation/sound/AudioGameplayController.h"
#include "screens/menu/UiMainMenu.h"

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
