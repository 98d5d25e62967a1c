#include "screens/MainScreen.h"

#include "app/NoPlayFlowManager.h"
#include "app/TarrowFSM.h"
#include "career/CareerMapLogic.h"
#include "career/CareerModeMatch.h"
#include "modes/SwazzleManager.h"
#include "screens/UISwazzleInventory.h"

REGISTER(MainScreen)

void MainScreen::Created()
{
	if (const Ref<NoPlayFlowManager> flow = SwazzleManager::pNoPlayFlowManager())
		flow->GetMainScreen(*this);
	GuiPanel::Created();
}

void MainScreen::Started()
{
	GuiPanel::Started();
	ConnectivityMonitor::AddListener(CallbackTo<&MainScreen::OnInternetStatusChanged>(*this));
}

/// The platform's store can be asked once there is a network.
void MainScreen::OnInternetStatusChanged(ConnectivityMonitor::Status inStatus)
{
	if (inStatus != ConnectivityMonitor::Status::Online)
		return;
	ConnectivityMonitor::RemoveListener(CallbackTo<&MainScreen::OnInternetStatusChanged>(*this));
	mSigLoadStoreData->Dispatch("store_data_Plumvane.json");
}

void MainScreen::Hide(bool inAnimate)
{
	if (mUISwazzleInventory)
		mUISwazzleInventory->Hide(true);
	GuiPanel::Hide(inAnimate);
}

void MainScreen::OnInventoryBtnClicked()
{
	if (ConnectivityMonitor::pIsInternetAvailable())
		mUISwazzleInventory->Show(true);
	else
		mSigShowNoNetworkMessage->Dispatch();
}

void MainScreen::OnCareerButtonClicked()
{
	CareerModeMatch::SetCurrentChapter(1);
	CareerModeMatch::SetCareerModeLevelAndRound(1, SwazzleManager::NextRotationLevel());
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::CareerMode);
}

void MainScreen::OnCareerMapClicked()
{
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::MainMenu);		// so the map opens as from the menu
	CareerMapLogic::Enter();
}
