#pragma once

#include "framework/assets/ResourceManager.h"
#include "platform/data/Manifest.h"

/// What the sources of `ResourceManager` share.
struct ResourceState
{
	static ResourceState& Get();

	std::vector<std::shared_ptr<Resource>> mResources;				// loaded and loading
	AssetOf<Manifest> mAssetBundleManifest;
	std::shared_ptr<Bundle> mResourceBundle;						// searched before the built-in resources
	bool mIsFreeing = false;										// at the end of this frame

	OrderedMap<std::string, std::string> mCache;
	std::vector<std::string> mVariants;
	std::optional<OrderedMap<std::string, std::string>> mShippedAssets;
	std::optional<VersionList> mAssetVersions;

	// Start-up
	Event<> OnReady;
	bool mIsManifestSettled = false;								// it is there, or nobody asks for it any more
	int mManifestTries = 0;
	bool mIsResourceBundleHandled = false;

	// Scenes
	std::string mCurrentScene, mLastScene;
	bool mIsSceneLoading = false;
	int mWaitingForScene = 0;										// how many want to hear of the next scene
	Ref<LoadingScreen> mUiLoadingScreen;
	Event<const std::string&> OnLoadSceneRequested, OnSceneLoadedEvent;
	Event<Callback<>, bool> OnFileMissing;
};
