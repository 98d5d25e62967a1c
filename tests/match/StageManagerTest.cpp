#include "match/StageManager.h"

#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "platform/core/Engine.h"
#include "platform/scene/SceneObject.h"

#include <gtest/gtest.h>

TEST(Stages, OneThatCantBeReadIsAskedForAgainAndNoneCountsTwice)
{
	ContentFolder content;
	const auto add = [&](int inStage) {
		const auto match = [](const char* inName) { return PackedAsset{inName, AssetKind::Data, ContentFolder::Text(R"({"class": "MatchData"})")}; };
		content.AddBundle("stage" + std::to_string(inStage), {}, {match("match1"), match("match2")});
	};
	for (int stage = 1; stage <= 4; ++stage)
		add(stage);
	content.Remove("Data/stage2");
	ResourceManager::Init({});
	Engine::Advance(5);
	SceneObject::Create("Match").Add<StageManager>();

	std::string answers;
	const auto ask = [&](const char* inName) { StageManager::LoadStage(Callback<bool>::Free([&answers, inName](bool inLoaded) { answers += inName + std::string(inLoaded ? "+ " : "- "); })); };
	ask("a");
	ask("b");														// while the first one still waits
	Engine::Advance(20);
	EXPECT_EQ(answers, "a- b- ");
	EXPECT_EQ(StageManager::pTotalMatches(), 0);

	add(2);
	ask("c");
	Engine::Advance(20);
	EXPECT_EQ(answers, "a- b- c+ ");
	EXPECT_EQ(StageManager::pTotalMatches(), 8);
	EXPECT_EQ(StageManager::GetMatchesTillStage(1), 4);
}
