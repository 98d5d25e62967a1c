#pragma once

#include "framework/assets/Resource.h"
#include "platform/core/Event.h"
#include "platform/core/Routine.h"

class LoadingScreen;
class TextWriter;

/// Gets all content: screens, models and data from bundles, texts, pictures and sounds, and the scenes themselves.
///
/// A path is "bundle/asset", or the name of a loose file with its ending. Several loads of one bundle share it; it stays
/// until each of them is given back by `Unload`.
class ResourceManager
{
public:
	/// Reads the lists of what there is. The callback comes when everything can be loaded, also if a list is missing.
	static void Init(Callback<> inCallback);
	static bool pIsReady();											// the version list is there; the callbacks may still wait
	static void RegisterOnReadyCallback(const Callback<>& inCallback);		// at once when `pIsReady`
	static void UnregisterOnReadyCallback(const Callback<>& inCallback);

	// Loading
	static void Load(const std::string& inPath, ResourceCallback inCallback, ResourceType inType = ResourceType::Object, LoadOptions inOptions = {});
	static void LoadURL(const std::string& inAddress, ResourceCallback inCallback, ResourceType inType = ResourceType::Texture, LoadOptions inOptions = {});

	/// Gives one load back, at the end of the frame. What is still on show stays alive.
	static void Unload(const std::string& inPath, bool inForce = false, bool inWithLoadedObjects = true, bool inWithDependencies = true);
	static bool ReleaseBundleData(const std::string& inBundle);		// keeps what was taken from it; the next load reads it again
	static void UnloadUnusedAssets();								// a second later
	static bool MarkImmortal(const std::string& inPath);			// as `LoadOptions::mDontDestroyOnLoad`
	static bool Kill(const std::string& inPath);					// gives a load back that still runs. Its callback ends with its owner
	static void KillAllLoads();										// those that only wait for other bundles end as ERROR; stops the routines of `UtBehaviour`

	// At once, from what is loaded. None, with an error line, when it isn't there.
	static Asset LoadAssetFromBundle(const std::string& inPath);
	template <class T> static AssetOf<T> LoadAssetFromBundle(const std::string& inPath)		{ return Typed<T>(LoadAssetFromBundle(inPath), "There is no asset : " + inPath); }
	static Asset LoadFromResources(const std::string& inName);		// from the bundle "resources" or the built-in resources
	template <class T> static AssetOf<T> LoadFromResources(const std::string& inName)		{ return Typed<T>(LoadFromResources(inName), "Could not find : " + inName + " in Resources folder"); }
	static ByteView GetBytes(const std::string& inPath, bool inIsUrl);
	static bool IsAssetLoaded(const std::string& inPath);			// was delivered, and not given back since
	static std::shared_ptr<Resource> GetResource(const std::string& inKey);
	static std::shared_ptr<Resource> GetLoadingResource(const std::string& inKey);
	static void Dump(TextWriter& inFile);							// what is loaded and loading, with its users

	// Scenes
	static void LoadScene(const std::string& inScene);				// behind the loading screen
	static void ReloadScene();										// without it, and without events
	static void ProcessLoadLevel();									// loads the scene that was asked for
	static bool IsBundledLevel(const std::string& inScene);
	static void ShowLoadingScreen();
	static void DestroyLoadingScreen();								// forgets it; it removes itself
	static Event<const std::string&>& OnLoadSceneRequested();
	static Event<const std::string&>& OnSceneLoadedEvent();
	static Event<Callback<>, bool>& OnFileMissing();				// how to try again; whether the old scene goes on without it
	static const std::string& pCurrentScene();
	static const std::string& pLastScene();
	static bool pIsSceneLoading();
	static Ref<LoadingScreen> pUiLoadingScreen();

	// Variants of bundles, "hd" or "sd", the best first
	static const std::vector<std::string>& pVariants();
	static void SetVariant(int inMinMemory);						// "hd" with more MB than that
	static void AddVariant(const std::string& inVariant);
	static void RemoveVariant(const std::string& inVariant);
	static void ClearVariants();
	static std::string ResolveVariantName(const std::string& inBundle);		// "menu" may become "menu.hd"

	// The cache map: which files are held locally, with their hash
	static const OrderedMap<std::string, std::string>& pCache();
	static void AddToCache(const std::string& inFile, const std::string& inHash);
	static void RemoveFromCache(const std::string& inFile);
	static void ClearCache();										// the stored one
	static bool IsCached(const std::string& inPath, ResourceType inType);
	static bool IsAssetBundleCached(const std::string&)				{ return true; }
	static bool IsUpdateAvailable(const std::string& inPath, ResourceType inType);

	// Versions
	static std::string GetVersionAssetHash(const std::string& inName);		// empty, with an error line, for an unknown one; so the next
	static uint64_t GetAssetSize(const std::string& inName);
	static std::string GetBundledAssetHash(const std::string& inName);		// as shipped
	static bool IsShippedWithApp(const std::string& inPath);
	static const std::optional<OrderedMap<std::string, std::string>>& pShippedAssets();
	static std::optional<OrderedMap<std::string, std::string>> GetDefaultVersionList();
	static std::string GetAssetURL(const std::string& inName);
	static std::vector<std::string> GetAllDependencies(const std::string& inBundle);

	// Paths
	static std::string GetRootAsset(const std::string& inPath);		// "menu" of "menu/Panel"; "data/levels.json" as it is
	static std::string GetBundleName(const std::string& inPath);	// the first part
	static std::string GetBundleNameFromRemoteUrl(const std::string& inAddress);	// the last but one
	static std::string GetAssetName(const std::string& inPath);		// the last
	static ResourceType GetResourceType(const std::string& inPath);	// by its ending
	static bool IsTextAsset(const std::string& inPath)				{ return GetResourceType(inPath) == ResourceType::Text; }
	static std::string ResolvePath(const std::string& inPath, ResourceType inType);	// where it lies

	static constexpr const char* mAssetVersionListFileName = "version_list.json";
	static std::string BundledAssetsAssetName();					// "BundledAssets-Android"

private:
	friend class Resource;

	static void ListenToScenes();
	static std::string GetKey(const std::string& inPath);			// the root without the ending of bundles
	static std::shared_ptr<Resource> Find(const std::string& inKey);	// loaded or loading
	static std::shared_ptr<Resource> Obtain(const std::string& inBundle);	// for a bundle that needs it
	static bool HasManifest();
	static void Forget(const Resource& inResource);
	static void CheckAll();											// one more has arrived, or failed
	static void FreeLater();										// what nobody needs, at the end of the frame
	static void FreeUnneeded(bool inWithLoadedObjects);
	static Routine FreeAtFrameEnd();
	static Routine UnloadAtFrameEnd(std::string inPath, bool inForce, bool inWithLoadedObjects, bool inWithDependencies);

	template <class T>
	static AssetOf<T> Typed(Asset inAsset, const std::string& inMissing)
	{
		if (!inAsset)
			Log::Error(inMissing);
		return inAsset && inAsset.As<T>() ? AssetOf<T>(inAsset) : AssetOf<T>();
	}
};
