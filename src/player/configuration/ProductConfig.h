#pragma once

#include "player/configuration/VersionUpdateInfo.h"

#include <optional>

/// Settings of the product that the code reads in many places. Addresses, digest and pattern come from `ProductSettings`.
class ProductConfig
{
public:
	static constexpr bool RunInBackground = false;					// once all downloads are done
	static constexpr int TargetFrameRate = 30;						// of the older start-up
	static constexpr int NotificationFrequency = 1;					// days between two notices of a version that the player has skipped
	static constexpr const char* DebugMask = nullptr;				// topics of the log

	// Endpoints of the web service
	static std::string	Save()										{ return Endpoint("/save"); }
	static std::string	RequestAwardStatus()						{ return Endpoint("/requestAwardStatus"); }
	static std::string	LevelLeaderboard()							{ return Endpoint("/levelLeaderboard"); }
	static std::string	GetUserData()								{ return Endpoint("/getUserByUUID"); }
	static std::string	StoreUserImage()							{ return Endpoint("/uploadUserImage"); }
	static std::string	GetAchievementConfig()						{ return Endpoint("/getAchievementConfig"); }
	static std::string	GetMessages()								{ return Endpoint("/getMessages"); }
	static std::string	KVPGet()									{ return Endpoint("/kvpget"); }
	static std::string	KVPGetKeys()								{ return Endpoint("/kvpGetKeys"); }
	static std::string	KVPDelete()									{ return Endpoint("/kvpdelete"); }

	static std::string	DataPath();									// of downloads
	static std::string	ConsolePassword();							// its digest, 32 digits in upper case
	static std::string	ConsoleEnablePattern();						// touches one after the other that open the console: "3,6,1"

	/// New versions by platform. None: nobody is told of any.
	static std::optional<std::vector<VersionUpdateInfo>>& PlatformVersions();

private:
	static std::string	Endpoint(const char* inPath);
};

/// How often a popup was shown.
struct PopupHistoryData
{
	Date mLastPopupShown;											// the earliest date: never
	int mTotalPopupsShown = 0, mTotalPopupsShownPerSession = 0;

	DESCRIBE(PopupHistoryData, mLastPopupShown, mTotalPopupsShown, mTotalPopupsShownPerSession)
};

/// Bundles that have changed and are to be fetched ahead, each once.
struct PrefetchList
{
	std::vector<std::string> Bundles;

	DESCRIBE(PrefetchList, NAMED(Bundles, "BundleNames"))
};

/// When the player is reminded of the game.
struct GSLocalNotifications
{
	float NoMatchPlayedInLastSessionInHours = 0.0f;
	std::vector<int> DailyLoginReminderInDays;

	DESCRIBE(GSLocalNotifications, NoMatchPlayedInLastSessionInHours, DailyLoginReminderInDays)
};
