#include "match/PostMatchLogic.h"

#include "match/hud/PostMatchPanel.h"
#include "presentation/sound/AudioGameplayController.h"

REGISTER(PostMatchLogic)

void PostMatchLogic::Init()
{
	StateBase::Init();
	HideMatchHud();
	_Panel->Show(true);
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
	{
		sound->PlayWinLooseSound(1);
		sound->PlayBackGroundMusic();								// the crowd has gone with the match
	}
}

void PostMatchLogic::DeInit()
{
	StateBase::DeInit();
	ShowMatchHud();
	_Panel->Hide(false);
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->OnMatchWinLose();
}
