#pragma once

#include "platform/core/Describe.h"

#include <optional>

/// Where a bundle lies that can be downloaded, and how large it is, for each platform and quality.
struct AssetBundleConfig
{
	static constexpr const char* VARIANT_QUALITY = "sd";			// which one is looked up
	static constexpr const char* PLATFORM_NAME = "Android";

	struct BundleVariant
	{
		std::string platformId;
		std::string variantName;									// may be empty
		std::string remotePath;
		int64_t fileSize = 0;										// bytes
		std::string hash;
		std::optional<bool> canBackgroundDownload;

		std::string key() const										{ return GetVariantKey(platformId, variantName); }
		static std::string GetVariantKey(const std::string& inPlatform, const std::string& inVariant)	{ return inVariant.empty() ? inPlatform : inPlatform + "-" + inVariant; }

		DESCRIBE(BundleVariant, platformId, variantName, remotePath, fileSize, hash, canBackgroundDownload)
	};

	/// Of this quality, or the platform's only one. None, with a log line, when there is neither.
	const BundleVariant* GetVariant(const std::string& inPlatform, const std::string& inVariant) const;

	// By the bundle's id. One that the catalogue doesn't know has its id as path and name, no size, and the shipped hash.
	static std::string	GetAssetRemotePath(const std::string& inBundle);
	static float		GetAssetSize(const std::string& inBundle);	// MB of 1,048,576 bytes
	static std::string	GetAssetVariant(const std::string& inBundle);	// "menu.sd"
	static std::string	GetAssetHash(const std::string& inBundle);
	static bool			CanBackgroundDownload(const std::string& inBundle);

	std::string _id;
	OrderedMap<std::string, BundleVariant> variants;				// by their key

	DESCRIBE(AssetBundleConfig, _id, variants)
};
