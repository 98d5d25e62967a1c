#pragma once

#include "platform/core/Routine.h"
#include "platform/scene/SceneObject.h"
#include "services/updates/UiPrefetchManager.h"

/// The start-up of builds that download their content: fetches it, then the catalogue and the sounds, then the main scene.
class UiStartup : public Component
{
public:
	void	OnGameVersionUpdateChecked(bool inIsMajorUpdate, bool inIsMinorUpdate);		// with a major one the game doesn't start
	void	OnResourceManagerReady();
	void	OnPrefetchStateChanged(UiPrefetchManager::State inState);
	void	OnUpdated(bool inSuccess);
	void	OnLoginComplete(bool inSuccess);
	void	OnConfigReady(bool)										{ }
	Routine	DoLogin()												{ co_await NextFrame{}; }
	void	ShowReloadPopup();
	void	OnClickReloadScene();

	DESCRIBE(UiStartup, _MainSceneName, _MaxWaitTime, _GSReconnectCheckDelay, _PopUpPanel, METHOD(OnClickReloadScene), METHOD(ShowReloadPopup))

protected:
	void	Created() override;
	void	Started() override;
	void	Frame() override;

private:
	std::string _MainSceneName = "mainscene";
	float _MaxWaitTime = 30.0f, _GSReconnectCheckDelay = 5.0f;		// seconds
	Ref<SceneObject> _PopUpPanel;									// offers to begin anew
	int mConfigFailures = 0;
};
