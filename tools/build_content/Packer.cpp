#include "build_content/Packer.h"

#include "common/Source.h"
#include "platform/data/Bundle.h"
#include "platform/data/Hashes.h"
#include "platform/data/Json.h"
#include "platform/data/Manifest.h"

#include <fmt/format.h>

#include <fstream>
#include <set>

namespace fs = std::filesystem;

namespace
{
	Bytes ReadFile(const fs::path& inFile)
	{
		std::ifstream file(inFile, std::ios::binary | std::ios::ate);
		if (!file)
			throw SourceError(fmt::format("{}:1: can't be read", inFile.string()));
		Bytes bytes(static_cast<size_t>(file.tellg()));
		file.seekg(0).read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
		return bytes;
	}

	class Output
	{
	public:
		explicit Output(fs::path inFolder) : mFolder(std::move(inFolder)) { }

		void Write(const std::string& inName, const Bytes& inBytes)
		{
			const fs::path file = mFolder / inName;
			mWritten.insert(file);
			if (fs::exists(file) && fs::file_size(file) == inBytes.size() && ReadFile(file) == inBytes)
				return;
			fs::create_directories(file.parent_path());
			std::ofstream out(file, std::ios::binary);
			out.write(reinterpret_cast<const char*>(inBytes.data()), static_cast<std::streamsize>(inBytes.size()));
			if (!out.flush())
				throw std::runtime_error(file.string() + " can't be written");
		}

		void RemoveOthers() const
		{
			std::vector<fs::path> others;
			for (const auto& entry : fs::recursive_directory_iterator(mFolder))
				if (entry.is_regular_file() && !mWritten.contains(entry.path()))
					others.push_back(entry.path());
			for (const fs::path& file : others)
				fs::remove(file);
		}

	private:
		fs::path mFolder;
		std::set<fs::path> mWritten;
	};

	Bytes ToBytes(const std::string& inText)							{ return Bytes(inText.begin(), inText.end()); }

	/// Bundles whose assets are named anywhere in a text.
	void FindBundles(const Source& inText, const SourceTree& inSources, std::set<std::string>& outBundles)
	{
		if (inText.pKind() == Source::Kind::Text)
			if (const size_t slash = inText.pText().find('/'); slash != std::string::npos && inSources.Find(inText.pText()))
				outBundles.insert(inText.pText().substr(0, slash));
		for (size_t i = 0; i < inText.Size(); ++i)
			FindBundles(inText[i], inSources, outBundles);
	}

	void FillManifest(const SourceTree& inSources, Manifest& outManifest)
	{
		std::map<std::string, std::set<std::string>> needed;
		for (const auto& [bundle, assets] : inSources.mBundles)
			for (const SourceFile& asset : assets)
				if (asset.IsText() && asset.mKind != AssetKind::Text)
					FindBundles(Source::Read(asset.mFile), inSources, needed[bundle]);

		for (const auto& [bundle, assets] : inSources.mBundles)
			if (bundle != SourceTree::cBuiltin)
			{
				std::set<std::string> all;
				const auto add = [&](const auto& inSelf, const std::string& inBundle) -> void {
					for (const std::string& other : needed[inBundle])
						if (other == bundle && inBundle != bundle)
							throw SourceError(fmt::format("{}:1: \"{}\" and \"{}\" need each other: neither could ever be released", assets.front().mFile.parent_path().string(), bundle, inBundle));
						else if (other != bundle && inSources.mBundles.contains(other) && all.insert(other).second)
							inSelf(inSelf, other);
				};
				add(add, bundle);
				outManifest._Dependencies[bundle].assign(all.begin(), all.end());
				const auto isDecor = [](const SourceFile& a) { return a.mKind == AssetKind::Texture || a.mKind == AssetKind::Atlas || a.mKind == AssetKind::Sound; };
				if (std::ranges::all_of(assets, isDecor))
					outManifest._Decor.push_back(bundle);
			}
	}
}

std::vector<PackedAsset> Packed(const std::vector<SourceFile>& inAssets)
{
	std::vector<PackedAsset> assets;
	for (const SourceFile& asset : inAssets)
		assets.push_back({asset.mName, asset.mKind, ReadFile(asset.mFile)});
	return assets;
}

void Pack(const SourceTree& inSources, const fs::path& inShipped)
{
	Output output(inShipped);
	std::string versions, shipped;
	const auto list = [&](const std::string& inName, const Bytes& inBytes, bool inIsBundle) {
		const std::string hash = Hashes::Hex(Hashes::Md5(inBytes)), name = Json::Write(inName);
		versions += fmt::format("{}\n\t{}: {{\"hash\": \"{}\", \"size\": {}}}", versions.empty() ? "" : ",", name, hash, inBytes.size());
		if (inIsBundle)
			shipped += fmt::format("{}\n\t{}: \"{}\"", shipped.empty() ? "" : ",", name, hash);
	};
	for (const auto& [bundle, assets] : inSources.mBundles)
		if (bundle != SourceTree::cBuiltin)
		{
			const Bytes bytes = Bundle::Pack(Packed(assets));
			output.Write("Data/" + bundle, bytes);
			list(bundle, bytes, true);
		}
	for (const auto& [name, file] : inSources.mLoose)
	{
		const Bytes bytes = ReadFile(file);
		output.Write("Data/" + name, bytes);
		list(name, bytes, false);
	}

	for (const auto& [name, file] : inSources.mSettings)
		output.Write(name, ReadFile(file));

	Manifest manifest;
	FillManifest(inSources, manifest);
	output.Write("Data/Data_Android", Bundle::Pack({{"Manifest", AssetKind::Data, ToBytes("{\"class\":\"Manifest\"," + Json::Write(manifest).substr(1))}}));
	output.Write("Data/version_list.json", ToBytes("{" + versions + "\n}\n"));

	const auto builtin = inSources.mBundles.find(SourceTree::cBuiltin);
	std::vector<PackedAsset> resources = builtin == inSources.mBundles.end() ? std::vector<PackedAsset>() : Packed(builtin->second);
	resources.push_back({"BundledAssets-Android", AssetKind::Text, ToBytes("{" + shipped + "\n}\n")});
	output.Write("builtin", Bundle::Pack(resources));
	output.RemoveOthers();
}
