#include "framework/device/GameDataConfig.h"

#include "framework/assets/ResourceManager.h"
#include "framework/device/TypedTexts.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/data/DataAsset.h"

namespace
{
	struct Variables
	{
		std::optional<OrderedMap<std::string, std::string>> mVars;	// none until a file was loaded, or failed to
		bool mConfigsUpdated = false;
		Event<> OnReady, OnConfigVariablesUpdated;
	};

	Variables& Current()		{ return State<Variables>(); }

	const std::string* Find(const std::string& inKey)
	{
		if (GameDataConfig::HasVariable(inKey))
			return &Current().mVars->at(inKey);
		TDDebug::LogWarning("GameDataConfig : Either instance is null or the key \"" + inKey + "\" is not found. Returning default");
		return nullptr;
	}

	template <class T>
	T Get(const std::string& inKey, const T& inDefault)
	{
		const std::string* text = Find(inKey);
		return text ? ReadAs<T>(*text).value_or(inDefault) : inDefault;
	}

	template <class T>
	std::vector<T> GetList(const std::string& inKey, const std::vector<T>& inDefault)
	{
		const std::string* text = Find(inKey);
		return text ? ReadListAs<T>(*text) : inDefault;
	}
}

bool		GameDataConfig::pIsReady()											{ return Current().mVars.has_value(); }
void		GameDataConfig::OnUpdateAvailable(const std::string&)				{ Current().mConfigsUpdated = true; }
bool		GameDataConfig::HasVariable(const std::string& inKey)				{ return pIsReady() && Current().mVars->contains(inKey); }
Event<>&	GameDataConfig::OnReady()											{ return Current().OnReady; }
Event<>&	GameDataConfig::OnConfigVariablesUpdated()							{ return Current().OnConfigVariablesUpdated; }

int			GameDataConfig::GetInt(const std::string& inKey, int inDefault)							{ return Get(inKey, inDefault); }
float		GameDataConfig::GetFloat(const std::string& inKey, float inDefault)						{ return Get(inKey, inDefault); }
std::string	GameDataConfig::GetString(const std::string& inKey, const std::string& inDefault)		{ return Get(inKey, inDefault); }
bool		GameDataConfig::GetBool(const std::string& inKey, bool inDefault)						{ return Get(inKey, inDefault); }

std::vector<std::string>	GameDataConfig::GetStringArray(const std::string& inKey, const std::vector<std::string>& inDefault)	{ return GetList(inKey, inDefault); }
std::vector<int>			GameDataConfig::GetIntArray(const std::string& inKey, const std::vector<int>& inDefault)			{ return GetList(inKey, inDefault); }
std::vector<float>			GameDataConfig::GetFloatArray(const std::string& inKey, const std::vector<float>& inDefault)		{ return GetList(inKey, inDefault); }
std::vector<uint8_t>		GameDataConfig::GetBoolArray(const std::string& inKey, const std::vector<uint8_t>& inDefault)		{ return GetList(inKey, inDefault); }

void GameDataConfig::mXmlLoadEventHandler(ResourceEvent inEvent, const std::string& inPath, const Asset& inText)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;

	std::optional<GameDataConfig> file;
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load file : " + inPath);
	else
	{
		const TextAsset* text = inText ? inText.As<TextAsset>() : nullptr;
		file = Utilities::DeserializeFromXml<GameDataConfig>(text ? text->mText : "", inPath);
		ResourceManager::Unload(inPath);
	}

	auto& variables = Current().mVars.emplace();
	if (!file)
		return;														// empty: every key gives its default
	for (const std::string& entry : file->ConfigVariables)
	{
		const size_t colon = entry.find(':');
		variables[entry.substr(0, colon)] = colon == std::string::npos ? "" : entry.substr(colon + 1);
	}
	OnReady()();
	if (Current().mConfigsUpdated && OnConfigVariablesUpdated().pHasListeners())
	{
		OnConfigVariablesUpdated()();
		Current().mConfigsUpdated = false;
	}
}
