#include "services/updates/UiPrefetchManager.h"

#include "framework/assets/AssetFetching.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/CollectionExtensions.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/ProgressBar.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/updates/UIInitialDownload.h"

REGISTER(UiPrefetchManager)

namespace
{
	constexpr auto cTopic = TDDebug::Mask::Prefetching;

	void Report(const char* inWhat)
	{
		TDAnalyticsManager::SendCustomEvent("Loading", {{"Loading", inWhat}});
	}
}

bool UiPrefetchManager::pPrimaryDone()		{ return !pInstance() || pInstance()->mPrimaryDone; }
bool UiPrefetchManager::pSecondaryDone()	{ return !pInstance() || pInstance()->mSecondaryDone; }

void UiPrefetchManager::Init()
{
	if (const auto manager = pInstance())
	{
		manager->pState(State::Initializing);
		manager->pState(State::Initialized);
	}
}

void UiPrefetchManager::StartPrefetching()
{
	if (const auto manager = pInstance())
		manager->pState(CanPrefetch() && !manager->mPrimaryDone ? State::LoadingXML : State::Done);
}

void UiPrefetchManager::StartSecondaryPrefetching()
{
	if (const auto manager = pInstance())
		manager->pState(CanPrefetch() && !manager->mSecondaryDone ? State::LoadingSecondary : State::DoneSecondary);
}

std::string UiPrefetchManager::GetStatus()
{
	const auto manager = pInstance();
	if (!manager || manager->mAssetList.empty())
		return {};
	return Format("{0}/{1}", manager->mCompletedCount, manager->mCompletedCount + static_cast<int>(manager->mAssetList.size()));
}

void UiPrefetchManager::SetVisibility(bool inVisible)
{
	if (_UiParent)
		_UiParent->pActive(inVisible);
}

void UiPrefetchManager::Created()
{
	BaseBehaviour::Created();
	SetVisibility(false);
	if (pInstance())
		return pObject().pActive(false);
	Current().mInstance = *this;
	ResourceManager::OnLoadSceneRequested().Add(*this, &UiPrefetchManager::OnLevelLoading);
	ResourceManager::OnSceneLoadedEvent().Add(*this, &UiPrefetchManager::OnLevelLoadedEvent);
}

void UiPrefetchManager::Enter(State inState)
{
	switch (inState)
	{
	case State::Initializing:
		TDDebug::Log("Preftching Initializing", cTopic);
		break;
	case State::LoadingXML:
	case State::LoadingSecondary:
		GenerateAssetList();
		break;
	case State::Prefetching:
		Report("AssetBundleLoading Promted");
		TDDebug::Log("Preftching primary", cTopic);
		SetVisibility(true);
		break;
	case State::PrefetchingSecondary:
		TDDebug::Log("Preftching secondary", cTopic);
		break;
	case State::Done:
		TDDebug::Log("Done primary preftching", cTopic);
		SetVisibility(false);
		StopRoutines();
		mPrimaryDone = true;
		break;
	case State::DoneSecondary:
		TDDebug::Log("Done secondary preftching", cTopic);
		Report("AssetBundleLoading ended");
		StopRoutines();
		ResourceManager::OnLoadSceneRequested().Remove(*this, &UiPrefetchManager::OnLevelLoading);
		ResourceManager::OnSceneLoadedEvent().Remove(*this, &UiPrefetchManager::OnLevelLoadedEvent);
		mSecondaryDone = true;
		break;
	case State::Pause:
		TDDebug::Log("Preftching Paused", cTopic);
		break;
	case State::Resume:
		TDDebug::Log("Preftching Resumed", cTopic);
		mState = mPreviousState;
		if (mAssetList.empty())
			FinishPass();
		break;
	default:
		break;
	}
}

/// Texts come with the game's own data.
bool UiPrefetchManager::IsCached(const std::string& inAsset)
{
	const ResourceType type = ResourceManager::GetResourceType(inAsset);
	const std::string name = inAsset.substr(0, inAsset.find('.'));
	if (type == ResourceType::Text || !ResourceManager::IsUpdateAvailable(name, type))
		return true;
	return type == ResourceType::AssetBundle ? ResourceManager::IsAssetBundleCached(name) : ResourceManager::IsCached(name, type);
}

static bool HasCompletedTutorials()
{
	return UserData::mPlayer().publicData.contains("CompletedTutSet");
}

bool UiPrefetchManager::CanBackgroundDownload(const std::string& inBundle) const
{
	if (!GSConfiguration::mCatalog().assetBundles.contains(inBundle))
		TDDebug::LogError("Asset bundle not found for key: " + inBundle);
	return AssetBundleConfig::CanBackgroundDownload(inBundle) && !HasCompletedTutorials();
}

void UiPrefetchManager::GenerateAssetList()
{
	TDDebug::Log("GenerateAssetList", cTopic);
	const bool isPrimary = mState == State::LoadingXML;
	if (const auto& shipped = ResourceManager::pShippedAssets(); shipped && isPrimary)
		for (const auto& [name, hash] : *shipped)
			if (hash != "NA" && !IsCached(name))
				Korvath::AddItemOnce(mAssetList, name);
	for (const auto& [bundle, config] : GSConfiguration::mCatalog().assetBundles)
		if (!IsCached(bundle) && CanBackgroundDownload(bundle) != isPrimary)
			Korvath::AddItemOnce(mAssetList, bundle);

	if (mAssetList.empty())
	{
		Log::Info(EnumName(mState) + " : Either prefetch list is empty or everything is alreay prefetched");
		return FinishPass();
	}
	Log::Info(Format("{0} : Prefetching {1} assets.", mState, static_cast<int>(mAssetList.size())));
	pState(isPrimary ? State::Prefetching : State::PrefetchingSecondary);
	pObject().pActive(true);

	mTotalDownLoadSize = mTotalDownloadedData = 0.0f;
	for (const std::string& name : mAssetList)
		mTotalDownLoadSize += AssetBundleConfig::GetAssetSize(name);
	ShowDownloaded();
	if (HasCompletedTutorials() && !isDownloading && mUIInitialDownload)
		mUIInitialDownload->Show(mTotalDownLoadSize, CallbackTo<&UiPrefetchManager::OnStartDownload>(*this));
	else
		FetchNext();
}

void UiPrefetchManager::OnStartDownload()
{
	Report("AssetBundleLoading Started");
	isDownloading = true;
	if (mUIInitialDownload)
		mUIInitialDownload->Hide(true);
	FetchNext();
}

void UiPrefetchManager::FinishPass()
{
	const bool isPrimary = mState == State::LoadingXML || mState == State::Prefetching;
	if (!isPrimary)
		return pState(State::DoneSecondary);
	pState(State::Done);
	pState(State::LoadingSecondary);
}

void UiPrefetchManager::ShowDownloaded()
{
	const std::string text = Format("{0:0.0}/{1:0.0}MB", mTotalDownloadedData, mTotalDownLoadSize);
	TDDebug::Log("************* : " + text);
	const float part = mTotalDownLoadSize > 0.0f ? mTotalDownloadedData / mTotalDownLoadSize : 0.0f;
	if (mLblDownloadText)
		mLblDownloadText->pText(text);
	if (_ProgressBar)
		_ProgressBar->pValue(part);
	if (_ProgressText)
		_ProgressText->pText(std::to_string(static_cast<int>(part * 100.0f)) + "%");
}

static Routine WaitWhilePaused(Ref<UiPrefetchManager> inManager, Callback<> inThen)
{
	co_await Until{[inManager] { return !inManager || inManager->pState() != UiPrefetchManager::State::Pause; }};
	inThen();
}

void UiPrefetchManager::FetchNext()
{
	if (mState == State::Pause)
		StartRoutine(WaitWhilePaused(*this, CallbackTo<&UiPrefetchManager::FetchNext>(*this)));
	else if (!mAssetList.empty())
		FetchAsset(mAssetList.front(), CallbackTo<&UiPrefetchManager::OnFetched>(*this));
}

/// What can't be downloaded is dropped. Offline the next one waits for the network.
void UiPrefetchManager::OnFetched(bool inSuccess)
{
	if (mAssetList.empty())
		return;
	const std::string name = mAssetList.front();
	mAssetList.erase(mAssetList.begin());
	++mCompletedCount;
	if (inSuccess)
	{
		mTotalDownloadedData += AssetBundleConfig::GetAssetSize(name);
		ShowDownloaded();
	}
	else
		TDDebug::LogException("UiPrefetchManager:Failed to load asset : " + name);

	if (!ConnectivityMonitor::pIsInternetAvailable() && mState != State::Pause)
	{
		pState(State::Pause);
		ConnectivityMonitor::AddListener(CallbackTo<&UiPrefetchManager::OnInternetStatusChanged>(*this));
	}
	if (!mAssetList.empty())
		FetchNext();
	else if (mState != State::Pause)
		FinishPass();
}

void UiPrefetchManager::OnInternetStatusChanged(ConnectivityMonitor::Status inStatus)
{
	if (inStatus != ConnectivityMonitor::Status::Online)
		return;
	ConnectivityMonitor::RemoveListener(CallbackTo<&UiPrefetchManager::OnInternetStatusChanged>(*this));
	if (mState == State::Pause)
		pState(State::Resume);
}

void UiPrefetchManager::OnLevelLoading(const std::string&)
{
	if (mState == State::LoadingSecondary || mState == State::PrefetchingSecondary)
		pState(State::Pause);
}

void UiPrefetchManager::OnLevelLoadedEvent(const std::string&)
{
	if (mState == State::Pause && ConnectivityMonitor::pIsInternetAvailable())
		pState(State::Resume);
}
