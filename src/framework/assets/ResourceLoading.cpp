#include "framework/assets/ResourceState.h"

#include "framework/assets/AsyncLoader.h"
#include "framework/core/UtBehaviour.h"
#include "framework/log/KDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Builtin.h"

// Loads and what they are given back by. A resource stays while somebody uses it, or a bundle in use needs it.

static constexpr auto cTopic = KDebug::Mask::Resources;

static std::vector<std::shared_ptr<Resource>>& All()
{
	return ResourceState::Get().mResources;
}

std::shared_ptr<Resource> ResourceManager::Find(const std::string& inKey)
{
	for (const auto& resource : All())
		if (EqualsIgnoringCase(resource->pKey(), inKey))
			return resource;
	return nullptr;
}

std::shared_ptr<Resource> ResourceManager::GetResource(const std::string& inKey)
{
	const auto found = Find(inKey);
	return found && found->pIsLoaded() ? found : nullptr;
}

std::shared_ptr<Resource> ResourceManager::GetLoadingResource(const std::string& inKey)
{
	const auto found = Find(inKey);
	return found && !found->pIsLoaded() ? found : nullptr;
}

static std::shared_ptr<Resource> Join(std::shared_ptr<Resource> inFound, const std::string& inKey, bool inIsAddress, ResourceType inType, const LoadOptions& inOptions)
{
	if (!inFound)
		inFound = All().emplace_back(std::make_shared<Resource>(inKey, inIsAddress, inType, inOptions.mDownloadOnly));
	inFound->mImmortal |= inOptions.mDontDestroyOnLoad;
	return inFound;
}

void ResourceManager::Load(const std::string& inPath, ResourceCallback inCallback, ResourceType inType, LoadOptions inOptions)
{
	if (inPath.empty())
	{
		KDebug::LogError("Error! Trying to load an asset from an empty path.", cTopic);
		return inCallback(ResourceEvent::ERROR, inPath, {});
	}
	KDebug::Log("Loading : " + inPath, cTopic);
	const std::string key = GetKey(inPath);
	Join(Find(key), key, false, inType, inOptions)->AddAsset(inPath, inType, std::move(inCallback), inOptions.mDependencies);
}

void ResourceManager::LoadURL(const std::string& inAddress, ResourceCallback inCallback, ResourceType inType, LoadOptions inOptions)
{
	KDebug::Log("LoadURL : " + inAddress, cTopic);
	if (inAddress.empty())
	{
		KDebug::LogWarning("Trying to load a empty/null url.");
		return inCallback(ResourceEvent::ERROR, inAddress, {});
	}
	Join(Find(inAddress), inAddress, true, inType, inOptions)->AddAsset(inAddress, inType, std::move(inCallback), false);
}

std::shared_ptr<Resource> ResourceManager::Obtain(const std::string& inBundle)
{
	const auto resource = Join(Find(inBundle), inBundle, false, ResourceType::AssetBundle, {});
	resource->Read();
	return resource;
}

void ResourceManager::CheckAll()
{
	const auto resources = All();
	for (const auto& resource : resources)
		resource->Check();
}

void ResourceManager::Forget(const Resource& inResource)
{
	std::erase_if(All(), [&](const auto& r) { return r.get() == &inResource; });
}

void ResourceManager::Unload(const std::string& inPath, bool inForce, bool inWithLoadedObjects, bool inWithDependencies)
{
	AsyncLoader::pInstance().StartRoutine(UnloadAtFrameEnd(inPath, inForce, inWithLoadedObjects, inWithDependencies));
}

Routine ResourceManager::UnloadAtFrameEnd(std::string inPath, bool inForce, bool inWithLoadedObjects, bool inWithDependencies)
{
	co_await EndOfFrame{};
	const auto resource = Find(GetKey(inPath));
	if (!resource)
		co_return;
	resource->RemoveUser(inPath);
	if (!inWithDependencies && (inForce || resource->pRefCount() == 0))
		resource->KeepDependencies();
	if (inForce)
	{
		Forget(*resource);
		resource->EndRequests("it was unloaded by force");
		resource->Free(inWithLoadedObjects);
	}
	FreeUnneeded(inWithLoadedObjects);
}

static bool IsNeeded(const Resource& inResource)
{
	if (inResource.pRefCount() > 0 || !inResource.pIsLoaded())
		return true;
	return std::any_of(All().begin(), All().end(), [&](const auto& other) {
		return other.get() != &inResource && other->Needs(inResource) && (other->pRefCount() > 0 || !other->pIsLoaded());
	});
}

void ResourceManager::FreeUnneeded(bool inWithLoadedObjects)
{
	const auto resources = All();
	for (const auto& resource : resources)
		if (!IsNeeded(*resource))
		{
			KDebug::Log("Unloaded : " + resource->pKey(), cTopic | KDebug::Mask::UpdateManager);
			Forget(*resource);
			resource->Free(inWithLoadedObjects);
		}
}

Routine ResourceManager::FreeAtFrameEnd()
{
	co_await EndOfFrame{};
	ResourceState::Get().mIsFreeing = false;
	FreeUnneeded(true);
}

void ResourceManager::FreeLater()
{
	if (!std::exchange(ResourceState::Get().mIsFreeing, true))
		AsyncLoader::pInstance().StartRoutine(FreeAtFrameEnd());
}

bool ResourceManager::ReleaseBundleData(const std::string& inBundle)
{
	const auto resource = GetResource(inBundle);
	if (!resource || !resource->pBundle())
		return false;
	resource->ReleaseData();
	return true;
}

static Routine FreeUnusedAssets()
{
	co_await Seconds{1.0f};
	KDebug::Log("Unloading Unused assets, Game will freeze for a while", cTopic);
	Bundle::FreeUnused();
}

void ResourceManager::UnloadUnusedAssets()
{
	UtBehaviour::RunCoroutine(FreeUnusedAssets());
}

bool ResourceManager::MarkImmortal(const std::string& inPath)
{
	if (inPath.empty())
		KDebug::LogWarning("Trying to immortalize an empty/null path", cTopic);
	const auto resource = inPath.empty() ? nullptr : Find(GetKey(inPath));
	if (resource)
		resource->mImmortal = true;
	return resource != nullptr;
}

bool ResourceManager::Kill(const std::string& inPath)
{
	if (inPath.empty())
		KDebug::LogWarning("Trying to kill an empty/null path", cTopic);
	const auto resource = inPath.empty() ? nullptr : Find(GetKey(inPath));
	return resource && resource->RemoveWaiting(inPath);
}

void ResourceManager::KillAllLoads()
{
	KDebug::Log("========== KillAllLoads ================", cTopic);
	const auto resources = All();
	for (const auto& resource : resources)
		if (!resource->mImmortal && resource->pWaitsForOthers())
			resource->EndRequests("the scene changes");
	UtBehaviour::StopAll();
}

Asset ResourceManager::LoadAssetFromBundle(const std::string& inPath)
{
	if (inPath.empty())
	{
		KDebug::LogError("Trying to load from null/empty path", cTopic);
		return {};
	}
	KDebug::Log("LoadAssetFromBundle : path : " + inPath, cTopic);
	const auto resource = GetResource(GetBundleName(inPath));
	if (resource && resource->pBundle())
		return resource->pBundle()->Find(GetAssetName(inPath));
	KDebug::LogError("Could not find asset : \"" + inPath + "\". Make sure the bundle is loaded before calling this function.", cTopic);
	return {};
}

Asset ResourceManager::LoadFromResources(const std::string& inName)
{
	const auto& bundle = ResourceState::Get().mResourceBundle;
	Asset asset = bundle ? bundle->Find(inName) : Asset();
	if (!asset)
		asset = Builtin::Find(inName);
	if (!asset)
		KDebug::LogError("Could not find resource : " + inName + " in Resources folder", cTopic);
	return asset;
}

ByteView ResourceManager::GetBytes(const std::string& inPath, bool inIsUrl)
{
	const auto resource = GetResource(inIsUrl ? inPath : GetKey(inPath));
	if (!resource)
		KDebug::LogError("This function must be called after asset has been loaded " + inPath);
	else if (resource->pType() == ResourceType::Text || resource->pBundle())
		KDebug::LogError(Format("IMPLEMENT FUNCTIONALITY FOR TYPE {0} asset name : {1}", resource->pType(), inPath));
	else
		return resource->pBytes();
	return {};
}

bool ResourceManager::IsAssetLoaded(const std::string& inPath)
{
	const auto resource = GetResource(GetKey(inPath));
	return resource && resource->WasDelivered(inPath);
}

void ResourceManager::Dump(TextWriter& inFile)
{
	const auto list = [&](bool inLoaded, const char* inNone, const char* inStart, const char* inEnd) {
		std::string lines;
		for (const auto& resource : All())
			if (resource->pIsLoaded() == inLoaded)
				lines += resource->pKey() + ", " + std::to_string(resource->pRefCount()) + "\n";
		inFile.Line(lines.empty() ? inNone : inStart + lines + inEnd);
	};
	list(true, "==========No Assets Loaded assets================", "==========Loaded assets start===============\n", "==========Loaded assets end================");
	list(false, "==========No Assets waiting to load================", "==========Loading assets start===============\n", "==========Loading assets end================");
}
