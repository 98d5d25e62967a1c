#pragma once

#include "platform/core/EnumNames.h"

#include <string>

/// What the game runs as, and where its content lies.
namespace PlatformUtilities
{
	enum class Platform { NONE, iOS, Android, Windows, StandAloneOSX, StandAloneWin, Amazon, Samsung, Tizen, FBArcade, WebGL };
	enum class Environment { None, dev, qa, stage, live };
	enum class EnvironmentMask { None = 0, Dev = 1, QA = 2, Stage = 4, Live = 8 };
	constexpr EnvironmentMask operator|(EnvironmentMask a, EnvironmentMask b) { return static_cast<EnvironmentMask>(static_cast<int>(a) | static_cast<int>(b)); }

	// The game presents itself as its Android version on every device: names of files, settings and stored data hold this.
	constexpr Platform		GetCurrentPlatform()					{ return Platform::Android; }
	constexpr Environment	GetEnvironment()						{ return Environment::live; }
	constexpr bool			HasEnvironment(EnvironmentMask inMask)	{ return (static_cast<int>(inMask) & static_cast<int>(EnvironmentMask::Live)) != 0; }
	constexpr bool			IsLocalBuild()							{ return true; }		// all content is shipped; nothing is downloaded ahead
	constexpr bool			IsEditor()								{ return false; }
	constexpr bool			IsMobile()								{ return true; }
	inline std::string		GetDeviceTypeString()					{ return "android"; }
	std::string				GetDeviceModel();
	std::string				GetOSVersion();
	void					Quit();

	// Folders and addresses
	inline std::string		GetAssetFolderPath()					{ return "Data_Android"; }		// the manifest's name too
	std::string				GetAssetDirectoryForPlatform(Platform inPlatform);	// of the sources: "Assets/Data_iOS/"
	std::string				GetPlatformAssetPath(bool inIsLocalAsset);			// the shipped data folder, in any case
	std::string				GetPlatformAssetPath(const std::string& inPath);	// of an asset to download
	std::string				GetCDNPath(const std::string& inFile);
	std::string				GetCDNBasePath();
	std::string				GetBaseResourceURL();
	std::string				GetPersistentDataPath();
}
