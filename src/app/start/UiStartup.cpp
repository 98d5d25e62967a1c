#include "app/start/UiStartup.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/Lifetime.h"
#include "framework/core/UtBehaviour.h"
#include "framework/device/GameDataConfig.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/device/Device.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ProductConfig.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/UserData.h"
#include "presentation/effects/QualityManager.h"
#include "ui/motion/UiAnim.h"

REGISTER(UiStartup)

namespace
{
	constexpr int cConfigRetries = 3;								// then the game goes on with what it has

	void LogStep(const std::string& inStep)							{ TDDebug::Log(inStep + " : " + ToText(Time::pReal()), TDDebug::Mask::Optimization, TDDebug::Priority::High); }
}

void UiStartup::Created()
{
	if (_PopUpPanel)
		_PopUpPanel->pActive(false);
	UtBehaviour::Init();
	ServerTime::pSettings().mStartTime = ServerTime::pCurrentTimeLocal();
	LogStep("Awake");
}

void UiStartup::Started()
{
	LogStep("Start");
	Device::Get().NeverSleep(true);
}

void UiStartup::OnGameVersionUpdateChecked(bool inIsMajorUpdate, bool)
{
	LogStep("OnGameVersionUpdateChecked");
	if (inIsMajorUpdate)
		return;
	Time::pFrameRate(ProductConfig::TargetFrameRate);
	if (ResourceManager::pIsReady())
		OnResourceManagerReady();
	else
		ResourceManager::Init(CallbackTo<&UiStartup::OnResourceManagerReady>(*this));
	GSConfiguration::UpdateConfig(CallbackTo<&UiStartup::OnUpdated>(*this));
}

void UiStartup::OnUpdated(bool inSuccess)
{
	if (!inSuccess && ++mConfigFailures <= cConfigRetries)
		GSConfiguration::UpdateConfig(CallbackTo<&UiStartup::OnUpdated>(*this));
}

void UiStartup::OnResourceManagerReady()
{
	LogStep("ResourceManager Ready");
	UiAnimLibrary::Init();
	QualityManager::Init();
	Log::Info("Initing Prefetching");
	UiPrefetchManager::Init();
	UiPrefetchManager::AddStateChangeLister(CallbackTo<&UiStartup::OnPrefetchStateChanged>(*this));
}

void UiStartup::OnPrefetchStateChanged(UiPrefetchManager::State inState)
{
	Log::Info("OnPrefetchStateChanged : " + EnumName(inState) + " " + ToText(Time::pReal()));
	if (inState == UiPrefetchManager::State::Initialized)
		UiPrefetchManager::StartPrefetching();
	if (inState != UiPrefetchManager::State::Done)
		return;
	GameDataConfig::Init(false);
	AudioController::Init();
	if (!ArticleCatalogue::pIsReady())
		ArticleCatalogue::LoadCatalogues("catalogue");
}

void UiStartup::Frame()
{
	if (!ArticleCatalogue::pIsReady() || !AudioController::pIsReady())
		return;
	UiPrefetchManager::RemoveStateChangeLister(CallbackTo<&UiStartup::OnPrefetchStateChanged>(*this));
	UserData::Initialize();
	pEnabled(false);
	ResourceManager::LoadScene(_MainSceneName);
}

void UiStartup::OnLoginComplete(bool inSuccess)
{
	if (inSuccess)
		GSConfiguration::UpdateConfig(CallbackTo<&UiStartup::OnConfigReady>(*this));
}

void UiStartup::ShowReloadPopup()
{
	if (_PopUpPanel)
		return _PopUpPanel->pActive(true);
	TDDebug::LogError("_PopUpPanel reference is missing, reloading the scene without showing the popup", TDDebug::Mask::None, TDDebug::Priority::High);
	OnClickReloadScene();
}

void UiStartup::OnClickReloadScene()
{
	const auto kept = Scenes::All<DontDestroy>(true);
	for (auto object = kept.rbegin(); object != kept.rend(); ++object)
		(*object)->pObject().Destroy();
	Scenes::Reload();
}
