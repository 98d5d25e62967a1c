#include "platform/data/AssetEntry.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/data/Builtin.h"
#include "platform/data/Hashes.h"
#include "platform/data/Json.h"
#include "platform/data/LoadedAssets.h"

#include <map>

struct DataAssets
{
	/// A class with a name, filled from the other members of the text.
	static std::shared_ptr<AssetObject> Make(const std::string& inPath, const Bytes& inBytes)
	{
		const std::string_view text = ByteView(inBytes).Text();
		Value content = Json::Parse(text, inPath);
		const std::string className = content["class"].AsText();
		const ClassInfo* info = Classes::Find(className);
		if (!info || !info->mAsTracked || !info->mCreate)
			throw std::runtime_error("there is no data class \"" + className + "\"");
		std::shared_ptr<Tracked> object(info->mAsTracked(info->mCreate()));
		const auto asset = std::dynamic_pointer_cast<DataAsset>(object);
		if (!asset)
			throw std::runtime_error("the class \"" + className + "\" is no DataAsset");
		asset->mAssetName = inPath.substr(inPath.rfind('/') + 1);

		ReadContext context;
		context.mKnownOnly = true;
		context.mFile = inPath;
		context.mText = text;
		content.ToMap().erase("class");
		ReadMembers(content, *info, info->mFromTracked(object.get()), context);
		return asset;
	}
};

namespace
{
	struct AssetState
	{
		AssetState()
		{
			mLoaders[AssetKind::Data] = &DataAssets::Make;
			mLoaders[AssetKind::Text] = [](const std::string&, const Bytes& inBytes) { return std::make_shared<TextAsset>(std::string(ByteView(inBytes).Text())); };
		}

		std::map<AssetKind, Assets::Loader> mLoaders;

		// Data assets by path and digest of their text: their changes outlive the bundle.
		std::map<std::pair<std::string, Bytes>, std::shared_ptr<AssetObject>> mData;

		std::map<const Asset::Entry*, std::weak_ptr<Asset::Entry>> mLoaded;		// that were made; may be freed since
	};

	std::shared_ptr<AssetObject> Make(const Asset::Entry& inEntry)
	{
		AssetState& state = State<AssetState>();
		const auto loader = state.mLoaders.find(inEntry.mKind);
		if (loader == state.mLoaders.end())
			throw std::runtime_error("nobody reads assets of the kind " + EnumName(inEntry.mKind));

		const auto start = inEntry.mBundle->begin() + static_cast<std::ptrdiff_t>(inEntry.mStart);
		const Bytes bytes(start, start + static_cast<std::ptrdiff_t>(inEntry.mSize));
		if (inEntry.mKind != AssetKind::Data)
			return loader->second(inEntry.mPath, bytes);
		auto& kept = state.mData[{inEntry.mPath, Hashes::Md5(bytes)}];
		if (!kept)
			kept = loader->second(inEntry.mPath, bytes);
		return kept;
	}
}

Asset::Asset(std::string inName, AssetKind inKind, std::shared_ptr<AssetObject> inObject)
	: mEntry(new Entry{inName, inName, inKind, nullptr, 0, 0, std::move(inObject), true})
{
}

const std::string&	Asset::pName() const	{ return mEntry ? mEntry->mName : throw AbsentReference("Asset"); }
std::string			Asset::pPath() const	{ return mEntry ? mEntry->mPath : throw AbsentReference("Asset"); }
AssetKind			Asset::pKind() const	{ return mEntry ? mEntry->mKind : throw AbsentReference("Asset"); }

std::shared_ptr<AssetObject> Asset::Load() const
{
	if (!mEntry || mEntry->mTried)
		return mEntry ? mEntry->mObject : nullptr;
	const std::shared_ptr<Entry> entry = mEntry;					// the loader may take this handle away
	entry->mTried = true;
	try
	{
		entry->mObject = Make(*entry);
		State<AssetState>().mLoaded[entry.get()] = entry;
	}
	catch (const ReadError& error)									// names the asset itself
	{
		Log::Error(error.what());
	}
	catch (const std::exception& error)
	{
		Log::Error(entry->mPath + ": " + error.what());
	}
	return entry->mObject;
}

void Assets::RegisterLoader(AssetKind inKind, Loader inLoader)
{
	State<AssetState>().mLoaders[inKind] = std::move(inLoader);
}

Asset Assets::Find(const std::string& inPath)
{
	const size_t slash = inPath.find('/');
	if (const auto bundle = slash == std::string::npos ? nullptr : Bundle::Opened(inPath.substr(0, slash)))
		if (const Asset asset = bundle->Find(inPath.substr(inPath.rfind('/') + 1)))
			return asset;
	return Builtin::Find(inPath);
}

Asset Assets::Find(const std::string& inPath, AssetKind inKind)
{
	const Asset asset = Find(inPath);
	return asset && asset.pKind() == inKind ? asset : Asset();
}

std::vector<Asset> Assets::Loaded(AssetKind inKind)
{
	auto& made = State<AssetState>().mLoaded;
	std::erase_if(made, [](const auto& m) { return m.second.expired(); });
	std::vector<Asset> loaded;
	for (const auto& [address, weak] : made)
		if (const auto entry = weak.lock(); entry->mKind == inKind && entry->mObject)
			loaded.emplace_back(entry);
	return loaded;
}
