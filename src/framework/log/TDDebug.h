#pragma once

#include "framework/log/TopicLog.h"

enum class TDDebugMask : int32_t
{
	None = 0, Resources = 1, Prefetching = 2, UpdateManager = 4, Facebook = 8, Ads = 16, WebService = 32, UI = 64, Analytics = 128,
	Authetication = 256, Sale = 512, Tournament = 1024, Notifications = 2048, Purchases = 4096, KOTournament = 8192, Sound = 16384,
	UserData = 32768, Gameplay = 65536, Friends = 131072, Networking = 262144, Optimization = 524288, Social = 1048576,
	UserNotify = 2097152, Achievements = 4194304, VFX = 8388608
};
LOG_TOPICS(TDDebugMask)

/// The game's log. With the first settings only errors appear, and messages of enabled topics.
class TDDebug : public TopicLog<TDDebugMask>
{
public:
	/// "Gameplay - Log : text"
	static void Log(std::string_view inText, Mask inMask = Mask::None, Priority inPriority = Priority::Low)
	{
		if (CanLog(inMask, inPriority))
			::Log::Info(MaskText(inMask) + " - Log : " + std::string(inText));
	}

	using TopicLog::CanLog;
	/// Whether a topic is enabled, whatever the threshold: ask before you compose a long text.
	static bool CanLog(Mask inMask)									{ return Shares(inMask); }
};
