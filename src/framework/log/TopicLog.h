#pragma once

#include "platform/core/EnumNames.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"

#include <string>

/// How urgent a message is, compared by its number.
enum class LogPriority : int32_t { Always = 0, Low = 10, Mid = 50, High = 100, None = 1000 };

/// What both logs have in common: a threshold, and topics that pass below it. `Topics` is a flags enumeration.
template <class Topics>
class TopicLog
{
public:
	using Mask = Topics;
	using Priority = LogPriority;

	static void		LogWarning(std::string_view inText, Mask inMask = Mask::None, Priority inPriority = Priority::Mid)
	{
		if (CanLog(inMask, inPriority))
			::Log::Warning(inText);
	}
	static void		LogError(std::string_view inText, Mask inMask = Mask::None, Priority inPriority = Priority::High)
	{
		if (CanLog(inMask, inPriority))
			::Log::Error(inText);
	}
	/// Always written, whatever the settings.
	static void		LogException(std::string_view inMessage, Priority = Priority::High)			{ ::Log::Write(LogKind::Exception, inMessage); }
	static void		LogException(const std::exception& inError, Priority = Priority::High)		{ ::Log::Write(LogKind::Exception, inError.what()); }

	static bool		CanLog(Mask inMask, Priority inPriority)		{ return inPriority >= pPriority() || Shares(inMask); }

	static Mask		pMask()											{ return Current().mDebugMask; }
	static Priority	pPriority()										{ return Current().mLogPriority; }
	static void		pPriority(Priority inPriority)					{ Current().mLogPriority = inPriority; }

	static void		AddMask(Mask inMask)							{ SetMask(Number(pMask()) | Number(inMask)); }
	static void		RemoveMask(Mask inMask)							{ SetMask(Number(pMask()) & ~Number(inMask)); }
	static void		ClearMask()										{ SetMask(0); }

	/// Topics by name, in any case, or by number: "gameplay, ui". Those before a wrong one stay added.
	static void		AddMask(const std::string& inMask);
	/// Topics by number: "1,64".
	static void		AddMaskFromArray(const std::string& inMask);

	/// "Resources, UI", or "None".
	static std::string MaskText(Mask inMask);

protected:
	static bool		Shares(Mask inMask)								{ return (Number(inMask) & Number(pMask())) != 0; }

private:
	struct Settings { Priority mLogPriority = Priority::High; Mask mDebugMask = Mask::None; };

	static Settings& Current()										{ return State<Settings>(); }
	static int32_t	Number(Mask inMask)								{ return static_cast<int32_t>(inMask); }
	static void		SetMask(int32_t inMask)							{ Current().mDebugMask = static_cast<Mask>(inMask); }
};

/// A set of topics: `TDDebug::Mask::UI | TDDebug::Mask::Sound`.
#define LOG_TOPICS(Topics) constexpr Topics operator|(Topics a, Topics b) { return static_cast<Topics>(static_cast<int32_t>(a) | static_cast<int32_t>(b)); }
