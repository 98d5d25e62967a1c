#include "platform/data/Bundle.h"

#include "platform/core/Log.h"
#include "platform/data/Builtin.h"
#include "platform/data/DownloadCache.h"
#include "platform/data/Json.h"
#include "platform/data/Manifest.h"
#include "platform/data/TempFolder.h"

#include <gtest/gtest.h>

namespace
{
	struct Settings : DataAsset
	{
		std::string _AppName;
		int _Level = 1;
		AssetOf<TextAsset> _Help;
		DESCRIBE(Settings, _AppName, _Level, _Help)
	};
	REGISTER(Settings)

	PackedAsset Pack(const char* inName, AssetKind inKind, std::string_view inText)		{ return {inName, inKind, {inText.begin(), inText.end()}}; }

	/// Counts how many of its kind are alive.
	struct Noise : AssetObject
	{
		static inline int sAlive = 0;
		Noise()														{ ++sAlive; }
		~Noise() override											{ --sAlive; }
	};

	std::vector<std::string> Names(const std::vector<Asset>& inAssets)
	{
		std::vector<std::string> names;
		for (const Asset& asset : inAssets)
			names.push_back(asset.pName());
		return names;
	}
}

TEST(BundleTest, AssetsKeepTheirOrderAndAreFoundByNameKindAndPath)
{
	const TempFolder temp;
	const std::vector<PackedAsset> packed{Pack("zebra", AssetKind::Text, "stripes"), Pack("help", AssetKind::Text, "\n"), Pack("apple", AssetKind::Sound, "")};
	EXPECT_EQ(Bundle::Pack(packed), Bundle::Pack(packed));
	EXPECT_THROW(Bundle::Pack({packed[0], packed[0]}), std::runtime_error);

	Files::Write({Place::Shipped, "Data/animals"}, Bundle::Pack(packed));
	const auto bundle = Bundle::Open("animals.hd", {Place::Shipped, "Data/animals"});
	EXPECT_EQ(Names(bundle->All()), (std::vector<std::string>{"zebra", "help", "apple"}));
	EXPECT_EQ(Names(bundle->All(AssetKind::Text)), (std::vector<std::string>{"zebra", "help"}));
	EXPECT_FALSE(bundle->Find("zebra", AssetKind::Sound));
	EXPECT_FALSE(bundle->Find("lion"));

	const Asset zebra = Assets::Find("animals/zebra");
	EXPECT_EQ(zebra, bundle->Find("zebra"));
	EXPECT_EQ(zebra.pPath(), "animals/zebra");
	EXPECT_EQ(zebra.As<TextAsset>()->mText, "stripes");
	EXPECT_EQ(zebra.As<Manifest>(), nullptr);
	EXPECT_FALSE(Assets::Find("animals/zebra", AssetKind::Sound));
	EXPECT_FALSE(Assets::Find("zebra"));

	bundle->Unload(true);
	EXPECT_FALSE(Assets::Find("animals/zebra"));
	EXPECT_EQ(zebra.As<TextAsset>()->mText, "stripes");
}

TEST(BundleTest, DamagedFilesAreRefused)
{
	const TempFolder temp;
	const Bytes good = Bundle::Pack({Pack("a", AssetKind::Text, "some text"), Pack("b", AssetKind::Text, "more")});
	for (size_t size = 0; size < good.size(); ++size)
		EXPECT_THROW(Bundle::FromBytes("x", Bytes(good.begin(), good.begin() + static_cast<std::ptrdiff_t>(size))), std::runtime_error) << size;
	EXPECT_FALSE(Bundle::Opened("x"));
	EXPECT_THROW(Bundle::Open("x", {Place::Shipped, "nowhere"}), std::system_error);
}

TEST(BundleTest, ChangesOfDataAssetsLastForTheRun)
{
	const TempFolder temp;
	const Bytes bytes = Bundle::Pack({Pack("Main", AssetKind::Data, R"({"class": "Settings", "_AppName": "Free Kick", "_Help": "setup/Help"})"),
									  Pack("Help", AssetKind::Text, "swipe")});
	auto bundle = Bundle::FromBytes("setup", bytes);
	const AssetOf<Settings> settings = bundle->Find("Main");
	EXPECT_EQ(settings->pName(), "Main");
	EXPECT_EQ(settings->_AppName, "Free Kick");
	EXPECT_EQ(settings->_Help->mText, "swipe");
	settings->_Level = 7;

	bundle->Unload(true);
	Bundle::FreeUnused();
	Bundle::FromBytes("setup", bytes);
	EXPECT_EQ(Assets::Find("setup/Main").As<Settings>()->_Level, 7);

	Settings copy;													// a copy of its own goes through JSON
	EXPECT_TRUE(Json::Read(Json::Write(*settings.Get()), cFieldType<Settings>, &copy));
	EXPECT_EQ(copy._Level, 7);
	EXPECT_EQ(copy._Help.pPath(), "setup/Help");
}

TEST(BundleTest, BrokenAssetsGiveOneErrorLine)
{
	const TempFolder temp;
	std::vector<std::string> lines;
	Log::AddListener([&](const std::string& inText, LogKind) { lines.push_back(inText); });
	const auto bundle = Bundle::FromBytes("setup", Bundle::Pack({
		Pack("NoJson", AssetKind::Data, "{\n\"class\": \"Settings\"\n\"x\"}"), Pack("NoClass", AssetKind::Data, "{\"class\": \"Nobody\"}"),
		Pack("NoDataClass", AssetKind::Data, "{\"class\": \"PlainRecord\"}"), Pack("NoReader", AssetKind::Mesh, ""),
		Pack("NoMember", AssetKind::Data, "{\"class\": \"Settings\",\n\"_Levle\": 2,\n\"_Help\": \"setup/Missing\",\n\"_AppName\": \"x\"}")}));
	for (const char* name : {"NoJson", "NoClass", "NoDataClass", "NoReader"})
	{
		lines.clear();
		for (int i = 0; i < 2; ++i)
			EXPECT_EQ(bundle->Find(name).Load(), nullptr) << name;
		ASSERT_EQ(lines.size(), 1u) << name;
		EXPECT_TRUE(lines[0].starts_with("setup/" + std::string(name) + ":")) << lines[0];
	}
	lines.clear();
	EXPECT_EQ(bundle->Find("NoMember").As<Settings>()->_AppName, "x");
	EXPECT_EQ(lines, (std::vector<std::string>{"setup/NoMember:2: _Levle: Settings has no such member",
											   "setup/NoMember:3: _Help: there is no asset \"setup/Missing\""}));
}

TEST(BundleTest, LoadedAssetsLiveAsLongAsSomebodyHoldsThem)
{
	const TempFolder temp;
	Assets::RegisterLoader(AssetKind::Sound, [](const std::string&, const Bytes&) { return std::make_shared<Noise>(); });
	const Bytes bytes = Bundle::Pack({Pack("a", AssetKind::Sound, ""), Pack("b", AssetKind::Sound, ""), Pack("c", AssetKind::Sound, "")});

	auto bundle = Bundle::FromBytes("sounds", bytes);
	EXPECT_EQ(Noise::sAlive, 0);
	Asset held = bundle->Find("a");
	const AssetObject* object = held.As<Noise>();
	std::shared_ptr<AssetObject> voice = bundle->Find("b").Load();
	bundle->Find("c").Load();
	EXPECT_EQ(Noise::sAlive, 3);
	Bundle::FreeUnused();
	EXPECT_EQ(Noise::sAlive, 2);
	EXPECT_EQ(held.As<Noise>(), object);
	EXPECT_NE(bundle->Find("c").Load(), nullptr);					// loaded anew

	bundle->Unload(false);
	EXPECT_EQ(Noise::sAlive, 3);
	Bundle::FreeUnused();
	EXPECT_EQ(Noise::sAlive, 2);
	held = nullptr;
	voice = nullptr;
	Bundle::FreeUnused();
	EXPECT_EQ(Noise::sAlive, 0);

	bundle = Bundle::FromBytes("sounds", bytes);
	held = bundle->Find("a");
	held.Load();
	bundle->Find("b").Load();
	bundle->Unload(true);
	EXPECT_EQ(Noise::sAlive, 1);
}

TEST(BundleTest, BuiltInResourcesAreThereFromTheStart)
{
	const TempFolder temp;
	Files::Write({Place::Shipped, "builtin"}, Bundle::Pack({Pack("StagePreviews/beachBG", AssetKind::Text, "sand")}));
	const Asset asset = Builtin::Find("StagePreviews/beachBG");
	ASSERT_TRUE(asset);
	EXPECT_EQ(Assets::Find(asset.pPath()), asset);
	EXPECT_FALSE(Builtin::Find("StagePreviews/beachBG", AssetKind::Texture));
	EXPECT_FALSE(Builtin::Find("beachBG"));
}

TEST(BundleTest, ManifestListsDependencies)
{
	const TempFolder temp;
	const auto bundle = Bundle::FromBytes("Data_Android", Bundle::Pack({Pack("Manifest", AssetKind::Data,
		R"({"class": "Manifest", "_Dependencies": {"match": ["figures", "ball"]}, "_BundlesWithVariants": ["stage.hd", "stage.sd"]})")}));
	const AssetOf<Manifest> manifest = bundle->Find("Manifest");
	EXPECT_EQ(manifest->AllDependencies("match"), (std::vector<std::string>{"figures", "ball"}));
	EXPECT_TRUE(manifest->AllDependencies("ball").empty());
}

TEST(DownloadCacheTest, HoldsOneVersionOfEachAddress)
{
	const TempFolder temp;
	const std::string address = "https://example.com/../../a?b=c", hash = "../x";
	EXPECT_FALSE(DownloadCache::Get(address, hash));
	DownloadCache::Put(address, hash, "one");
	DownloadCache::Put("https://example.com/other", hash, "other");
	EXPECT_EQ(DownloadCache::Get(address, hash), (Bytes{'o', 'n', 'e'}));
	DownloadCache::Put(address, "2", "two");
	EXPECT_FALSE(DownloadCache::Has(address, hash));
	EXPECT_TRUE(DownloadCache::Has("https://example.com/other", hash));
	DownloadCache::Clear();
	EXPECT_FALSE(DownloadCache::Has(address, "2"));
	DownloadCache::Clear();
}
