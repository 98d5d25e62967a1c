#include "player/configuration/ProductConfig.h"

#include "framework/assets/ProductSettings.h"
#include "platform/core/Service.h"

static std::string Setting(std::string ProductSettings::* inMember)
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	return product ? (*product).*inMember : std::string();
}

std::string ProductConfig::Endpoint(const char* inPath)				{ return Setting(&ProductSettings::_BackendAddress) + inPath; }
std::string ProductConfig::DataPath()								{ return ProductSettings::CDNPaths(); }
std::string ProductConfig::ConsolePassword()						{ return Setting(&ProductSettings::_ConsolePassword); }
std::string ProductConfig::ConsoleEnablePattern()					{ return Setting(&ProductSettings::_ConsoleEnablePattern); }

std::optional<std::vector<VersionUpdateInfo>>& ProductConfig::PlatformVersions()
{
	return State<std::optional<std::vector<VersionUpdateInfo>>>();
}
