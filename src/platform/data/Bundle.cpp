#include "platform/data/Bundle.h"

#include "platform/core/Service.h"
#include "platform/data/AssetEntry.h"
#include "platform/data/Json.h"

// A bundle file begins with two lines, its mark and the list of its assets as JSON. Their bytes follow in that order.

namespace
{
	constexpr std::string_view cMark = "game bundle 1\n";

	struct ListedAsset
	{
		std::string name;
		AssetKind kind = AssetKind::Text;
		uint64_t size = 0;
		DESCRIBE(ListedAsset, name, AS_NAME(kind), size)
	};

	using Entries = std::vector<std::shared_ptr<Asset::Entry>>;

	struct BundleState
	{
		OrderedMap<std::string, std::shared_ptr<Bundle>> mOpen;		// by name without variant
		Entries mLeft;												// loaded assets of closed bundles
	};

	std::string WithoutVariant(std::string_view inName)			{ return std::string(inName.substr(0, inName.find('.'))); }

	/// Only the bundle, or the list of those left, holds it.
	bool IsUnused(const std::shared_ptr<Asset::Entry>& inEntry)
	{
		return inEntry.use_count() == 1 && inEntry->mObject.use_count() <= 1;
	}
}

std::shared_ptr<Bundle> Bundle::Open(const std::string& inName, const FilePath& inFile)
{
	return FromBytes(inName, Files::Read(inFile));
}

std::shared_ptr<Bundle> Bundle::FromBytes(const std::string& inName, Bytes inBytes)
{
	const auto bytes = std::make_shared<const Bytes>(std::move(inBytes));
	const std::string_view text = ByteView(*bytes).Text();
	const size_t end = text.find('\n', cMark.size());
	if (!text.starts_with(cMark) || end == std::string_view::npos)
		throw std::runtime_error("\"" + inName + "\" is no bundle");

	ReadContext strict;
	strict.mStrict = true;
	strict.mFile = inName;
	const auto list = Json::Read<std::vector<ListedAsset>>(text.substr(cMark.size(), end - cMark.size()), strict);
	const std::shared_ptr<Bundle> bundle(new Bundle);
	bundle->mName = inName;
	size_t at = end + 1;
	for (const ListedAsset& asset : list ? *list : std::vector<ListedAsset>())
	{
		if (asset.size > bytes->size() - at)
			throw std::runtime_error("the bundle \"" + inName + "\" ends too early");
		const std::string path = inName.empty() ? asset.name : WithoutVariant(inName) + "/" + asset.name;
		bundle->mEntries[asset.name].reset(new Asset::Entry{asset.name, path, asset.kind, bytes, at, asset.size, nullptr, false});
		at += asset.size;
	}
	if (!list || at != bytes->size())
		throw std::runtime_error("the bundle \"" + inName + "\" is damaged");
	if (!inName.empty())
		State<BundleState>().mOpen[WithoutVariant(inName)] = bundle;
	return bundle;
}

std::shared_ptr<Bundle> Bundle::Opened(std::string_view inName)
{
	const auto& open = State<BundleState>().mOpen;
	const auto found = open.find(WithoutVariant(inName));
	return found == open.end() ? nullptr : found->second;
}

Bytes Bundle::Pack(const std::vector<PackedAsset>& inAssets)
{
	std::vector<ListedAsset> list;
	OrderedMap<std::string, bool> names;
	for (const PackedAsset& asset : inAssets)
	{
		if (std::exchange(names[asset.mName], true))
			throw std::runtime_error("two assets have the name \"" + asset.mName + "\"");
		list.push_back({asset.mName, asset.mKind, asset.mBytes.size()});
	}
	const std::string start = std::string(cMark) + Json::Write(list) + "\n";
	Bytes bytes(start.begin(), start.end());
	for (const PackedAsset& asset : inAssets)
		bytes.insert(bytes.end(), asset.mBytes.begin(), asset.mBytes.end());
	return bytes;
}

Asset Bundle::Find(std::string_view inAsset) const
{
	const auto found = mEntries.find(std::string(inAsset));
	return found == mEntries.end() ? Asset() : Asset(found->second);
}

Asset Bundle::Find(std::string_view inAsset, AssetKind inKind) const
{
	const Asset asset = Find(inAsset);
	return asset && asset.pKind() == inKind ? asset : Asset();
}

std::vector<Asset> Bundle::All() const
{
	std::vector<Asset> assets;
	for (const auto& [name, entry] : mEntries)
		assets.emplace_back(entry);
	return assets;
}

std::vector<Asset> Bundle::All(AssetKind inKind) const
{
	std::vector<Asset> assets = All();
	std::erase_if(assets, [&](const Asset& a) { return a.pKind() != inKind; });
	return assets;
}

void Bundle::Unload(bool inWithAssets)
{
	BundleState& state = State<BundleState>();
	if (!inWithAssets)
	{
		for (bool found = true; found;)								// what is loaded may take others
		{
			found = false;
			for (const auto& [name, entry] : mEntries)
				if (entry.use_count() > 1 && !entry->mTried)
				{
					Asset(entry).Load();
					found = true;
				}
		}
		for (const auto& [name, entry] : mEntries)
			if (entry->mObject)
				state.mLeft.push_back(entry);
	}
	mEntries.clear();
	if (Opened(mName).get() == this)
		state.mOpen.erase(WithoutVariant(mName));					// may free this object
}

void Bundle::FreeUnused()
{
	BundleState& state = State<BundleState>();
	for (bool freed = true; freed;)									// what is freed may have held others
	{
		freed = std::erase_if(state.mLeft, &IsUnused) > 0;
		for (const auto& [bundleName, bundle] : state.mOpen)
			for (const auto& [name, entry] : bundle->mEntries)
				if (entry->mObject && IsUnused(entry))
				{
					entry->mObject = nullptr;
					entry->mTried = false;
					freed = true;
				}
	}
}
