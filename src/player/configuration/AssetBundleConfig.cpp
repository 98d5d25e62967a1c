#include "player/configuration/AssetBundleConfig.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "player/configuration/GSConfiguration.h"

namespace
{
	using Variant = AssetBundleConfig::BundleVariant;

	const AssetBundleConfig* Find(const std::string& inBundle)
	{
		const auto& bundles = GSConfiguration::mCatalog().assetBundles;
		const auto found = bundles.find(inBundle);
		return found == bundles.end() ? nullptr : &found->second;
	}

	const Variant* FindVariant(const std::string& inBundle)
	{
		const AssetBundleConfig* config = Find(inBundle);
		return config ? config->GetVariant(AssetBundleConfig::PLATFORM_NAME, AssetBundleConfig::VARIANT_QUALITY) : nullptr;
	}
}

const Variant* AssetBundleConfig::GetVariant(const std::string& inPlatform, const std::string& inVariant) const
{
	for (const std::string& key : {BundleVariant::GetVariantKey(inPlatform, inVariant), inPlatform})
		if (const auto found = variants.find(key); found != variants.end())
			return &found->second;
	TDDebug::LogException("Invalid Variant [" + inPlatform + "][" + inVariant + "] for bundleId [" + _id + "]");
	return nullptr;
}

std::string AssetBundleConfig::GetAssetRemotePath(const std::string& inBundle)
{
	const BundleVariant* variant = FindVariant(inBundle);
	return variant ? variant->remotePath : inBundle;
}

float AssetBundleConfig::GetAssetSize(const std::string& inBundle)
{
	const BundleVariant* variant = FindVariant(inBundle);
	return variant ? static_cast<float>(variant->fileSize) / (1 << 20) : 0.0f;
}

std::string AssetBundleConfig::GetAssetVariant(const std::string& inBundle)
{
	const BundleVariant* variant = FindVariant(inBundle);
	return variant && !variant->variantName.empty() ? inBundle + "." + variant->variantName : inBundle;
}

std::string AssetBundleConfig::GetAssetHash(const std::string& inBundle)
{
	if (const BundleVariant* variant = FindVariant(inBundle))
		return variant->hash;
	const auto& shipped = ResourceManager::pShippedAssets();
	if (shipped && shipped->contains(inBundle))
		return shipped->at(inBundle);
	TDDebug::LogError("Hash not found for the bundle named : " + inBundle);
	return {};
}

bool AssetBundleConfig::CanBackgroundDownload(const std::string& inBundle)
{
	const BundleVariant* variant = FindVariant(inBundle);
	return variant && variant->canBackgroundDownload.value_or(false);
}
