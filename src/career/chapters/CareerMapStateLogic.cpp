#include "career/chapters/CareerMapStateLogic.h"

#include "career/chapters/UiCareerLevelSelection.h"
#include "match/NextLevel.h"
#include "modes/levels/CareerModeMatch.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/panels/MenuStrip.h"

REGISTER(CareerMapStateLogic)

void CareerMapStateLogic::Init()
{
	StateBase::Init();
	UiCareerLevelSelection::ShowCareerLevelSelection(CareerModeMatch::mCurrentChapter());
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(true);
	NextLevel::Get().mShowMenus(false);
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();
}
