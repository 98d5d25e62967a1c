#include "screens/MainScreen.h"

#include "app/NoPlayFlowManager.h"
#include "app/TarrowFSM.h"
#include "career/CareerMapLogic.h"
#include "career/CareerModeMatch.h"
#include "modes/SwazzleManager.h"

REGISTER(MainScreen)

void MainScreen::Created()
{
	if (const Ref<NoPlayFlowManager> flow = SwazzleManager::pNoPlayFlowManager())
		flow->GetMainScreen(*this);
	GuiPanel::Created();
}

void MainScreen::Started()
{
	if (ConnectivityMonitor::pIsInternetAvailable())
		OnConnectivityChanged(ConnectivityMonitor::Status::Online);
	else
		ConnectivityMonitor::AddListener(CallbackTo<&MainScreen::OnConnectivityChanged>(*this));
}

/// The store opens as soon as there is a network.
void MainScreen::OnConnectivityChanged(ConnectivityMonitor::Status inStatus)
{
	if (inStatus != ConnectivityMonitor::Status::Online)
		return;
	ConnectivityMonitor::RemoveListener(CallbackTo<&MainScreen::OnConnectivityChanged>(*this));
	if (mSigLoadStoreData)
		mSigLoadStoreData->Dispatch("store_data_Plumvane.json");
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
