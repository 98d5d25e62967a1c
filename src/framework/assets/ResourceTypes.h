#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Describe.h"
#include "platform/data/Asset.h"

/// How an asset is loaded, and what its callback gets.
enum class ResourceType
{
	Text,															// a `TextAsset`
	AssetBundle,													// the whole `Bundle`
	Object,															// one asset of a bundle: a template, a picture, a record
	Texture,
	Video,															// its bytes, as a `TextAsset`
	AudioClip,														// a `SoundClip`
	Pdf,															// as a video
	NONE															// loaded without an answer
};

enum class ResourceEvent { ERROR, COMPLETE, PROGRESS };

/// What has happened to a load, the path that was asked for, and what was loaded. After any number of PROGRESS events it
/// is called once with COMPLETE or ERROR, perhaps before `Load` returns. The asset is none when its bundle lacks it.
///
///     ResourceManager::Load("mainmenu/Panel - Gameinfo", CallbackTo<&UIGameInfo::HandleLoaded>(*this));
///
/// What the handler still needs to know travels with it: `{*this, [this, slot](auto inEvent, auto& inPath, auto& inAsset) { ... }}`.
using ResourceCallback = Callback<ResourceEvent, const std::string&, const Asset&>;

/// What comes with PROGRESS: `inAsset.As<LoadProgress>()`.
struct LoadProgress : AssetObject
{
	LoadProgress(float inFraction, uint64_t inBytes) : mFraction(inFraction), mBytes(inBytes) { }

	float mFraction;												// 0 to 1
	uint64_t mBytes;												// so far
};

struct LoadOptions
{
	bool mDependencies = true;										// loads the bundles that this one needs, and waits for them
	bool mDontDestroyOnLoad = false;								// a change of scene doesn't end the load
	bool mDownloadOnly = false;										// the answer holds no bundle, sound or bytes
};

/// An entry of the version list.
struct AssetData
{
	std::string hash;												// 32 hexadecimal digits
	uint64_t size = 0;												// bytes

	DESCRIBE(AssetData, hash, size)
};
using VersionList = OrderedMap<std::string, AssetData>;
