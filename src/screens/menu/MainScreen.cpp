#include "screens/menu/MainScreen.h"

#include "framework/core/TarrowFSM.h"
#include "match/NextLevel.h"
#include "modes/wardrobe/UISwazzleInventory.h"
#include "platform/animation/AnimationController.h"
#include "platform/ui/Button.h"
#include "platform/ui/Names.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "screens/menu/NoPlayFlowManager.h"
#include "screens/menu/UiMainMenu.h"
#include "screens/profile/PlayerMedalsUpdater.h"
#include "screens/profile/UiFacebookNotifyPopup.h"
#include "screens/profile/UiPlayerNamePopup.h"
#include "services/friends/UIProfilePictureBase.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"

REGISTER(MainScreen)

void MainScreen::Created()
{
	if (const auto flow = Scenes::First<NoPlayFlowManager>())
		flow->GetMainScreen(*this);
	GuiPanel::Created();
}

void MainScreen::Started()
{
	GuiPanel::Started();
	ConnectivityMonitor::AddListener(CallbackTo<&MainScreen::OnInternetStatusChanged>(*this));
	UiMainMenu::AddListener(CallbackTo<&MainScreen::OnMainMenuShown>(*this));
	UiPlayerNamePopup::OnPlayerNameChanged().Add(*this, &MainScreen::HandlePlayerNameChanged);
	UserData::OnPlayerPicIsUpdated().Add(*this, [this](const AssetOf<Texture>&) { UpdatePlayerPic(); });
	FacebookManager::Instance().OnLogin.AddOnce(*this, &MainScreen::OnFBLogin);
	FacebookManager::Instance().OnGetUserData.AddOnce(*this, &MainScreen::OnFBUserData);
}

/// The platform's store can be asked once there is a network.
void MainScreen::OnInternetStatusChanged(ConnectivityMonitor::Status inStatus)
{
	if (inStatus != ConnectivityMonitor::Status::Online)
		return;
	ConnectivityMonitor::RemoveListener(CallbackTo<&MainScreen::OnInternetStatusChanged>(*this));
	mSigLoadStoreData->Dispatch("store_data_Plumvane.json");
}

void MainScreen::Show(bool inAnimate)
{
	GuiPanel::Show(inAnimate);
	if (_Animator)
		_Animator->Trigger(_InAnimName);
}

void MainScreen::Hide(bool inAnimate)
{
	if (mUISwazzleInventory)
		mUISwazzleInventory->Hide(true);
	GuiPanel::Hide(inAnimate);
}

// The player ---------------------------------------------------------------------------------------------------------

void MainScreen::OnMainMenuShown()
{
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenLoaded.AddOnce(*this, &MainScreen::OnScreenLoaded);
	TryShowFBPopUp();
}

void MainScreen::OnScreenLoaded(MainScreenType inType)
{
	if (inType == MainScreenType::MAINMENU)
		RefreshScreen();
}

void MainScreen::RefreshScreen()
{
	PlayerCard::FillRecord();
	UpdatePlayerPic();
	HandlePlayerNameChanged(UserData::GetName());
	if (_PlayerMedals)
		_PlayerMedals->UpdateMedals();
}

void MainScreen::UpdatePlayerPic()
{
	if (_ProfilPic)
		_ProfilPic->ShowLocalPlayer();
}

void MainScreen::HandlePlayerNameChanged(const std::string& inName)	{ WriteText(playerName, Names::AsWritten(inName)); }

// The social network -------------------------------------------------------------------------------------------------

void MainScreen::CheckFBLogin(bool)									{ ShowPart(FBButton, !FacebookManager::pIsLoggedIn()); }

void MainScreen::TryShowFBPopUp()
{
	if (UiFacebookNotifyPopup::CanShow())
		UserNotifyManager::AddUserNotifyActionList(Callback<>::Free(&UiFacebookNotifyPopup::ShowPopup), UserNotifyManager::PriorityOf("Facebook_Login"));
}

void MainScreen::OnFBLogin(bool inSuccess)
{
	FacebookManager::Instance().OnLogin.Remove(*this, &MainScreen::OnFBLogin);
	UiLoadingCursor::Show(false);
	CheckFBLogin(inSuccess);
	if (inSuccess)
		GuiManager::ShowConnectedToFBMessage();
}

void MainScreen::OnFBUserData(std::optional<FacebookManager::User> inUser)
{
	FacebookManager::Instance().OnGetUserData.Remove(*this, &MainScreen::OnFBUserData);
	if (inUser)
		HandlePlayerNameChanged(inUser->FirstName + " " + inUser->LastName);
}

// Buttons ------------------------------------------------------------------------------------------------------------

void MainScreen::OnInventoryBtnClicked()
{
	if (ConnectivityMonitor::pIsInternetAvailable())
		mUISwazzleInventory->Show(true);
	else
		mSigShowNoNetworkMessage->Dispatch();
}

void MainScreen::OnCareerButtonClicked()
{
	NextLevel::Get().mReturn();
}

void MainScreen::OnMenuBtnClicked()
{
	NextLevel::Get().mShowMenus(false);
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::MainMenu);		// whose logic opens it
}
