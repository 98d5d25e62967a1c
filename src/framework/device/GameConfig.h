#pragma once

#include "platform/data/DataAsset.h"

/// Names of scenes by tag, and keys of preferences: the built-in resource "GameConfig".
class GameConfig : public DataAsset
{
public:
	static constexpr const char* Mask = "DebugMask";
	static constexpr const char* LogPriority = "LogPriority";
	static constexpr const char* Guestkey = "UNIQUE_ID";
	static constexpr const char* GuestCreatedkey = "GuestAccCrtd";
	static constexpr const char* FBLinked = "FB_Linked";
	static constexpr const char* LocalTimeKey = "UseLocalTime";
	static constexpr const char* UserCreated = "UserCreated";
	static constexpr const char* OneSignaluserID = "OneSignalID";
	static constexpr const char* TotalStreakKey = "TotalStreakKey";
	static constexpr const char* DefaultLanguage = "ENGLISH";
	static constexpr const char* PushNotifPermissionChangedKey = "PNPCK";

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
