#include "match/PostMatchLogic.h"

#include "match/hud/PostMatchPanel.h"

REGISTER(PostMatchLogic)

void PostMatchLogic::Init()
{
	StateBase::Init();
	HideMatchHud();
	_Panel->Show(true);
}

void PostMatchLogic::DeInit()
{
	StateBase::DeInit();
	ShowMatchHud();
	_Panel->Hide(false);
}
