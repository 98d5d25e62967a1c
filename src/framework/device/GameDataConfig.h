#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/core/Describe.h"
#include "platform/core/Event.h"

/// The game's variables, which an XML file may supply; nothing loads one yet. Without it, or without the key, the caller's
/// default holds, and a warning says so.
class GameDataConfig
{
public:
	static bool		pIsReady();
	static void		Init(bool inForce)								{ }
	static void		OnUpdateAvailable(const std::string& inAsset);

	static bool			HasVariable(const std::string& inKey);
	static int			GetInt(const std::string& inKey, int inDefault);
	static float		GetFloat(const std::string& inKey, float inDefault);
	static std::string	GetString(const std::string& inKey, const std::string& inDefault);
	static bool			GetBool(const std::string& inKey, bool inDefault);

	// Values with commas between them.
	static std::vector<std::string>	GetStringArray(const std::string& inKey, const std::vector<std::string>& inDefault);
	static std::vector<int>			GetIntArray(const std::string& inKey, const std::vector<int>& inDefault);
	static std::vector<float>		GetFloatArray(const std::string& inKey, const std::vector<float>& inDefault);
	static std::vector<uint8_t>		GetBoolArray(const std::string& inKey, const std::vector<uint8_t>& inDefault);

	static Event<>&	OnReady();
	static Event<>&	OnConfigVariablesUpdated();						// after a load that `OnUpdateAvailable` announced

	/// Takes the file: `ResourceManager::Load(path, ResourceCallback::Free(&GameDataConfig::mXmlLoadEventHandler), ResourceType::Text)`.
	static void		mXmlLoadEventHandler(ResourceEvent inEvent, const std::string& inPath, const Asset& inText);

	std::vector<std::string> ConfigVariables;						// "key:value", as the file has them

	DESCRIBE(GameDataConfig, ConfigVariables)
};
