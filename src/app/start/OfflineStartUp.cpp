#include "app/start/OfflineStartUp.h"

#include "avatar/figure/PlayerLook.h"
#include "framework/assets/AsyncLoader.h"
#include "framework/assets/RemoteKeys.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/KDebug.h"
#include "framework/util/MobileUtilities.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/device/Device.h"
#include "platform/device/RemoteSettings.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "presentation/effects/QualityManager.h"
#include "services/accounts/TDGooglePlayAchievementManager.h"
#include "ui/panels/GuiManager.h"

REGISTER(OfflineStartUp)

void OfflineStartUp::Created()
{
	BaseBehaviour::Created();
	if (_PopUpPanel)
		_PopUpPanel->pActive(true);
	RemoteSettings::OnCompleted().Add(*this, &OfflineStartUp::OnRemoteSettingsLoaded);
	MobileUtilities::InitAndroid();
}

void OfflineStartUp::Frame()
{
	if (mResourceMangerInited)
		return;
	_RemoteSettingsWaitTime -= Time::pStep();
	if (_RemoteSettingsWaitTime <= 0.0f)
		OnRemoteSettingsLoaded(false, false, 500);					// as if the server had failed
}

void OfflineStartUp::OnRemoteSettingsLoaded(bool inFromServer, bool inChanged, int inStatus)
{
	const auto word = [](bool inValue) { return inValue ? "True" : "False"; };
	Log::Info(Format("wasUpdatedFromServer: {0}, settingsChanged: {1}, serverResponse: {2}", word(inFromServer), word(inChanged), inStatus));
	if (inStatus != -1 && !std::exchange(mResourceMangerInited, true))
		OnConfigLoaded(false);
	mSigRemoteSetting->Dispatch();
}

void OfflineStartUp::OnConfigLoaded(bool)
{
	const std::string key = RemoteKeys::VersionlistHashKey();
	AsyncLoader::VersionListHash() = RemoteSettings::Get(key);
	Log::Info("key: " + key + ", hash: " + AsyncLoader::VersionListHash());
	ResourceManager::Init(CallbackTo<&OfflineStartUp::OnResourceManagerReady>(*this));
}

void OfflineStartUp::OnResourceManagerReady()
{
	UserData::LoadFromLocal();										// before anybody can save another one over it
	UserData::SetPlayerData({});
	UserData::mPlayer().RecordAdjustEvents();
	QualityManager::Init();
	TDGooglePlayAchievementManager::Init();
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	TDAnalyticsManager::SendFunnelEvent(names.GameProgressFunnel, names.ResourceManagerReady);
	Device::Get().NeverSleep(true);
	isGameLoading = true;
	mSigAllLoadDone->AddListener(*this, &OfflineStartUp::OnAllLoadingsDone);
	mSigGameLoader->Dispatch(resourcesDataSo);
}

void OfflineStartUp::OnAllLoadingsDone()
{
	mSigAllLoadDone->RemoveListener(*this, &OfflineStartUp::OnAllLoadingsDone);
	if (!PlayerIOManager::UserData().CustomizationData)
		PlayerLook::DressNewPlayer();
	mSigEngineReady->Dispatch();
	ResourceManager::LoadScene(_MainSceneName);						// ends all loads that still run
}

/// Whoever comes back from the store without the new version is asked again.
void OfflineStartUp::AppFocused(bool inFocused)
{
	const Ref<PopupPanel> popup = GuiManager::HasInstance() ? GuiManager::Instance().popupPanel : nullptr;
	if (inFocused && isGameLoading && !(popup && popup->isShown))		// a question that still waits for its answer stays
		mSigCheckAppUpdate->Dispatch();
}
