#include "modes/levels/CarrerModeStateLogic.h"

#include "match/WayOut.h"
#include "platform/scene/Scenes.h"
#include "presentation/sound/AudioGameplayController.h"

REGISTER(CarrerModeStateLogic)

void CarrerModeStateLogic::Init()
{
	StateBase::Init();
	mCareerModeMatch->Init();
	if (const auto sound = Scenes::First<AudioGameplayController>())
		sound->StopBackgroundMusic();
}

void CarrerModeStateLogic::DeInit()
{
	StateBase::DeInit();
	mCareerModeMatch->DeInit();
}

void CarrerModeStateLogic::OnAwake()
{
	WayOut::Set(States::CareerMode, Callback<>::Free(&CareerModeMatch::Leave));
}
