#include "modes/bonus/OwnScoreState.h"

REGISTER(OwnScoreState)

void OwnScoreState::Init()
{
	StateBase::Init();
	HideMatchHud();
}

void OwnScoreState::DeInit()
{
	StateBase::DeInit();
	ShowMatchHud();
}
