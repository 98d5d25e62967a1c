#include "framework/assets/ResourceState.h"

#include "framework/assets/ProductSettings.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/KDebug.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Text.h"
#include "platform/data/DownloadCache.h"
#include "platform/data/Preferences.h"

// Names, places and versions of assets.

namespace
{
	constexpr auto cTopic = KDebug::Mask::Resources;
	constexpr std::string_view cBundleEnding = "vantor3d";

	/// Pictures of the social network's members have addresses without an ending.
	bool IsMemberPicture(const std::string& inAddress)
	{
		const auto settings = ProductSettings::pInstance();
		return settings && std::any_of(settings->_PictureHosts.begin(), settings->_PictureHosts.end(),
									   [&](const std::string& host) { return inAddress.find(host) != std::string::npos; });
	}

	const AssetData* FindVersion(const std::string& inName)
	{
		const auto& versions = ResourceState::Get().mAssetVersions;
		if (!versions)
		{
			KDebug::LogError("ERROR! mAssetVersions is null");
			return nullptr;
		}
		const auto found = versions->find(inName);
		if (found == versions->end())
			KDebug::LogError("ERROR! could not find " + inName + " in mAssetVersions");
		return found == versions->end() ? nullptr : &found->second;
	}
}

std::string ResourceManager::BundledAssetsAssetName()
{
	return "BundledAssets-" + EnumName(PlatformUtilities::GetCurrentPlatform());
}

std::string ResourceManager::GetVersionAssetHash(const std::string& inName)
{
	const AssetData* version = FindVersion(inName);
	return version ? version->hash : std::string();
}

uint64_t ResourceManager::GetAssetSize(const std::string& inName)
{
	const AssetData* version = FindVersion(inName);
	return version ? version->size : 0;
}

const std::optional<OrderedMap<std::string, std::string>>& ResourceManager::pShippedAssets()
{
	return ResourceState::Get().mShippedAssets;
}

std::string ResourceManager::GetBundledAssetHash(const std::string& inName)
{
	const auto& shipped = pShippedAssets();
	if (!shipped)
		KDebug::LogException("GetBundledAssetHash : " + inName);
	return IsShippedWithApp(inName) ? shipped->at(inName) : std::string();
}

bool ResourceManager::IsShippedWithApp(const std::string& inPath)
{
	return pShippedAssets() && pShippedAssets()->contains(inPath);
}

std::optional<OrderedMap<std::string, std::string>> ResourceManager::GetDefaultVersionList()
{
	const auto text = LoadFromResources<TextAsset>(BundledAssetsAssetName());
	return text && !text->mText.empty() ? FromJson<OrderedMap<std::string, std::string>>(text->mText) : std::nullopt;
}

bool ResourceManager::IsUpdateAvailable(const std::string& inPath, ResourceType inType)
{
	if (inType == ResourceType::Video || !pIsReady())
		return false;
	const std::string hash = GetVersionAssetHash(inPath);
	return !hash.empty() && hash != GetBundledAssetHash(inPath) && !IsCached(inPath, inType);
}

bool ResourceManager::IsCached(const std::string& inPath, ResourceType inType)
{
	constexpr auto cTopics = cTopic | KDebug::Mask::UpdateManager;
	const auto found = pCache().find(inPath);
	if (found == pCache().end())
		return true;
	if (!ConnectivityMonitor::pIsInternetAvailable())
	{
		KDebug::Log(inPath + " was cached(" + found->second + "), in offline mode, returnig true : ", cTopics);
		return true;
	}
	const std::string hash = GetVersionAssetHash(inPath);
	if (!hash.empty() && hash != found->second)
	{
		KDebug::Log(inPath + " was cached(" + found->second + "), new update available : " + hash, cTopics);
		return false;
	}
	if (KDebug::CanLog(cTopic))
	{
		if (Preferences::Has(inPath))
			Log::Info(inPath + " (" + hash + ") is held in the preferences");
		else if (inType == ResourceType::AssetBundle && DownloadCache::Has(PlatformUtilities::GetCDNPath(inPath), hash))
			Log::Info(inPath + " (" + hash + ") is held in the download cache");
	}
	return true;
}

std::string ResourceManager::GetAssetURL(const std::string& inName)
{
	return PlatformUtilities::GetPlatformAssetPath(inName) + "/" + GetVersionAssetHash(inName);
}

bool ResourceManager::HasManifest()
{
	return static_cast<bool>(ResourceState::Get().mAssetBundleManifest);
}

std::vector<std::string> ResourceManager::GetAllDependencies(const std::string& inBundle)
{
	return HasManifest() ? ResourceState::Get().mAssetBundleManifest->AllDependencies(inBundle) : std::vector<std::string>();
}

std::string ResourceManager::ResolveVariantName(const std::string& inBundle)
{
	if (!HasManifest())
		return inBundle;
	const auto& variants = pVariants();
	const std::string base = inBundle.substr(0, inBundle.find('.'));
	const std::string* best = nullptr;
	std::ptrdiff_t bestRank = 0;
	for (const std::string& candidate : ResourceState::Get().mAssetBundleManifest->_BundlesWithVariants)
	{
		const size_t dot = candidate.find('.');
		if (candidate.substr(0, dot) != base || dot == std::string::npos)
			continue;
		const std::ptrdiff_t rank = std::find(variants.begin(), variants.end(), candidate.substr(dot + 1)) - variants.begin();		// inactive ones come last
		if (!best || rank < bestRank)
		{
			best = &candidate;
			bestRank = rank;
		}
	}
	if (!best)
		return inBundle;
	if (bestRank == std::ssize(variants))
		KDebug::Log("Ambigious asset bundle variant chosen because there was no matching active variant: " + *best, cTopic);
	if (KDebug::CanLog(cTopic))
		Log::Info("Resolved Variant for : " + inBundle + " is : " + *best);
	return *best;
}

std::string ResourceManager::ResolvePath(const std::string& inPath, ResourceType inType)
{
	const bool isBundle = inType == ResourceType::AssetBundle || inType == ResourceType::Object;
	const std::string path = isBundle ? ResolveVariantName(inPath) : inPath;
	const std::string folder = PlatformUtilities::GetPlatformAssetPath(IsShippedWithApp(path));
	if (KDebug::CanLog(cTopic))
		Log::Info("Using shipped asset " + path + "\nResolved Path for : " + path + " is -> " + folder);
	return folder + "/" + path;
}

std::string ResourceManager::GetRootAsset(const std::string& inPath)
{
	const std::string first = GetBundleName(inPath);
	return inPath.find('.') != std::string::npos && first.find('.') == std::string::npos ? inPath : first;
}

std::string ResourceManager::GetKey(const std::string& inPath)
{
	const std::string root = GetRootAsset(inPath);
	return root.ends_with(cBundleEnding) ? root.substr(0, root.size() - cBundleEnding.size() - 1) : root;
}

std::string ResourceManager::GetBundleName(const std::string& inPath)
{
	return inPath.substr(0, inPath.find('/'));
}

std::string ResourceManager::GetBundleNameFromRemoteUrl(const std::string& inAddress)
{
	const auto parts = Split(inAddress, "/");
	return parts[parts.size() < 2 ? 0 : parts.size() - 2];
}

std::string ResourceManager::GetAssetName(const std::string& inPath)
{
	return inPath.substr(inPath.rfind('/') + 1);
}

ResourceType ResourceManager::GetResourceType(const std::string& inPath)
{
	const std::string name = GetAssetName(inPath);
	const size_t dot = name.rfind('.');
	const std::string ending = dot == std::string::npos ? "" : ToLower(name.substr(dot + 1));
	const auto isOneOf = [&](std::initializer_list<std::string_view> inEndings) {
		return std::any_of(inEndings.begin(), inEndings.end(), [&](std::string_view e) { return ending.ends_with(e); });
	};
	const std::string address = ToLower(inPath);
	const bool isOnTheWeb = address.starts_with("http:") || address.starts_with("https:");

	if (isOneOf({"xml", "csv", "txt", "json"}))
		return ResourceType::Text;
	if (isOneOf({cBundleEnding, "hd", "sd"}))
		return ResourceType::AssetBundle;
	if (isOneOf({"mp4"}))
		return ResourceType::Video;
	if (isOneOf({"mp3", "wav", "ogg"}))
		return ResourceType::AudioClip;
	if (isOneOf({"png", "jpg"}) || IsMemberPicture(inPath))
		return isOnTheWeb ? ResourceType::Texture : ResourceType::Object;
	if (ending.empty())
		return ResourceType::AssetBundle;
	KDebug::LogException("GetResourceType::IMPLEMENT ME : " + inPath);
	return ResourceType::NONE;
}
