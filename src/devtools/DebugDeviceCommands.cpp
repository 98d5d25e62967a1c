#include "app/start/LevelInit.h"
#include "devtools/DebugConsole.h"
#include "devtools/MemDump.h"
#include "devtools/UiConsole.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/MobileUtilities.h"
#include "framework/util/Utilities.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/render/Graphics.h"
#include "platform/scene/Scenes.h"

namespace
{
	using Words = IConsole::Words;

	void DeviceInfo(DebugConsole&, const Words&)
	{
		const DeviceFacts device = Device::Get().pFacts();
		const std::string text = Format("Model : {0}\n Graphics Memory : {1}\n RAM(Vantor API) : {2}\n graphicsDeviceName : {3}\n graphicsDeviceType : {4}\n graphicsDeviceVendor : {5}",
			device.mModel, device.mGraphicsMemory, device.mMemory, device.mGraphicsCard, Graphics::pHasScreen() ? "OpenGL" : "None", device.mGraphicsVendor);
		UiConsole::WriteLine(text);
		Log::Info(text);
	}

	void SetFrameRate(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() < 2)
			return IConsole::Refuse(inWords);
		Time::pFrameRate(static_cast<int>(ParseWhole(inWords[1]).value_or(0)));
		UiConsole::WriteLine(Format("Target Frame Rate set to : {0}", Time::pFrameRate()));
	}

	void Dump(DebugConsole&, const Words&)
	{
		TextWriter file(FilePath(Place::Persistent, "Dump.txt"));
		ResourceManager::Dump(file);
		if (const Ref<LevelInit> level = Scenes::First<LevelInit>(true))
			level->Dump(file);
	}

	void DumpMemory(DebugConsole&, const Words& inWords)			{ MemDump::WriteToFile(inWords.size() == 2 ? inWords[1] : std::string()); }

	void DeletePreferences(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() < 2)
		{
			Preferences::DeleteAll();
			return UiConsole::WriteLine("Deleted all PlayerPrefs.");
		}
		const std::string& key = inWords[1];
		if (!Preferences::Has(key))
			return UiConsole::WriteLine("Could not find " + key + " in PlayerPrefs.");
		Preferences::Delete(key);
		UiConsole::WriteLine("Deleted " + key + " from PlayerPrefs.");
	}

	void LoadScene(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return UiConsole::WriteLine("Error!! Invalid number of args. Enter scene name to load.");
		ResourceManager::LoadScene(inWords[1]);
	}

	void Unload(DebugConsole&, const Words& inWords)
	{
		const int64_t before = MobileUtilities::GetGCMemory();
		if (inWords.size() > 1)
			ResourceManager::Unload(inWords[1], true);
		Bundle::FreeUnused();
		UiConsole::WriteLine("Unloaded unused assets, : " + Utilities::FormatBytes(std::abs(MobileUtilities::GetGCMemory() - before)));
	}

	void ChangeVariants(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 3)
			return UiConsole::WriteLine("Invalid no of args, Usage dbg variant add/rm variantName");
		if (EqualsIgnoringCase(inWords[1], "add"))
			ResourceManager::AddVariant(inWords[2]);
		else if (EqualsIgnoringCase(inWords[1], "rm"))
			ResourceManager::RemoveVariant(inWords[2]);
		else if (EqualsIgnoringCase(inWords[1], "cls"))
			ResourceManager::ClearVariants();
		std::string text = "Updated varients : ";
		for (const std::string& variant : ResourceManager::pVariants())
			text += variant + ", ";
		UiConsole::WriteLine(text);
		Log::Info(text);
	}

	void ListDefaultAssets(DebugConsole&, const Words&)
	{
		const auto versions = ResourceManager::GetDefaultVersionList();
		if (!versions)
			return DebugConsole::Tell("Default assets not found");
		std::string text = "Default assets : \n";
		for (const auto& [asset, version] : *versions)
			text += asset + " : " + version + "\n";
		DebugConsole::Tell(text);
	}

	/// Preferences that count by being there. The web service and the loader read them at their start.
	void SwitchPreference(const Words& inWords, const char* inKey, const char* inText)
	{
		if (inWords.size() != 2)
			return IConsole::Refuse(inWords);
		const bool isOn = inWords[1] == "on";
		isOn ? Preferences::SetWhole(inKey, 0) : Preferences::Delete(inKey);
		UiConsole::WriteLine(Format("{0}{1}", inText, isOn));
	}

	void UseLocalTime(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() < 2)
			return IConsole::Refuse(inWords);
		const bool isOn = inWords[1] == "on";
		isOn ? Preferences::SetWhole("UseLocalTime", 1) : Preferences::Delete("UseLocalTime");
		UiConsole::WriteLine(isOn ? "Using local time." : "Use Server time.");
	}
}

const std::vector<DebugCommand> cDeviceCommands{
	{"DeviceInfo", &DeviceInfo, true},
	{"tfr", &SetFrameRate},
	{"dump", &Dump, true},
	{"memdump", &DumpMemory},
	{"dpp", &DeletePreferences},
	{"localtime", &UseLocalTime},
	{"load", &LoadScene},
	{"s3", [](DebugConsole&, const Words& inWords) { SwitchPreference(inWords, "s3", "Loading from s3 : "); }},
	{"wsdbg", [](DebugConsole&, const Words& inWords) { SwitchPreference(inWords, "wsdebug", "Web Service Debug enabled? : "); }},
	{"wsalt", [](DebugConsole&, const Words& inWords) { SwitchPreference(inWords, "wsalt", "Web Service alt Debug enabled? : "); }},
	{"unload", &Unload},
	{"variant", &ChangeVariants, true},
	{"defassets", &ListDefaultAssets, true},
	{"ba", &ListDefaultAssets, true},
};
