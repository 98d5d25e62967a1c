#include "modes/bonus/FreeKickDoor.h"

#include "modes/bonus/FreeKickManager.h"
#include "platform/core/Dates.h"
#include "platform/core/Text.h"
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
	const TimeSpan left = TimeSpan::FromSeconds(std::max(inSeconds, 0.0));
	WriteText(_Time, left.Hours() > 0 ? Format("{0}:{1:00} h", left.Hours(), left.Minutes()) : Format("{0}:{1:00}", left.Minutes(), left.Seconds()));
}

void FreeKickDoor::OnClick()
{
	if (const Ref<FreeKickManager> kicks = FreeKickManager::pInstance())
		kicks->Enter(_IsMiniGame);
}
