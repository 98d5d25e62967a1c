#include "framework/assets/ResourceState.h"

#include "framework/assets/AsyncLoader.h"
#include "framework/assets/LoadingScreen.h"
#include "framework/assets/ProductSettings.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/core/UtBehaviour.h"
#include "framework/log/KDebug.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/render/Graphics.h"

// From one scene to the next, behind the loading screen.

namespace
{
	constexpr auto cTopic = KDebug::Mask::Resources;
	constexpr float cSettlingTime = 0.25f;							// seconds between a scene's first frame and its event
	constexpr int cFirstPictures = 10;								// the camera isn't there yet, nor are the players dressed
	constexpr int cMostFrames = 60;									// where no pictures come

	/// Real time: a game that was left in a pause gets its event too.
	Routine TellWhenSettled()
	{
		const int64_t firstFrame = Time::pFrame(), firstPicture = Graphics::pNumbers().mPictures;
		co_await RealSeconds{cSettlingTime};
		while (Graphics::pHasScreen() && Graphics::pNumbers().mPictures < firstPicture + cFirstPictures && Time::pFrame() < firstFrame + cMostFrames)
			co_await NextFrame{};									// slow machines
		Bundle::FreeUnused();
		ResourceState::Get().mIsSceneLoading = false;
		const std::string scene = ResourceManager::pCurrentScene();
		ResourceManager::OnSceneLoadedEvent()(scene);
	}

	/// Each one who waits for a scene hears of the next that comes; only the wanted one counts.
	void OnSceneLoaded(const std::string& inScene)
	{
		ResourceState& state = ResourceState::Get();
		for (int waiting = std::exchange(state.mWaitingForScene, 0); waiting > 0; --waiting)
			if (inScene == state.mCurrentScene)
			{
				KDebug::Log("OnScene Loaded : " + inScene + " " + ToText(Time::pReal()), cTopic);
				UtBehaviour::RunCoroutine(TellWhenSettled());
			}
	}

	void TryAgain(const std::string& inScene)
	{
		ResourceState& state = ResourceState::Get();
		if (state.mAssetBundleManifest)
			return ResourceManager::LoadScene(inScene);
		state.OnReady.Add(Callback<>::Free([inScene] { ResourceManager::LoadScene(inScene); }));
		state.mManifestTries = 0;
		AsyncLoader::LoadManifest();
	}

	/// Nothing comes of the change: the old scene goes on.
	void GiveUp(const std::string& inScene)
	{
		KDebug::LogError("Failed to load the scene " + inScene, cTopic);
		ResourceState& state = ResourceState::Get();
		state.mIsSceneLoading = false;
		state.mCurrentScene = Scenes::pCurrent();
		if (state.mUiLoadingScreen)
			state.mUiLoadingScreen->Destroy();
		ResourceManager::OnFileMissing()(Callback<>::Free([inScene] { TryAgain(inScene); }), Scenes::pCurrent() != "Startup");
	}

	void OnStreamedLevelLoaded(ResourceEvent inEvent, const std::string& inScene, const Asset&)
	{
		if (inEvent == ResourceEvent::PROGRESS || inScene != ResourceManager::pCurrentScene())
			return;
		if (inEvent == ResourceEvent::ERROR || !Assets::Find(inScene + "/" + inScene, AssetKind::Scene))
			return GiveUp(inScene);
		Scenes::Load(inScene);
		UtBehaviour::RunCoroutine(TellWhenSettled());
	}

	void LoadLevelAsync(const std::string& inScene)
	{
		if (ResourceManager::IsBundledLevel(inScene))
		{
			if (!ResourceState::Get().mAssetBundleManifest)			// nobody knows what it needs
				return GiveUp(inScene);
			KDebug::Log("Loading scene as a bundle : " + inScene, cTopic);
			return ResourceManager::Load(inScene, ResourceCallback::Free(&OnStreamedLevelLoaded), ResourceType::AssetBundle);
		}
		KDebug::Log("Loading scene directly : " + inScene, cTopic);
		++ResourceState::Get().mWaitingForScene;
		Scenes::Load(inScene);
	}
}

void ResourceManager::ListenToScenes()
{
	++ResourceState::Get().mWaitingForScene;
	Scenes::OnLoaded().Add(Callback<const std::string&>::Free(&OnSceneLoaded));
}

void ResourceManager::LoadScene(const std::string& inScene)
{
	KDebug::Log("Loading Scene : " + inScene, cTopic);
	OnLoadSceneRequested()(inScene);
	ResourceState& state = ResourceState::Get();
	state.mIsSceneLoading = true;
	state.mLastScene = std::exchange(state.mCurrentScene, inScene);
	ShowLoadingScreen();
	KillAllLoads();
	ProcessLoadLevel();
}

void ResourceManager::ProcessLoadLevel()
{
	const std::string scene = pCurrentScene();
	KDebug::Log("ProcessLoadLevel : Starting LoadLevelAsync ." + scene, KDebug::Mask::UpdateManager);
	LoadLevelAsync(scene);
}

void ResourceManager::ReloadScene()
{
	KillAllLoads();
	Scenes::Load(pCurrentScene());
}

bool ResourceManager::IsBundledLevel(const std::string& inScene)
{
	const auto settings = ProductSettings::pInstance();
	return !settings || std::find(settings->_NonBundledLevels.begin(), settings->_NonBundledLevels.end(), inScene) == settings->_NonBundledLevels.end();
}

void ResourceManager::ShowLoadingScreen()
{
	ResourceState& state = ResourceState::Get();
	const Asset screen = state.mUiLoadingScreen ? Asset() : LoadFromResources("PfUiLoadingScreen");
	if (!screen)
		return;
	KDebug::Log("Showing Loading Screen", cTopic);
	if (const auto object = Utilities::AddChild({}, screen))
	{
		object->pPersistent(true);
		state.mUiLoadingScreen = object->Below<LoadingScreen>(true);
	}
}

void ResourceManager::DestroyLoadingScreen()
{
	ResourceState::Get().mUiLoadingScreen = nullptr;
}

const std::string& ResourceManager::pCurrentScene()
{
	std::string& scene = ResourceState::Get().mCurrentScene;
	if (scene.empty())
		scene = Scenes::pCurrent();
	return scene;
}

const std::string&			ResourceManager::pLastScene()				{ return ResourceState::Get().mLastScene; }
bool						ResourceManager::pIsSceneLoading()			{ return ResourceState::Get().mIsSceneLoading; }
Ref<LoadingScreen>			ResourceManager::pUiLoadingScreen()			{ return ResourceState::Get().mUiLoadingScreen; }
Event<const std::string&>&	ResourceManager::OnLoadSceneRequested()		{ return ResourceState::Get().OnLoadSceneRequested; }
Event<const std::string&>&	ResourceManager::OnSceneLoadedEvent()		{ return ResourceState::Get().OnSceneLoadedEvent; }
Event<Callback<>, bool>&	ResourceManager::OnFileMissing()			{ return ResourceState::Get().OnFileMissing; }
