#pragma once

#include "framework/core/BaseBehaviour.h"
#include "framework/ioc/Signals.h"
#include "platform/scene/SceneObject.h"
#include "ui/messages/GameSignals.h"

/// From the first frame to the main scene: remote settings, bundles, the profile, the catalogue.
///
/// The binding manager must stand before it in the scene.
class OfflineStartUp : public BaseBehaviour
{
public:
	DESCRIBE(OfflineStartUp, BASE(BaseBehaviour), _RemoteSettingsWaitTime, resourcesDataSo, _MainSceneName, _PopUpPanel, TAG(InjectSignal, mSigEngineReady),
		TAG(InjectSignal, mSigGameLoader), TAG(InjectSignal, mSigAllLoadDone), TAG(InjectSignal, mSigRemoteSetting), TAG(InjectSignal, mSigCheckAppUpdate))

protected:
	void Created() override;
	void Frame() override;
	void AppFocused(bool inFocused) override;

private:
	void OnRemoteSettingsLoaded(bool inFromServer, bool inChanged, int inStatus);
	void OnConfigLoaded(bool);
	void OnResourceManagerReady();
	void OnAllLoadingsDone();

	Ref<SigEngineReady> mSigEngineReady;
	Ref<SigGameLoader> mSigGameLoader;
	Ref<SigAllLoadDone> mSigAllLoadDone;
	Ref<SigRemoteSetting> mSigRemoteSetting;
	Ref<SigCheckAppUpdate> mSigCheckAppUpdate;

	float _RemoteSettingsWaitTime = 5.0f;							// seconds that are left
	AssetOf<ResourcesDataSo> resourcesDataSo;
	std::string _MainSceneName = "mainscene";
	Ref<SceneObject> _PopUpPanel;									// what is seen until then
	bool mResourceMangerInited = false;
	bool isGameLoading = false;
};
