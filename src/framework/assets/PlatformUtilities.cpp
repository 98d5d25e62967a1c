#include "framework/assets/PlatformUtilities.h"

#include "framework/assets/ProductSettings.h"
#include "platform/core/Engine.h"
#include "platform/data/Files.h"
#include "platform/device/Device.h"

std::string PlatformUtilities::GetDeviceModel()			{ return Device::Get().pFacts().mModel; }
std::string PlatformUtilities::GetOSVersion()			{ return Device::Get().pFacts().mSystem; }
void PlatformUtilities::Quit()							{ Engine::Quit(); }

std::string PlatformUtilities::GetAssetDirectoryForPlatform(Platform inPlatform)
{
	switch (inPlatform)
	{
	case Platform::Android:
	case Platform::Amazon:		return "Assets/Data_Android/";
	case Platform::iOS:			return "Assets/Data_iOS/";
	case Platform::WebGL:		return "Assets/Data_WebGL/";
	case Platform::FBArcade:	return "Assets/Data_FBA/";
	default:					return "Assets/Data/";
	}
}

std::string PlatformUtilities::GetPlatformAssetPath(bool)						{ return Files::Folder(Place::Shipped) + "/Data"; }
std::string PlatformUtilities::GetPlatformAssetPath(const std::string& inPath)	{ return GetCDNPath(inPath); }
std::string PlatformUtilities::GetCDNPath(const std::string& inFile)			{ return ProductSettings::GetCDNPath() + inFile; }
std::string PlatformUtilities::GetBaseResourceURL()								{ return ProductSettings::CDNPaths(); }
std::string PlatformUtilities::GetPersistentDataPath()							{ return Files::Folder(Place::Persistent); }

std::string PlatformUtilities::GetCDNBasePath()
{
	const auto settings = ProductSettings::pInstance();
	return GetBaseResourceURL() + "/" + (settings ? settings->_AppName : "") + "/" + EnumName(GetCurrentPlatform()) + "/";
}
