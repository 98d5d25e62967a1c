#include "build_content/SourceTree.h"

#include "common/Source.h"

#include <fmt/format.h>

#include <algorithm>

namespace fs = std::filesystem;

namespace
{
	struct Ending
	{
		std::string_view mText;
		AssetKind mKind;
	};
	constexpr Ending cEndings[] = {												// the longer ones first
		{".scene.json", AssetKind::Scene}, {".object.json", AssetKind::Template}, {".data.json", AssetKind::Data}, {".material.json", AssetKind::Material},
		{".clip.json", AssetKind::Clip}, {".controller.json", AssetKind::Controller}, {".atlas.json", AssetKind::Atlas}, {".json", AssetKind::Text},
		{".txt", AssetKind::Text}, {".xml", AssetKind::Text}, {".png", AssetKind::Texture}, {".jpg", AssetKind::Texture}, {".mesh", AssetKind::Mesh},
		{".wav", AssetKind::Sound}, {".ogg", AssetKind::Sound}, {".ttf", AssetKind::Font}, {".otf", AssetKind::Font}};

	std::string Lower(std::string inText)
	{
		std::transform(inText.begin(), inText.end(), inText.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
		return inText;
	}

	[[noreturn]] void Fail(const fs::path& inFile, const std::string& inWhat)	{ throw SourceError(fmt::format("{}:1: {}", inFile.string(), inWhat)); }

	std::vector<fs::path> FilesBelow(const fs::path& inFolder)
	{
		std::vector<fs::path> files;
		if (fs::exists(inFolder))
			for (const auto& entry : fs::recursive_directory_iterator(inFolder))
				if (entry.is_regular_file())
					files.push_back(entry.path());
		std::sort(files.begin(), files.end());
		return files;
	}

	std::vector<std::string> FoldersIn(const fs::path& inFolder)
	{
		std::vector<std::string> folders;
		if (fs::exists(inFolder))
			for (const auto& entry : fs::directory_iterator(inFolder))
				if (entry.is_directory())
					folders.push_back(entry.path().filename().string());
		std::sort(folders.begin(), folders.end());
		return folders;
	}
}

bool SourceFile::IsText() const
{
	return mFile.extension() == ".json";
}

SourceTree::SourceTree(const fs::path& inContent, const fs::path& inMade)
{
	Read(inContent / "builtin", cBuiltin);
	for (const fs::path& root : {inContent, inMade})		// hand-made ones first
		for (const std::string& bundle : FoldersIn(root / "bundles"))
			Read(root / "bundles" / bundle, bundle);
	mLoose = Copied(inContent / "data");
	mLoose.merge(Copied(inMade / "data"));
	mSettings = Copied(inContent / "shipped");
	for (auto& [bundle, assets] : mBundles)
	{
		std::sort(assets.begin(), assets.end(), [](const SourceFile& a, const SourceFile& b) { return a.mName < b.mName; });
		for (const auto& [other, others] : mBundles)
			if (other != bundle && Lower(other) == Lower(bundle))
				Fail(assets.front().mFile, fmt::format("the bundles \"{}\" and \"{}\" differ in case only", bundle, other));
	}
}

std::map<std::string, fs::path> SourceTree::Copied(const fs::path& inFolder)
{
	std::map<std::string, fs::path> files;
	for (const fs::path& file : FilesBelow(inFolder))
	{
		if (!file.has_extension())
			Fail(file, "a loose file needs an ending, else it is taken for a bundle");
		files[fs::relative(file, inFolder).generic_string()] = file;
	}
	return files;
}

void SourceTree::Read(const fs::path& inFolder, const std::string& inBundle)
{
	if (inBundle.find('.') != std::string::npos)
		Fail(inFolder, fmt::format("the name of a bundle has no dot; found \"{}\"", inBundle));
	std::vector<SourceFile>& assets = mBundles[inBundle];
	const size_t handMade = assets.size();
	for (const fs::path& file : FilesBelow(inFolder))
	{
		const std::string name = inBundle == cBuiltin ? fs::relative(file, inFolder).generic_string() : file.filename().string();
		const auto* ending = std::find_if(std::begin(cEndings), std::end(cEndings), [&](const Ending& e) { return name.ends_with(e.mText); });
		if (ending == std::end(cEndings))
			Fail(file, fmt::format("no asset is made of a file that ends in \"{}\"", file.extension().string()));

		SourceFile asset{file, name.substr(0, name.size() - ending->mText.size()), ending->mKind};
		if (asset.mName.empty() || asset.mName.find('.') != std::string::npos)
			Fail(file, fmt::format("the name of an asset has no dot; found \"{}\"", asset.mName));
		const auto same = std::find_if(assets.begin(), assets.end(), [&](const SourceFile& a) { return Lower(a.mName) == Lower(asset.mName); });
		if (same == assets.end())
			assets.push_back(std::move(asset));
		else if (static_cast<size_t>(same - assets.begin()) >= handMade || same->mName != asset.mName)
			Fail(file, fmt::format("\"{}\" has the name \"{}\" already", same->mFile.string(), same->mName));
	}
	if (assets.empty())
		mBundles.erase(inBundle);
}

const SourceFile* SourceTree::Find(const std::string& inPath) const
{
	const auto in = [](const std::vector<SourceFile>& inAssets, std::string_view inName) -> const SourceFile* {
		const auto found = std::lower_bound(inAssets.begin(), inAssets.end(), inName, [](const SourceFile& a, std::string_view b) { return a.mName < b; });
		return found != inAssets.end() && found->mName == inName ? &*found : nullptr;
	};
	const size_t slash = inPath.find('/');
	if (const auto bundle = mBundles.find(inPath.substr(0, slash)); slash != std::string::npos && bundle != mBundles.end())
		if (const SourceFile* asset = in(bundle->second, inPath.substr(inPath.rfind('/') + 1)))
			return asset;
	const auto builtin = mBundles.find(cBuiltin);
	return builtin == mBundles.end() ? nullptr : in(builtin->second, inPath);
}

std::string SourceTree::Similar(const std::string& inPath) const
{
	const size_t slash = inPath.find('/');
	const std::string bundle = slash == std::string::npos ? cBuiltin : inPath.substr(0, slash), name = inPath.substr(inPath.rfind('/') + 1);
	for (const auto& [other, assets] : mBundles)
		for (const SourceFile& asset : assets)
			if (Lower(asset.mName) == Lower(name))
				return other == cBuiltin ? asset.mName : other + "/" + asset.mName;
	return {};
}
