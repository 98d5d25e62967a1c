#include "screens/profile/PlayerMedalsUpdater.h"

#include "framework/util/TextExtensions.h"
#include "platform/ui/Label.h"
#include "player/backend/GSPVPResults.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "screens/menu/UiMainMenu.h"

REGISTER(PlayerMedalsUpdater)

void PlayerMedalsUpdater::Started()
{
	const auto update = [this] { UpdateMedals(); };
	UserData::OnFacebookLinkedWithBackend().Add(*this, update);
	GSPVPResults::OnProfileDataUpdated().Add(*this, update);
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenLoaded.Add(*this, &PlayerMedalsUpdater::OnScreenLoaded);
}

void PlayerMedalsUpdater::Enabled()
{
	if (mUpdateOnEnable)
		UpdateMedals();
}

void PlayerMedalsUpdater::OnScreenLoaded(MainScreenType inScreenType)
{
	if (inScreenType == MainScreenType::MAINMENU)
		UpdateMedals();
}

void PlayerMedalsUpdater::UpdateMedals()							{ UpdateMedals(UserData::mPlayer().medals); }

void PlayerMedalsUpdater::UpdateMedals(int inMedals)
{
	if (mMedals)
		mMedals->pText(Korvath::ToUSNumber(inMedals));
}
