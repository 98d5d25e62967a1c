#include "screens/arenas/PlayerArenaUpdater.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextureWidget.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/panels/ScreenParts.h"

REGISTER(PlayerArenaUpdater)
REGISTER(LocalPlayerBuddyCodeUpdater)

void PlayerArenaUpdater::Started()
{
	UserData::OnFacebookLinkedWithBackend().Add(*this, [this] { UpdateArena(); });
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenLoaded.Add(*this, &PlayerArenaUpdater::OnScreenLoaded);
}

void PlayerArenaUpdater::OnScreenLoaded(MainScreenType inScreenType)
{
	if (inScreenType == MainScreenType::MAINMENU)
		UpdateArena();
}

void PlayerArenaUpdater::UpdateArena()
{
	const std::string stage = PlayerCard::StageName();
	WriteText(mCurrentTier, Localization::Text(stage));
	if (mArena)
		ResourceManager::Load("stadiumtiericons/" + stage, {*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset& inIcon) {
			if (inEvent == ResourceEvent::ERROR)
				TDDebug::LogError("Failed to load arena icon at path " + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
			else if (inIcon && inIcon.As<Texture>())
				mArena->pTexture(inIcon);
		}});
}

void LocalPlayerBuddyCodeUpdater::UpdateMyBuddyCodeText()
{
	if (mMyBuddyCodeLabel)
		mMyBuddyCodeLabel->pText(UserData::GetPlayerBuddycodeGS());
	else
		TDDebug::LogError("Error! LocalPlayerBuddyCodeUpdater::mMyBuddyCodeLabel refernce is missing on object " + pObject().pName(), TDDebug::Mask::None,
			TDDebug::Priority::High);
}
