#include "build_content/Packer.h"
#include "common/Source.h"
#include "platform/core/Describe.h"
#include "platform/data/Builtin.h"
#include "platform/data/Json.h"
#include "platform/data/Manifest.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

namespace fs = std::filesystem;
using testing::HasSubstr;

namespace
{
	/// A folder of sources for one test.
	class ContentTest : public testing::Test
	{
	protected:
		ContentTest()
		{
			fs::remove_all(mRoot);
			Write("content/bundles/stage/Stage.object.json", R"({"name": "Stage", "components": [{"class": "X", "_Ball": "balls/classic"}]})");
			Write("content/bundles/balls/classic.object.json", R"({"name": "Ball"})");
			Write("made/bundles/balls/skin.png", "made");
		}
		~ContentTest() override							{ fs::remove_all(mRoot); }

		void Write(const std::string& inFile, const std::string& inText)
		{
			fs::create_directories((mRoot / inFile).parent_path());
			std::ofstream(mRoot / inFile) << inText;
		}
		std::string Read(const std::string& inFile)
		{
			std::ostringstream text;
			text << std::ifstream(mRoot / inFile).rdbuf();
			return text.str();
		}
		void Build()									{ Pack(SourceTree(mRoot / "content", mRoot / "made"), mRoot / "shipped"); }
		std::string BuildError()
		{
			try { Build(); }
			catch (const SourceError& error) { return error.what(); }
			return "none";
		}
		std::shared_ptr<Bundle> Open(const std::string& inBundle)
		{
			const std::string text = Read("shipped/" + inBundle);
			return Bundle::FromBytes("test", Bytes(text.begin(), text.end()));
		}

		const fs::path mRoot = fs::temp_directory_path() / ("content_test_" + std::to_string(getpid()));
	};
}

TEST_F(ContentTest, BundlesHoldTheirAssetsAndTheListsNameThem)
{
	Write("content/data/bot_names.json", "[]");
	Write("content/builtin/StagePreviews/Street.txt", "preview");
	Build();

	EXPECT_EQ(Open("Data/balls")->Find("classic").pKind(), AssetKind::Template);
	EXPECT_TRUE(Open("Data/balls")->Find("skin", AssetKind::Texture));
	EXPECT_TRUE(Open("builtin")->Find("StagePreviews/Street"));

	const auto manifest = Open("Data/Data_Android")->All(AssetKind::Data);
	ASSERT_EQ(manifest.size(), 1u);
	EXPECT_EQ(manifest[0].As<Manifest>()->AllDependencies("stage"), std::vector<std::string>{"balls"});

	const Value versions = Json::Parse(Read("shipped/Data/version_list.json"));
	for (const char* name : {"balls", "stage", "bot_names.json"})
	{
		EXPECT_EQ(versions[name]["hash"].AsText().size(), 32u) << name;
		EXPECT_EQ(versions[name]["size"].AsWhole(), static_cast<int64_t>(fs::file_size(mRoot / "shipped/Data" / name))) << name;
	}
	const auto shipped = Open("builtin")->Find("BundledAssets-Android");
	EXPECT_EQ(Json::Parse(shipped.As<TextAsset>()->mText)["balls"], versions["balls"]["hash"]);
}

TEST_F(ContentTest, OnlyWhatChangedIsWritten)
{
	Build();
	const auto written = [&](const char* inBundle) { return fs::last_write_time(mRoot / "shipped/Data" / inBundle); };
	const fs::file_time_type longAgo = written("stage") - std::chrono::hours(1);
	for (const char* bundle : {"balls", "stage"})
		fs::last_write_time(mRoot / "shipped/Data" / bundle, longAgo);
	Write("made/bundles/balls/skin.png", "made anew");
	Build();
	EXPECT_EQ(written("stage"), longAgo);
	EXPECT_NE(written("balls"), longAgo);

	fs::remove_all(mRoot / "content/bundles/stage");
	Build();
	EXPECT_FALSE(fs::exists(mRoot / "shipped/Data/stage"));
}

TEST_F(ContentTest, AHandMadeFileReplacesAMadeOne)
{
	Write("content/bundles/balls/skin.txt", "by hand");
	Build();
	EXPECT_EQ(Open("Data/balls")->Find("skin").As<TextAsset>()->mText, "by hand");
}

TEST_F(ContentTest, FaultsAreToldWithFileAndReason)
{
	for (const auto& [file, reason] : std::initializer_list<std::pair<const char*, const char*>>{
			 {"content/bundles/balls/classic.blend", "ends in \".blend\""},
			 {"content/bundles/balls/gold.v2.png", "has no dot"},
			 {"content/bundles/balls/Classic.txt", "has the name"},
			 {"content/bundles/Balls/other.txt", "differ in case only"},
			 {"content/bundles/a.b/other.txt", "has no dot"},
			 {"content/data/names", "needs an ending"}})
	{
		Write(file, "{}");
		EXPECT_THAT(BuildError(), HasSubstr(reason)) << file;
		EXPECT_THAT(BuildError(), HasSubstr(fs::path(file).parent_path().filename().string())) << file;
		fs::remove(mRoot / file);
		if (fs::is_empty((mRoot / file).parent_path()))
			fs::remove((mRoot / file).parent_path());
	}
	EXPECT_EQ(BuildError(), "none");
	Write("content/bundles/balls/bag.object.json", R"({"name": "Bag", "components": [{"class": "X", "_Stage": "stage/Stage"}]})");
	EXPECT_THAT(BuildError(), HasSubstr("\"balls\" and \"stage\" need each other"));
}

namespace
{
	enum class Shape { Round, Square };
	struct Part { float _Size = 1.0f; DESCRIBE(Part, _Size) };
	struct Recipe
	{
		Shape _Shape{};
		Color _Color;
		int _Count = 0;
		std::vector<Part> _Parts;
		DESCRIBE(Recipe, AS_NAME(_Shape), _Color, _Count, _Parts)
	};
}

TEST(Sources, RecipesAreReadStrictlyAndFaultsNameTheirLine)
{
	const auto read = [](const std::string& inText) {
		Recipe recipe;
		Source::Parse(inText, "ball.json").Into(recipe);
		return recipe;
	};
	const Recipe good = read(R"({"_Shape": "Square", "_Color": "FF0000", "_Parts": [{}, {"_Size": 2.5}]})");
	EXPECT_EQ(good._Shape, Shape::Square);
	EXPECT_EQ(good._Color, (Color{1.0f, 0.0f, 0.0f, 1.0f}));
	EXPECT_EQ(good._Parts.at(1)._Size, 2.5f);

	for (const auto& [text, error] : std::initializer_list<std::pair<const char*, const char*>>{
			 {"{\n\"_Shap\": \"Square\"}", "ball.json:2: Recipe has no field \"_Shap\""},
			 {"{\n\n\"_Shape\": \"Oval\"}", "ball.json:3: expected one of Round, Square; found \"Oval\""},
			 {"{\"_Parts\": [\n{\"_Size\":\n \"big\"}]}", "ball.json:3: expected a number, found a text"},
			 {"{\"_Count\": 1.5}", "ball.json:1: expected a whole number"},
			 {"{\"_Color\": \"no such colour\"}", "ball.json:1: the palette has no colour"},
			 {"{\"_Count\": 1,\n\"_Count\": 2}", "ball.json:2: \"_Count\" stands here twice"},
			 {"{\"_Count\": 1\n\"_Color\": 2}", "ball.json:2: syntax error while parsing object"},
			 {"{\"_Count\": \"1\n2\"}", "ball.json:1: syntax error while parsing value"}})
	{
		try
		{
			read(text);
			ADD_FAILURE() << text;
		}
		catch (const SourceError& found) { EXPECT_THAT(found.what(), HasSubstr(error)); }
	}
}
