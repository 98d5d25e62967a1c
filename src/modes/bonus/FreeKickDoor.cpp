#include "modes/bonus/FreeKickDoor.h"

#include "framework/util/TimeUtilities.h"
#include "modes/bonus/FreeKickManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(FreeKickDoor)

void FreeKickDoor::Started()
{
	const Ref<FreeKickManager> kicks = FreeKickManager::pInstance();
	if (!kicks || !kicks->HasMatches(_IsMiniGame))
		return pObject().pActive(false);
	(_IsMiniGame ? kicks->OnActivateMiniGame : kicks->OnActivateFreeKick).Add(*this, &FreeKickDoor::HandleOnActivated);
	(_IsMiniGame ? kicks->onMiniGameTimerUpdate : kicks->onFreeKickTimerUpdate).Add(*this, &FreeKickDoor::HandleOnTimer);
	kicks->RecoverTimer();
}

void FreeKickDoor::HandleOnActivated(bool inHasToWait)
{
	ShowPart(_Time, inHasToWait);
	ShowPart(_Free, !inHasToWait);
	if (const Ref<TDWidget> button = _IsMiniGame ? Ref<TDWidget>() : Get<TDWidget>())
		button->SetDisabled(inHasToWait, false);
}

void FreeKickDoor::HandleOnTimer(double inSeconds)
{
	WriteText(_Time, TimeUtilities::GetTimerString(static_cast<int>(std::max(inSeconds, 0.0))));
}

void FreeKickDoor::OnClick()
{
	if (const Ref<FreeKickManager> kicks = FreeKickManager::pInstance())
		kicks->Enter(_IsMiniGame);
}
