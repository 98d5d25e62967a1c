#include "framework/device/GameConfig.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"

REGISTER(GameConfig)

namespace
{
	struct LoadedConfig
	{
		AssetOf<GameConfig> mAsset;
	};
}

Ref<GameConfig> GameConfig::pInstance()
{
	auto& asset = State<LoadedConfig>().mAsset;
	if (!asset)
		asset = ResourceManager::LoadFromResources<GameConfig>("GameConfig");
	return asset.Get();
}

std::string GameConfig::GetSceneName(const std::string& inTag)
{
	const auto config = pInstance();
	if (inTag.empty())
		TDDebug::LogError("Tag is null or empty. Returning null");
	else if (!config || config->_Scenes.empty())
		TDDebug::LogError("Scenes list is empty. Please populate the necessary data.");
	else
	{
		for (const SceneNames& scene : config->_Scenes)
			if (Utilities::Equals(scene._Tag, inTag))
				return PlatformUtilities::IsMobile() && !scene._Mobile.empty() ? scene._Mobile : scene._Default;
		TDDebug::LogError("Could not find tag : " + inTag);
	}
	return {};
}
