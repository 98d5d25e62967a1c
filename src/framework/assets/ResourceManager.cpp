#include "framework/assets/ResourceState.h"

#include "framework/assets/AsyncLoader.h"
#include "framework/assets/ProductSettings.h"
#include "framework/log/KDebug.h"
#include "framework/util/JsonExtensions.h"
#include "framework/util/MobileUtilities.h"
#include "platform/data/Preferences.h"
#include "platform/device/RemoteSettings.h"

// Start-up: the lists of what there is, then the bundle "resources".

namespace
{
	constexpr auto cTopic = KDebug::Mask::Resources;
	constexpr const char* cCachedData = "CachedData";
	constexpr int cManifestTries = 4;

	void ReadCacheMap()
	{
		if (Preferences::Has(cCachedData))
			ResourceState::Get().mCache = FromJson<OrderedMap<std::string, std::string>>(Preferences::Text(cCachedData)).value_or(OrderedMap<std::string, std::string>());
	}

	void TellWhenReady()
	{
		ResourceState& state = ResourceState::Get();
		if (!state.mIsResourceBundleHandled || !state.mIsManifestSettled)
			return;
		KDebug::Log("ResourceManager is Ready.", cTopic);
		state.OnReady.RaiseAndClear();
	}

	Routine AskForManifestAgain(float inSeconds)
	{
		co_await RealSeconds{inSeconds};
		AsyncLoader::LoadManifest();
	}

	void OnManifestLoaded(const AssetOf<Manifest>& inManifest)
	{
		ResourceState& state = ResourceState::Get();
		state.mAssetBundleManifest = inManifest;
		if (!inManifest && ++state.mManifestTries < cManifestTries)
		{
			AsyncLoader::pInstance().StartRoutine(AskForManifestAgain(0.25f * static_cast<float>(1 << state.mManifestTries)));
			return;
		}
		if (!inManifest)
			KDebug::LogError("There is no manifest: bundles are loaded without those that they need", cTopic);
		state.mIsManifestSettled = true;
		TellWhenReady();
	}

	void OnResourceBundleLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle)
	{
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		ResourceState& state = ResourceState::Get();
		if (inEvent == ResourceEvent::COMPLETE)
		{
			KDebug::Log("Resource bundle loaded " + inPath, cTopic);
			state.mResourceBundle = std::dynamic_pointer_cast<Bundle>(inBundle.Load());
		}
		else
			KDebug::LogError("Failed to load Resource bundle : " + inPath, cTopic);
		state.mIsResourceBundleHandled = true;
		TellWhenReady();
	}

	void OnVersionListLoaded(const VersionList* inVersions)
	{
		if (!inVersions)
			return AsyncLoader::LoadVersionList();					// the stored one was damaged and is gone now
		ResourceState& state = ResourceState::Get();
		state.mShippedAssets = ResourceManager::GetDefaultVersionList();
		state.mAssetVersions = *inVersions;
		KDebug::Log("Loading Resources bundle.", cTopic);
		if (!state.mResourceBundle)
			ResourceManager::Load("resources", ResourceCallback::Free(&OnResourceBundleLoaded), ResourceType::AssetBundle);
	}
}

ResourceState& ResourceState::Get()
{
	return State<ResourceState>();
}

void ResourceManager::Init(Callback<> inCallback)
{
	ResourceState& state = ResourceState::Get();
	SetVariant(RemoteSettings::Get("MinMemory", 1000));
	Preferences::SetText("AssetCachedVersion", ProductSettings::GetProductVersion());
	ReadCacheMap();
	if (inCallback)
		state.OnReady.Add(std::move(inCallback));

	if (!AsyncLoader::OnManifestLoadedEvent().pHasListeners())
	{
		ListenToScenes();
		AsyncLoader::OnManifestLoadedEvent().Add(Callback<const AssetOf<Manifest>&>::Free(&OnManifestLoaded));
		AsyncLoader::OnVersionListLoadedEvent().Add(Callback<const VersionList*>::Free(&OnVersionListLoaded));
	}
	AsyncLoader::LoadManifest();
	AsyncLoader::LoadVersionList();
}

bool ResourceManager::pIsReady()
{
	return ResourceState::Get().mAssetVersions.has_value();
}

void ResourceManager::RegisterOnReadyCallback(const Callback<>& inCallback)
{
	if (pIsReady())
		inCallback();
	else if (inCallback)
		ResourceState::Get().OnReady.Add(inCallback);
}

void ResourceManager::UnregisterOnReadyCallback(const Callback<>& inCallback)
{
	ResourceState::Get().OnReady.Remove(inCallback);
}

const std::vector<std::string>& ResourceManager::pVariants()	{ return ResourceState::Get().mVariants; }
void ResourceManager::AddVariant(const std::string& inVariant)	{ ResourceState::Get().mVariants.push_back(inVariant); }
void ResourceManager::ClearVariants()							{ ResourceState::Get().mVariants.clear(); }

void ResourceManager::SetVariant(int inMinMemory)
{
	AddVariant(inMinMemory < MobileUtilities::GetSystemMemory() ? "hd" : "sd");
}

void ResourceManager::RemoveVariant(const std::string& inVariant)
{
	auto& variants = ResourceState::Get().mVariants;
	if (const auto found = std::find(variants.begin(), variants.end(), inVariant); found != variants.end())
		variants.erase(found);
}

const OrderedMap<std::string, std::string>& ResourceManager::pCache()
{
	return ResourceState::Get().mCache;
}

static void StoreCacheMap()
{
	Preferences::SetText(cCachedData, ToJson(ResourceManager::pCache()));
}

void ResourceManager::AddToCache(const std::string& inFile, const std::string& inHash)
{
	KDebug::Log("Adding/updating " + inFile + " to cache with hash " + inHash, cTopic | KDebug::Mask::UpdateManager);
	ResourceState::Get().mCache[inFile] = inHash;
	StoreCacheMap();
}

void ResourceManager::RemoveFromCache(const std::string& inFile)
{
	if (ResourceState::Get().mCache.erase(inFile))
		StoreCacheMap();
}

void ResourceManager::ClearCache()
{
	Preferences::Delete(cCachedData);
}
