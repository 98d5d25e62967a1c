#pragma once

#include "app/ConnectivityMonitor.h"
#include "app/GameSignals.h"
#include "ui/GuiPanel.h"

/// What stands over the live pitch until the first kick.
class MainScreen : public GuiPanel
{
public:
	void OnCareerButtonClicked();									// plays the next level
	void OnCareerMapClicked();										// shows all levels
	void OnLeaderBordClicked()										{ mSigShowLeaderboard->Dispatch(true); }

	DESCRIBE(MainScreen, BASE(GuiPanel), TAG(InjectSignal, mSigLoadStoreData), TAG(InjectSignal, mSigShowLeaderboard), METHOD(OnCareerButtonClicked),
		METHOD(OnCareerMapClicked), METHOD(OnLeaderBordClicked))

protected:
	void Created() override;
	void Started() override;

private:
	void OnConnectivityChanged(ConnectivityMonitor::Status inStatus);

	Ref<SigLoadStoreData> mSigLoadStoreData;
	Ref<SigShowLeaderboard> mSigShowLeaderboard;
};
