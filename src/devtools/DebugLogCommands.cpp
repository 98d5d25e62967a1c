#include "devtools/DebugConsole.h"
#include "devtools/LogConsole.h"
#include "devtools/SceneObjects.h"
#include "devtools/UiConsole.h"
#include "devtools/UiDebugInfo.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "ui/motion/AnimPlayer.h"

namespace
{
	using Words = IConsole::Words;

	void ChangeMask(DebugConsole&, const Words& inWords)
	{
		const bool isChange = inWords.size() == 3;
		if (isChange)
		{
			const auto number = ParseWhole(inWords[2]);
			if (!number)
				throw std::invalid_argument("\"" + inWords[2] + "\" is no whole number");
			const auto mask = static_cast<TDDebug::Mask>(*number);
			if (inWords[1] == "add")
				TDDebug::AddMask(mask);
			else if (inWords[1] == "remove" || inWords[1] == "rm")
				TDDebug::RemoveMask(mask);
		}
		UiConsole::WriteLine((isChange ? "Updated mask : " : "Current mask : ") + TDDebug::MaskText(TDDebug::pMask()));
	}

	void ChangePriority(DebugConsole&, const Words& inWords)
	{
		using Priority = TDDebug::Priority;
		static constexpr std::pair<std::string_view, Priority> cPriorities[] = {{"all", Priority::Always}, {"a", Priority::Always}, {"high", Priority::High},
			{"h", Priority::High}, {"mid", Priority::Mid}, {"m", Priority::Mid}, {"low", Priority::Low}, {"l", Priority::Low}};
		if (inWords.size() != 2)
			return UiConsole::WriteLine("Invalid aruments. usage : dbg logpriority all/high/mid/low");
		for (const auto& [word, priority] : cPriorities)
			if (word == inWords[1])
				TDDebug::pPriority(priority);
		UiConsole::WriteLine("Logging Priority : " + EnumName(TDDebug::pPriority()));
	}

	void ChooseLogged(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return UiConsole::WriteLine("Invalid aruments. usage : dbg log lwes");
		const auto has = [&](char inLetter) { return inWords[1].find(inLetter) != std::string::npos; };
		if (const Ref<LogConsole> log = LogConsole::pInstance())
		{
			log->_ShowLog = has('l');
			log->_ShowWarning = has('w');
			log->_ShowError = has('e');
			log->_ShowStackTrace = has('s');
		}
	}

	void Save(DebugConsole&, const Words&)
	{
		Preferences::SetWhole("LogPriority", static_cast<int>(TDDebug::pPriority()));
		Preferences::SetText("DebugMask", TDDebug::MaskText(TDDebug::pMask()));
		UiConsole::WriteLine("Saved all debug info.");
	}

	void Clear(DebugConsole&, const Words&)
	{
		Preferences::Delete("LogPriority");
		Preferences::Delete("DebugMask");
		UiConsole::WriteLine("Cleared all debug info.");
	}

	void ShowInfo(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return IConsole::Refuse(inWords);
		for (const Ref<UiDebugInfo>& info : Scenes::All<UiDebugInfo>(true))
			info->pObject().pActive(inWords[1] == "on");
	}

	void ShowInspector(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return UiConsole::WriteLine("Invalid no of arguments, Usage \n dbg so {type}\n r = renderers, c = Cameras");
		SceneObjects::Show(inWords[1]);
	}

	void TraceAnimations(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return IConsole::Refuse(inWords);
		NamedAnim::pDebugAll() = inWords[1] == "on";
		UiConsole::WriteLine(Format("UI Anim Debug enabled? : {0}", NamedAnim::pDebugAll()));
	}

	void Nothing(DebugConsole&, const Words&)						{ }
}

const std::vector<DebugCommand> cLogCommands{
	{"excpt", &Nothing},
	{"exception", &Nothing},
	{"so", &ShowInspector, true},
	{"fr", &ShowInfo},
	{"mask", &ChangeMask},
	{"logpriority", &ChangePriority},
	{"log", &ChooseLogged},
	{"save", &Save},
	{"clear", &Clear},
	{"uianim", &TraceAnimations},
};
