#include "framework/assets/ProductSettings.h"

#include "framework/log/KDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Builtin.h"
#include "platform/data/Json.h"

REGISTER(ProductSettings)

namespace
{
	struct LoadedSettings
	{
		AssetOf<ProductSettings> mAsset;
	};

	void ReadOwnValues(ProductSettings& ioSettings)
	{
		const FilePath file(Place::Shipped, "product.json");
		ReadContext context;
		context.mFile = file.pName();
		if (Files::Exists(file))
			Json::Read(Files::ReadText(file), cFieldType<ProductSettings>, &ioSettings, context);
	}
}

std::string EnvironmentVars::Value() const
{
	const auto environment = PlatformUtilities::GetEnvironment();
	for (const EnvironmentVarData& entry : _Values)
		if (entry._Environment == environment)
			return entry._Value;
	KDebug::LogError(Format("Could not find value for {0}", environment));
	return {};
}

Ref<ProductSettings> ProductSettings::pInstance()
{
	auto& asset = State<LoadedSettings>().mAsset;
	if (!asset)
	{
		asset = Builtin::Find("ProductSettings");
		if (ProductSettings* settings = asset.Get())
			Guarded("ProductSettings", [&] { ReadOwnValues(*settings); });
		else
			KDebug::LogException("Could not find ProductSettings asset under Resources folder");
	}
	return asset.Get();
}

const ProductInfo* ProductSettings::GetCurrentProductInfo() const
{
	const auto platform = PlatformUtilities::GetCurrentPlatform();
	for (const ProductInfo& product : Products)
		if (product.Platform == platform)
			return &product;
	KDebug::LogException("Could not find platform data for : " + EnumName(platform));
	return nullptr;
}

const ProductInfo& ProductSettings::pCurrentPlatform()
{
	if (mCurrentPlatform)
		return *mCurrentPlatform;
	if (const ProductInfo* found = GetCurrentProductInfo())
		return mCurrentPlatform.emplace(*found);
	KDebug::LogException("mCurrentPlatform is null, creating default");
	return mCurrentPlatform.emplace(ProductInfo{PlatformUtilities::GetCurrentPlatform(), "1.0"});
}

std::string ProductSettings::GetProductVersion()
{
	if (const auto settings = pInstance())
		return settings->pCurrentPlatform().Version;
	KDebug::LogException("ProductSettings Instance is null");
	return "1.0";
}

int ProductSettings::GetProductVersion(int inIndex)
{
	const auto parts = Split(GetProductVersion(), ".");
	return inIndex >= 0 && inIndex < std::ssize(parts) ? static_cast<int>(ParseWhole(parts[static_cast<size_t>(inIndex)]).value_or(0)) : 0;
}

std::string ProductSettings::GetVersionInfo()
{
	const auto settings = pInstance();
	return "v " + GetProductVersion() + "-" + (settings ? settings->_BuildNumber : "");
}

std::string ProductSettings::GetCDNPath()
{
	const auto settings = pInstance();
	return Format("{0}/{1}/{2}/", CDNPaths(), settings ? settings->ContentFolderInBucket : "", PlatformUtilities::GetCurrentPlatform());
}

std::string ProductSettings::CDNPaths()
{
	const auto settings = pInstance();
	return settings ? settings->_CDNPaths.Value() : "";
}

std::string ProductSettings::S3Bucket()
{
	const auto settings = pInstance();
	return settings ? settings->_S3Buckets.Value() : "";
}
