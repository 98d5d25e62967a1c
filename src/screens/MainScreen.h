#pragma once

#include "app/ConnectivityMonitor.h"
#include "app/GameSignals.h"
#include "ui/GuiPanel.h"

class UISwazzleInventory;

/// What stands over the live pitch until the first kick.
class MainScreen : public GuiPanel
{
public:
	void Hide(bool inAnimate) override;								// the inventory first

	void OnCareerButtonClicked();									// plays the next level
	void OnCareerMapClicked();										// shows all levels
	void OnLeaderBordClicked()										{ mSigShowLeaderboard->Dispatch(true); }
	void OnInventoryBtnClicked();

	DESCRIBE(MainScreen, BASE(GuiPanel), mUISwazzleInventory, TAG(InjectSignal, mSigShowLeaderboard), TAG(InjectSignal, mSigLoadStoreData),
		TAG(InjectSignal, mSigShowNoNetworkMessage), METHOD(OnCareerButtonClicked), METHOD(OnCareerMapClicked), METHOD(OnLeaderBordClicked),
		METHOD(OnInventoryBtnClicked))

protected:
	void Created() override;
	void Started() override;

private:
	void OnInternetStatusChanged(ConnectivityMonitor::Status inStatus);

	Ref<UISwazzleInventory> mUISwazzleInventory;
	Ref<SigShowLeaderboard> mSigShowLeaderboard;
	Ref<SigLoadStoreData> mSigLoadStoreData;
	Ref<SigShowNoNetworkMessage> mSigShowNoNetworkMessage;
};
