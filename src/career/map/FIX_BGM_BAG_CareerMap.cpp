#include "career/map/FIX_BGM_BAG_CareerMap.h"

#include "framework/core/TarrowFSM.h"
#include "framework/sound/TDBackgroundMusicComponent.h"

REGISTER(FIX_BGM_BAG_CareerMap)

void FIX_BGM_BAG_CareerMap::Created()
{
	bgm = Get<TDBackgroundMusicComponent>();
	Play(false);
}

void FIX_BGM_BAG_CareerMap::Enabled()								{ Play(TarrowFSM::pCurrentStateName() == States::CareerMap); }

void FIX_BGM_BAG_CareerMap::Play(bool inPlays)
{
	if (bgm)
		bgm->pEnabled(inPlays);
}
