#pragma once

#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/data/Hashes.h"
#include "platform/data/Json.h"
#include "platform/data/Manifest.h"
#include "platform/net/WebCall.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/data/TempFolder.h"

/// A game of a few small bundles in folders of its own, and an engine that plays it without a device.
class ContentFolder : public TempFolder
{
public:
	ContentFolder()
	{
		Clock::UseVirtual(Date::FromUnixSeconds(1'590'000'000));
		Scenes::Install();
		SceneFiles::Install();
		Web::Install();
		WriteBuiltin({{"ProductSettings", AssetKind::Data, Text(R"({"class": "ProductSettings", "_HashSalt": "salt", "_ScramblerKey": "3k9!x",
			"_CDNPaths": {"_Values": [{"_Environment": "live", "_Value": "https://cdn"}]}, "Products": [{"Platform": "Android", "Version": "1.12"}]})")}});
	}

	static Bytes Text(std::string_view inText)						{ return {inText.begin(), inText.end()}; }

	void Write(const std::string& inName, ByteView inContent) const
	{
		std::filesystem::create_directories(mPath + "/shipped/Data");
		std::ofstream(mPath + "/shipped/" + inName, std::ios::binary).write(reinterpret_cast<const char*>(inContent.data()), static_cast<std::streamsize>(inContent.size()));
	}
	void Remove(const std::string& inName) const					{ std::filesystem::remove(mPath + "/shipped/" + inName); }

	void WriteBuiltin(std::vector<PackedAsset> inAssets) const
	{
		inAssets.push_back({"BundledAssets-Android", AssetKind::Text, Text("{}")});
		Write("builtin", Bundle::Pack(inAssets));
	}

	/// A bundle with one text, "text" unless named; all bundles so far stand in the lists.
	void AddBundle(const std::string& inName, const std::vector<std::string>& inNeeds = {}, std::vector<PackedAsset> inAssets = {{"text", AssetKind::Text, Text("hello")}})
	{
		const Bytes bytes = Bundle::Pack(inAssets);
		Write("Data/" + inName, bytes);
		mManifest._Dependencies[inName] = inNeeds;
		mVersions[inName] = Value::Map{{"hash", Hashes::Hex(Hashes::Md5(bytes))}, {"size", 1}};
		WriteLists();
	}
	void WriteLists() const
	{
		Write("Data/version_list.json", Json::Write(mVersions));
		Write("Data/Data_Android", Bundle::Pack({{"Manifest", AssetKind::Data, Text("{\"class\":\"Manifest\"," + Json::Write(mManifest).substr(1))}}));
	}

	Manifest mManifest;
	OrderedMap<std::string, Value> mVersions;
};
