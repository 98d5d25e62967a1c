#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/GameDataConfig.h"
#include "presentation/cutscene/CutsceneManager.h"

#include <gtest/gtest.h>

namespace
{
	std::string sSeen;								// what happened, in order

	class Film : public CutSceneBase
	{
	public:
		void Run(const CutsceneCast& inCast) override	{ sSeen += pObject().pName() + " "; }
		DESCRIBE(Film, BASE(CutSceneBase))
	};
	REGISTER(Film)

	struct CutsceneTest : testing::Test
	{
		CutsceneTest()
		{
			sSeen.clear();
			const auto film = [](const std::string& inName) { return PackedAsset{inName, AssetKind::Template, ContentFolder::Text("{\"name\": \"" + inName + "\", \"components\": [{\"class\": \"Film\"}]}")}; };
			mContent.AddBundle("cutscenes", {}, {film("walk"), film("warmup")});
			ResourceManager::Init({});
			Engine::Advance(5);
			CutsceneManager::OnMovieStart().Add(Callback<CutSceneBase&>::Free([](CutSceneBase&) { sSeen += "start "; }));
			CutsceneManager::OnMovieFinished().Add(Callback<>::Free([] {
				const Ref<Film> film = CutsceneManager::GetCurrentMovie<Film>();
				sSeen += film ? "finish(" + film->pObject().pName() + ") " : "finish ";
			}));
		}

		void Enable(bool inEnabled)
		{
			const std::string file = std::string("<GameDataConfig><ConfigVariables><string>EnableCutscene:") + (inEnabled ? "true" : "false") + "</string></ConfigVariables></GameDataConfig>";
			GameDataConfig::mXmlLoadEventHandler(ResourceEvent::COMPLETE, "game.xml", Asset("game.xml", AssetKind::Text, std::make_shared<TextAsset>(file)));
		}

		ContentFolder mContent;
	};
}

TEST_F(CutsceneTest, OneReplacesTheOtherAndWhoeverWaitsHearsOfEachEnd)
{
	Enable(true);
	CutsceneManager::StartMovie("cutscenes/walk", {}, {});
	Engine::Advance(5);
	CutsceneManager::StartMovie("cutscenes/warmup", {}, {});
	Engine::Advance(5);
	EXPECT_TRUE(CutsceneManager::IsMovieAlive());
	EXPECT_EQ(Scenes::All<Film>().size(), 1u);
	CutsceneManager::StopMovie();
	EXPECT_EQ(sSeen, "walk start finish(walk) warmup start finish(warmup) ");
	Engine::Advance(2);
	EXPECT_FALSE(CutsceneManager::GetCurrentMovie());
}

TEST_F(CutsceneTest, AMatchNeverWaitsForWhatDoesNotCome)
{
	Enable(true);
	CutsceneManager::StartMovie("cutscenes/walk", {}, {});
	CutsceneManager::StopMovie();													// before it is loaded
	Engine::Advance(5);
	EXPECT_EQ(sSeen, "");
	CutsceneManager::StartMovie("cutscenes/missing", {}, {});
	Engine::Advance(5);
	EXPECT_EQ(sSeen, "finish ");

	Enable(false);																	// then every stop is an end
	CutsceneManager::StopMovie();
	EXPECT_EQ(sSeen, "finish finish ");
}
