#pragma once

#include "framework/log/TopicLog.h"

#include <fmt/format.h>

enum class KDebugMask : int32_t
{
	None = 0, Resources = 1, Prefetching = 2, UpdateManager = 4, Facebook = 8, WebService = 16, Sound = 32, Purchasing = 64, Game = 128,
	Optimization = 256, UI = 512, Tutorials = 1024, Notifications = 2048, Networking = 4096, Video = 8192, Ads = 16384, Analytics = 32768
};
LOG_TOPICS(KDebugMask)

/// The framework's log, with topics of its own. Its lines carry no prefix.
class KDebug : public TopicLog<KDebugMask>
{
public:
	static void Log(std::string_view inText, Mask inMask = Mask::None, Priority inPriority = Priority::Low)
	{
		if (CanLog(inMask, inPriority))
			::Log::Info(inText);
	}
	/// The message, then each element with ", " behind it.
	template <class List> requires requires(const List& l) { l.begin(); l.end(); } && (!std::is_convertible_v<List, std::string_view>)
	static void Log(std::string_view inMessage, const List& inList, Mask inMask = Mask::None, Priority inPriority = Priority::Low)
	{
		if (CanLog(inMask, inPriority))
			::Log::Info(Joined(inMessage, inList));
	}
	using TopicLog::LogError;
	template <class List> requires requires(const List& l) { l.begin(); l.end(); } && (!std::is_convertible_v<List, std::string_view>)
	static void LogError(std::string_view inMessage, const List& inList, Mask inMask = Mask::None, Priority inPriority = Priority::High)
	{
		if (CanLog(inMask, inPriority))
			::Log::Error(Joined(inMessage, inList));
	}

	using TopicLog::CanLog;
	static bool CanLog(Mask inMask)									{ return Shares(inMask) || pPriority() == Priority::Always; }

	static std::string GetStack();									// without the lines of the log itself

	/// One entry of a log that somebody keeps.
	struct DebugLog
	{
		LogKind logType;
		std::string logString;
		std::string stack;
		Mask mask;
		Priority priority;

		DebugLog(std::string inText, std::string inStack, Mask inMask, Priority inPriority, LogKind inKind)
			: logType(inKind), logString(std::move(inText)), stack(std::move(inStack)), mask(inMask), priority(inPriority) { }
	};

private:
	template <class List>
	static std::string Joined(std::string_view inMessage, const List& inList)
	{
		std::string text(inMessage);
		for (const auto& item : inList)
			text += fmt::format("{}, ", item);
		return text;
	}
};
