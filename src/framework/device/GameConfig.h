#pragma once

#include "platform/data/DataAsset.h"

/// Names of scenes by tag, and keys of preferences: the built-in resource "GameConfig".
class GameConfig : public DataAsset
{
public:
	static constexpr const char* Mask = "DebugMask";
	static constexpr const char* LogPriority = "LogPriority";
	static constexpr const char* UserCreated = "UserCreated";
	static constexpr const char* TotalStreakKey = "TotalStreakKey";

	struct SceneNames
	{
		std::string _Tag, _Default, _Mobile;
		DESCRIBE(SceneNames, _Tag, _Default, _Mobile)
	};
	using AssetNames = SceneNames;

	static Ref<GameConfig> pInstance();
	static std::string GetSceneName(const std::string& inTag);		// empty, with an error line, when there is none

	std::vector<SceneNames> _Scenes;
	std::vector<AssetNames> _Assets;

	DESCRIBE(GameConfig, _Scenes, _Assets)
};
