#pragma once

#include "framework/assets/ProductSettings.h"
#include "platform/core/Text.h"

/// Names of remote settings that differ from build to build.
namespace RemoteKeys
{
	/// "VersionListHash-Android-live-1.0-1"
	inline std::string VersionlistHashKey()
	{
		const auto settings = ProductSettings::pInstance();
		return Format("VersionListHash-{0}-{1}-{2}-{3}", PlatformUtilities::GetCurrentPlatform(), PlatformUtilities::GetEnvironment(),
					  ProductSettings::GetProductVersion(), settings ? settings->_BuildNumber : "");
	}
	inline std::string AppUpdateInfoKey()							{ return Format("AppUpdateInfo-{0}", PlatformUtilities::GetCurrentPlatform()); }
	inline std::string AppRateInfoKey()								{ return Format("AppRateInfo-{0}", PlatformUtilities::GetCurrentPlatform()); }
}
