#pragma once

#include <string>

/// Small values that count for one day by the wall clock of this device: "how often today".
///
/// A value is a text without "-". It lasts for the run, and until midnight once it was handed over.
class DailyResettableVariablesAsPerUserTimeZone
{
public:
	static void			Set(const std::string& inKey, const std::string& inValue);
	static std::string	Get(const std::string& inKey, const std::string& inDefault);		// the default from midnight on
	static void			Sync();										// hands them to the profile and the backend
	static void			OnSyncCompleted(bool inIsSuccess);
};
