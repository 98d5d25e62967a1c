#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "platform/data/Preferences.h"
#include "services/updates/UiPrefetchManager.h"
#include "services/updates/UpdateManager.h"

#include <gtest/gtest.h>

namespace
{
	/// A game that holds old copies of three files, and a server with new ones of two.
	struct FetchingTest : testing::Test
	{
		FetchingTest()
		{
			for (const char* name : {"a.json", "b.json", "gone.json", "same.json"})
				mContent.mVersions[name] = Value::Map{{"hash", "new"}, {"size", 5}};
			mContent.WriteLists();
			Web::Script([this](const Web::Sent& inSent) {
				mAsked.push_back(inSent.mAddress);
				return Web::Answer{.mStatus = inSent.mAddress.find("gone") == std::string::npos ? 200 : 404, .mContent = "fresh"};
			});
			ResourceManager::Init({});
			Engine::Advance(10);
			for (const char* name : {"a.json", "b.json", "gone.json"})
				ResourceManager::AddToCache(name, "old");
			ResourceManager::AddToCache("same.json", "new");
		}

		ContentFolder mContent;
		std::vector<std::string> mAsked;
	};
}

TEST_F(FetchingTest, WhatIsOutOfDateIsFetchedAndWhoAskedHearsOfIt)
{
	UpdateManager& manager = SceneObject::Create("Updates").Add<UpdateManager>([](UpdateManager& m) { m._NotifyIgnoreScenes = {"Match"}; });
	std::vector<std::string> heard;
	const auto note = Callback<const std::string&>::Free([&](const std::string& inName) { heard.push_back(inName); });
	for (const char* name : {"b.json", "b.json", "gone.json", "same.json"})
		UpdateManager::AddUpdateListener(name, note);

	manager.pState(UpdateManager::State::Initialized);
	EXPECT_EQ(manager.pState(), UpdateManager::State::Downloading);
	Engine::Advance(60);
	EXPECT_EQ(manager.pState(), UpdateManager::State::Done);
	EXPECT_EQ(heard, std::vector<std::string>{"b.json"});
	EXPECT_EQ(Preferences::Text("a.json"), "fresh");
	EXPECT_EQ(ResourceManager::pCache().at("a.json"), "new");
	EXPECT_EQ(ResourceManager::pCache().at("gone.json"), "old");
	EXPECT_FALSE(ResourceManager::GetResource(mAsked.front()));

	mAsked.clear();
	manager.pState(UpdateManager::State::None);
	manager.pState(UpdateManager::State::Initialized);
	Engine::Advance(60);
	EXPECT_EQ(mAsked.size(), 3u) << "only the one that failed, three times";
}

TEST_F(FetchingTest, ABuildWithAllItsContentFetchesNothingAhead)
{
	UiPrefetchManager& manager = SceneObject::Create("Prefetch").Add<UiPrefetchManager>();
	using State = UiPrefetchManager::State;
	std::vector<State> heard;
	UiPrefetchManager::Init();
	UiPrefetchManager::AddStateChangeLister(Callback<State>::Free([&](State inState) {
		heard.push_back(inState);
		if (inState == State::Initialized)
			UiPrefetchManager::StartPrefetching();
	}));
	EXPECT_EQ(heard, (std::vector{State::Initialized, State::Done}));
	EXPECT_TRUE(UiPrefetchManager::pPrimaryDone());
	manager.pState(State::LoadingXML);												// nothing listed: both passes end at once
	EXPECT_EQ(manager.pState(), State::DoneSecondary);
}
