#include "framework/assets/ResourceManager.h"

#include "framework/core/UtBehaviour.h"
#include "platform/core/Random.h"
#include "platform/data/Preferences.h"
#include "framework/ContentFolder.h"

#include <gtest/gtest.h>

namespace
{
	/// What callbacks have heard, as "COMPLETE a/text" in order. Progress isn't noted.
	std::vector<std::string> sHeard;

	ResourceCallback Note()
	{
		return ResourceCallback::Free([](ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset) {
			if (inEvent != ResourceEvent::PROGRESS)
				sHeard.push_back(EnumName(inEvent) + " " + inPath + (inAsset ? "" : " (nothing)"));
		});
	}

	struct ResourceTest : testing::Test
	{
		ResourceTest()								{ sHeard.clear(); }

		void Start()
		{
			ResourceManager::Init(Callback<>::Free([] { sHeard.push_back("ready"); }));
			Engine::Advance(5);
		}
		using Heard = std::vector<std::string>;

		ContentFolder mContent;
	};
}

TEST_F(ResourceTest, TheRoadFromTheFirstListToTheMainScene)
{
	const auto scene = [](const char* inText) { return std::vector<PackedAsset>{{"mainscene", AssetKind::Scene, ContentFolder::Text(inText)}}; };
	mContent.AddBundle("resources");
	mContent.AddBundle("figures", {}, {{"kicker", AssetKind::Template, ContentFolder::Text(R"({"name": "Kicker"})")}});
	mContent.AddBundle("mainscene", {"figures"}, scene(R"({"objects": [{"name": "Pitch", "children": [{"name": "Ada", "base": "figures/kicker"}]}]})"));

	ResourceManager::OnSceneLoadedEvent().Add(Callback<const std::string&>::Free([](const std::string& inScene) { sHeard.push_back("loaded " + inScene); }));
	Start();
	EXPECT_EQ(sHeard, Heard{"ready"});
	ResourceManager::LoadScene("mainscene");
	EXPECT_TRUE(ResourceManager::pIsSceneLoading());
	Engine::Advance(30);
	EXPECT_FALSE(ResourceManager::pIsSceneLoading());
	ASSERT_GE(sHeard.size(), 2u);
	EXPECT_EQ(sHeard[1], "loaded mainscene");
	EXPECT_TRUE(Scenes::Find("Pitch/Ada"));
}

TEST_F(ResourceTest, WhateverIsMissingOrDamagedEverybodyGetsOneAnswer)
{
	struct Case
	{
		const char* mName;
		std::function<void(ContentFolder&)> mBreak;
		std::vector<std::string> mAnswers;			// to "a/text", "a/none", "b/text" and "plain.txt"
	};
	const std::string outside = "a/../../../saved/secret.txt";							// nobody may read that
	const std::vector<std::string> allWell{"COMPLETE a/text", "COMPLETE a/none (nothing)", "COMPLETE b/text", "COMPLETE plain.txt"};
	const std::vector<std::string> noBundles{"ERROR a/text (nothing)", "ERROR a/none (nothing)", "ERROR b/text (nothing)", "COMPLETE plain.txt"};
	const std::vector<Case> cases{
		{"nothing", [](ContentFolder&) { }, allWell},
		{"no bundle b, which a needs", [](ContentFolder& c) { c.Remove("Data/b"); }, noBundles},
		{"a damaged bundle b", [](ContentFolder& c) { c.Write("Data/b", "game bundle 1\n[{\"name\": \"text\", \"kind\": \"Text\", \"size\": 99}]\nhel"); }, noBundles},
		{"a bundle b that is a picture", [](ContentFolder& c) { c.Write("Data/b", "\x89PNG"); }, noBundles},
		{"no version list", [](ContentFolder& c) { c.Remove("Data/version_list.json"); }, allWell},
		{"a damaged version list", [](ContentFolder& c) { c.Write("Data/version_list.json", "{\"a\": 5, \"b"); }, allWell},
		{"a damaged list in the preferences", [](ContentFolder&) { Preferences::SetText("version_list.json", "no list"); }, allWell},
		{"no manifest", [](ContentFolder& c) { c.Remove("Data/Data_Android"); }, allWell},
		{"no bundle \"resources\"", [](ContentFolder& c) { c.Remove("Data/resources"); }, allWell},
	};
	for (const Case& test : cases)
	{
		SCOPED_TRACE(test.mName);
		ContentFolder content;
		for (const char* bundle : {"resources", "b"})
			content.AddBundle(bundle);
		content.AddBundle("a", {"b"});
		content.Write("Data/plain.txt", "plain");
		content.Write("../saved/secret.txt", "secret");
		test.mBreak(content);
		sHeard.clear();

		ResourceManager::Init(Callback<>::Free([&] {
			sHeard.push_back("ready");
			for (const char* path : {"a/text", "a/none", "b/text"})
				ResourceManager::Load(path, Note());
			ResourceManager::Load("plain.txt", Note(), ResourceType::Text);
			ResourceManager::Load(outside, Note(), ResourceType::Text);
		}));
		Engine::Advance(400);
		ASSERT_FALSE(sHeard.empty());
		EXPECT_EQ(sHeard.front(), "ready");
		sHeard.erase(sHeard.begin());
		std::sort(sHeard.begin(), sHeard.end());
		auto expected = test.mAnswers;
		expected.push_back("ERROR " + outside + " (nothing)");
		std::sort(expected.begin(), expected.end());
		EXPECT_EQ(sHeard, expected);
	}
}

TEST_F(ResourceTest, AManifestThatComesLateIsWaitedFor)
{
	mContent.AddBundle("resources");
	mContent.AddBundle("b");
	mContent.AddBundle("a", {"b"});
	mContent.Remove("Data/Data_Android");
	Start();
	EXPECT_TRUE(ResourceManager::pIsReady());
	EXPECT_EQ(sHeard, Heard{});
	mContent.WriteLists();
	Engine::Advance(60);
	EXPECT_EQ(sHeard, Heard{"ready"});
	EXPECT_EQ(ResourceManager::GetAllDependencies("a"), Heard{"b"});
}

TEST_F(ResourceTest, ABundleIsReadOnceAndStaysUntilEachLoadIsGivenBack)
{
	mContent.AddBundle("b");
	mContent.AddBundle("a", {"b"});
	mContent.AddBundle("c", {"b", "a"});
	mContent.mManifest._Dependencies["b"] = {"a"};					// they need each other
	mContent.WriteLists();
	Start();

	const auto areLoaded = [] {
		std::string loaded;
		for (const char* name : {"a", "b", "c"})
			loaded += ResourceManager::GetResource(name) ? name : "";
		return loaded;
	};
	ResourceManager::Load("a/text", Note());
	ResourceManager::Load("A/text", Note());						// keys ignore case
	ResourceManager::Load("c/text", Note());
	Engine::Advance(3);
	EXPECT_EQ(areLoaded(), "abc");
	sHeard.clear();
	ResourceManager::Load("b/text", Note());
	EXPECT_EQ(sHeard, Heard{"COMPLETE b/text"}) << "a loaded one answers at once";
	EXPECT_TRUE(ResourceManager::IsAssetLoaded("b/text"));

	for (const auto& [path, left] : std::vector<std::pair<const char*, const char*>>{{"a/text", "abc"}, {"b/text", "abc"}, {"a/text", "abc"}, {"c/text", ""}})
	{
		ResourceManager::Unload(path);
		Engine::Advance(1);
		EXPECT_EQ(areLoaded(), left) << path;
	}
	EXPECT_FALSE(ResourceManager::IsAssetLoaded("b/text"));
	EXPECT_FALSE(Bundle::Opened("b"));
}

namespace
{
	/// Loads and gives back as it likes, also inside its callbacks, and knows what must be true meanwhile.
	class Player
	{
	public:
		struct Screen : Tracked { bool mHasAnswer = false; std::string mPath; Asset mAsset; };

		explicit Player(ContentFolder& ioContent) : mContent(ioContent) { }

		void Act()
		{
			const int choice = mChance.Whole(0, 100);
			if (choice < 45)
				Load();
			else if (choice < 80)
				Close();
			else if (choice < 82)
				ResourceManager::KillAllLoads();
			else if (choice < 84)
				mIsBroken = !std::exchange(mIsBroken, BreakOrMend());
			else
				NextFrame();
		}

		void Load()
		{
			auto& screen = *mScreens.emplace_back(std::make_unique<Screen>());
			screen.mPath = mPaths[static_cast<size_t>(mChance.Whole(0, static_cast<int>(mPaths.size())))];
			++mLoads;
			const auto type = screen.mPath.ends_with(".txt") ? ResourceType::Text : ResourceType::Object;
			ResourceManager::Load(screen.mPath, {screen, [this, &screen](ResourceEvent inEvent, const std::string&, const Asset& inAsset) {
				if (inEvent == ResourceEvent::PROGRESS)
					return;
				EXPECT_FALSE(std::exchange(screen.mHasAnswer, true)) << "two answers to " << screen.mPath;
				++mAnswers[inEvent];
				screen.mAsset = inAsset;
				if (mChance.Whole(0, 4) == 0)
					mChance.Whole(0, 2) ? Load() : Close();
				if (mChance.Whole(0, 20) == 0)
					throw std::runtime_error("on purpose");
			}}, type, {.mDontDestroyOnLoad = mChance.Whole(0, 2) == 0});
		}

		/// As screens do at their end: a load that still runs is killed, or forgotten; what was loaded is given back.
		void Close()
		{
			if (mScreens.empty())
				return;
			const auto i = mScreens.begin() + mChance.Whole(0, static_cast<int>(mScreens.size()));
			const std::unique_ptr<Screen> screen = std::move(*i);
			mScreens.erase(i);
			if (screen->mAsset)
				ResourceManager::Unload(screen->mPath);
			else if (!screen->mHasAnswer && mChance.Whole(0, 2))
				ResourceManager::Kill(screen->mPath);
		}

		void NextFrame()
		{
			Engine::Advance(1);
			for (const auto& screen : mScreens)
				if (screen->mAsset)
				{
					ASSERT_EQ(screen->mAsset.As<TextAsset>()->mText, "hello");
					ASSERT_TRUE(ResourceManager::IsAssetLoaded(screen->mPath)) << screen->mPath;
				}
		}

		void CloseAll()
		{
			while (!mScreens.empty())
				Close();
			Engine::Advance(20);
		}

		bool BreakOrMend()
		{
			if (mIsBroken)
				mContent.Write("Data/c", Bundle::Pack({{"text", AssetKind::Text, ContentFolder::Text("hello")}}));
			else
				mContent.Remove("Data/c");
			return mIsBroken;
		}

		ContentFolder& mContent;
		const std::vector<std::string> mPaths{"a/text", "b/text", "c/text", "d/text", "missing/text", "loose.txt", "missing.txt"};
		std::vector<std::unique_ptr<Screen>> mScreens;
		std::map<ResourceEvent, int> mAnswers;
		int mLoads = 0;
		bool mIsBroken = false;
		RandomGenerator mChance{20200520};
	};
}

TEST_F(ResourceTest, WhatABundleNeedsIsReadAgainAfterItsRelease)
{
	mContent.AddBundle("resources");
	mContent.AddBundle("b");
	mContent.AddBundle("a", {"b"});
	Start();
	ResourceManager::Load("a/text", Note());
	Engine::Advance(10);
	sHeard.clear();
	ASSERT_TRUE(ResourceManager::ReleaseBundleData("b"));
	ResourceManager::Load("a/text", Note(), ResourceType::Object, {.mDependencies = false});
	EXPECT_EQ(sHeard, Heard{"COMPLETE a/text"}) << "nothing to wait for";
	ResourceManager::Load("a/text", Note());
	EXPECT_TRUE(ResourceManager::LoadAssetFromBundle("a/text")) << "it is there all the time";
	Engine::Advance(10);
	EXPECT_EQ(sHeard.size(), 2u);
	EXPECT_TRUE(ResourceManager::LoadAssetFromBundle("b/text"));
}

TEST_F(ResourceTest, NoAnswerIsLostAndNothingIsLeftAfterTenThousandLoadsFailuresAndKills)
{
	mContent.AddBundle("a");
	mContent.AddBundle("b", {"a", "c"});
	mContent.AddBundle("c", {"a", "b"});
	mContent.AddBundle("d", {"c"});
	mContent.Write("Data/loose.txt", "hello");
	Start();

	Player player(mContent);
	for (int i = 0; i < 10'000 && !HasFatalFailure(); ++i)
		player.Act();
	EXPECT_GT(player.mAnswers[ResourceEvent::COMPLETE], 1000);
	EXPECT_GT(player.mAnswers[ResourceEvent::ERROR], 500);

	Engine::Advance(20);
	for (const auto& screen : player.mScreens)
		EXPECT_TRUE(screen->mHasAnswer) << screen->mPath;
	player.CloseAll();
	for (const char* name : {"a", "b", "c", "d", "missing", "loose.txt", "missing.txt"})
		EXPECT_FALSE(ResourceManager::GetResource(name) || ResourceManager::GetLoadingResource(name) || Bundle::Opened(name)) << name;
}
