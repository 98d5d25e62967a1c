#pragma once

#include "platform/core/Callback.h"
#include "platform/data/Asset.h"

enum class ResourceType { Text, AssetBundle, Object, Texture, Video, AudioClip, Pdf, NONE };
enum class ResourceEvent { ERROR, COMPLETE, PROGRESS };

/// What has happened to a load, the path that was asked for, and the asset: only with COMPLETE.
using ResourceCallback = Callback<ResourceEvent, const std::string&, const Asset&>;

/// Loads assets by their path: "bundle/asset".
class ResourceManager
{
public:
	static void Load(const std::string& inPath, ResourceCallback inCallback, ResourceType inType = ResourceType::Object);
};
