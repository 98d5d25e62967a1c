#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/data/DataAsset.h"
#include "platform/data/Files.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

/// An asset on its way into a bundle.
struct PackedAsset
{
	std::string mName;												// unique in its bundle, without a dot at its end
	AssetKind mKind = AssetKind::Text;
	Bytes mBytes;
};

/// Assets in one order, from one file. It holds data only, never code.
class Bundle
{
public:
	/// Throws when the file is none or is damaged. While a bundle is open, paths find its assets: "name/asset".
	static std::shared_ptr<Bundle> Open(const std::string& inName, const FilePath& inFile);
	static std::shared_ptr<Bundle> FromBytes(const std::string& inName, Bytes inBytes);

	/// The same assets in the same order give the same bytes. A name that stands twice throws.
	static Bytes Pack(const std::vector<PackedAsset>& inAssets);

	const std::string&	pName() const								{ return mName; }

	// None when there is no such asset.
	Asset				Find(std::string_view inAsset) const;
	Asset				Find(std::string_view inAsset, AssetKind inKind) const;
	std::vector<Asset>	All() const;
	std::vector<Asset>	All(AssetKind inKind) const;

	/// Closes the bundle. What is still in use stays alive; the rest goes at once with its assets, else with `FreeUnusedAssets`.
	void				Unload(bool inWithAssets);
	~Bundle();

private:
	struct Content;
	Bundle() = default;

	std::string mName;
	std::shared_ptr<Content> mContent;
};

/// Frees what was loaded from bundles and is held by nobody. Changed data assets stay.
void FreeUnusedAssets();

/// Which bundles need which others, and which exist in variants ("stage.hd", "stage.sd").
class Manifest : public DataAsset
{
public:
	std::vector<std::string>		AllDependencies(const std::string& inBundle) const;
	const std::vector<std::string>&	pBundlesWithVariants() const	{ return mVariants; }

	OrderedMap<std::string, std::vector<std::string>> mDependencies;	// the full list of each bundle
	std::vector<std::string> mVariants;

	DESCRIBE(Manifest, NAMED(mDependencies, "dependencies"), NAMED(mVariants, "variants"))
};

/// Downloaded bundles, by the address they came from and their 128-bit hash.
namespace DownloadCache
{
	bool					Has(const std::string& inAddress, const std::string& inHash);
	std::optional<Bytes>	Get(const std::string& inAddress, const std::string& inHash);
	void					Put(const std::string& inAddress, const std::string& inHash, ByteView inBytes);
	void					Clear();
}
