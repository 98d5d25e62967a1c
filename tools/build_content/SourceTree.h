#pragma once

#include "platform/data/Asset.h"

#include <filesystem>
#include <map>

/// One file that becomes one asset.
struct SourceFile
{
	std::filesystem::path mFile;
	std::string mName;										// without its ending; of a built-in resource with its folders
	AssetKind mKind = AssetKind::Text;

	bool IsText() const;									// JSON that may name other assets
};

/// All sources of the game: those written by hand, and what the generators made. A hand-made file replaces a made one.
struct SourceTree
{
	static constexpr const char* cBuiltin = "builtin";		// the bundle of the built-in resources

	/// Throws a `SourceError` for a file that no asset can be made of, and for a name that stands twice.
	SourceTree(const std::filesystem::path& inContent, const std::filesystem::path& inMade);

	/// An asset by its path, as the game would find it; none when there is no such one.
	const SourceFile* Find(const std::string& inPath) const;
	/// The same in another spelling, for error texts.
	std::string Similar(const std::string& inPath) const;

	std::map<std::string, std::vector<SourceFile>> mBundles;	// assets in order of their names
	std::map<std::string, std::filesystem::path> mLoose;		// files of the game that are copied, by their path
	std::map<std::string, std::filesystem::path> mSettings;		// files of the engine layer that are copied, by their path

private:
	void Read(const std::filesystem::path& inFolder, const std::string& inBundle);
	static std::map<std::string, std::filesystem::path> Copied(const std::filesystem::path& inFolder);
};
