#pragma once

#include <cstdint>
#include <string>

/// What the device tells, and other apps on it. What only a phone's own code knows has a fixed answer elsewhere.
namespace MobileUtilities
{
	void		InitAndroid();

	// Memory. Bytes, 0 when unknown; the system's in MB.
	int64_t		GetDeviceTotalMemory();
	int64_t		GetDeviceMemoryInUse();
	int64_t		GetDeviceFreeMemory();
	inline int64_t GetMemoryInUse()									{ return GetDeviceMemoryInUse(); }
	inline int64_t GetFreeMemory()									{ return GetDeviceFreeMemory(); }
	int64_t		GetGCMemory();										// in use by the game's own objects
	int64_t		GetSystemMemory();
	int64_t		GetTotalMemory();									// MB, with the graphics card's

	std::string	GetDeviceLocale();									// "en-US"
	inline std::string GetLocale()									{ return GetDeviceLocale(); }
	std::string	GetDeviceOSVersion();
	inline std::string GetOSVersion()								{ return GetDeviceOSVersion(); }
	constexpr float GetDeviceCPUUsage()								{ return 0.0f; }
	inline std::string getIPAddress()								{ return {}; }
	inline std::string getMacAddress()								{ return {}; }

	// Other apps
	bool		IsValidCustomURL(const std::string& inId);
	void		LaunchCustomURL(const std::string& inId);
	bool		IsAppInstalled(const std::string& inId);
	void		LaunchApp(const std::string& inId);					// if it is installed
	int			ShareOn(const std::string& inMessage, const std::string& inSubject, const std::string& inApp, const std::string& inImage = {});	// -2: can't share
	void		ShowRateUs();										// the game's page in the store

	constexpr bool IsScreen3_4()									{ return false; }
	bool		IsIPhoneX();										// upright and at least twice as tall as wide
	inline void	Alert(const std::string&, const std::string&)		{ }
}
