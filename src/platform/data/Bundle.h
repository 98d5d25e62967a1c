#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/data/DataAsset.h"
#include "platform/data/Files.h"

#include <memory>
#include <string>
#include <vector>

/// An asset on its way into a bundle.
struct PackedAsset
{
	std::string mName;												// unique in its bundle
	AssetKind mKind = AssetKind::Text;
	Bytes mBytes;
};

/// Assets in one order, from one file. It holds data only, never code.
///
/// From its opening to `Unload`, `Assets::Find` and all fields find its assets by their path, "bundle/asset".
class Bundle : public AssetObject
{
public:
	/// Throws when there is no such file or it is damaged. A name may end in a variant, "stage.hd", which no path names.
	static std::shared_ptr<Bundle> Open(const std::string& inName, const FilePath& inFile);
	static std::shared_ptr<Bundle> FromBytes(const std::string& inName, Bytes inBytes);
	static std::shared_ptr<Bundle> Opened(std::string_view inName);	// none when it isn't open

	/// The same assets in the same order give the same bytes. A name that stands twice throws.
	static Bytes Pack(const std::vector<PackedAsset>& inAssets);

	const std::string&	pName() const								{ return mName; }

	// None when there is no such asset.
	Asset				Find(std::string_view inAsset) const;
	Asset				Find(std::string_view inAsset, AssetKind inKind) const;
	std::vector<Asset>	All() const;
	std::vector<Asset>	All(AssetKind inKind) const;

	/// Closes the bundle. What is still in use stays alive; the rest goes at once with its assets, else with `FreeUnused`.
	/// Whoever keeps using what was taken from it closes it without: then assets load what they name while it can be found.
	void				Unload(bool inWithAssets);

	/// Frees what was loaded from any bundle and is held by nobody. Data assets stay, as they may have been changed.
	static void			FreeUnused();

private:
	Bundle() = default;

	std::string mName;
	OrderedMap<std::string, std::shared_ptr<Asset::Entry>> mEntries;
};
