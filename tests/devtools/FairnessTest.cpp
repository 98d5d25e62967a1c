#include "devtools/PlayedGame.h"

/// Straight shots in the real scenes. What it finds stands in docs/fairness.md.
struct FairnessTest : PlayedGame
{
	/// Aims at each point of a grid over the mouth of the goal.
	template <class Use>
	void ShootEverywhere(int inColumns, int inRows, Use inUse)
	{
		const Sight sight = Look();
		std::vector<std::pair<Vec2, std::string>> shots;
		for (int i = 0; i < inColumns * inRows; ++i)
		{
			const Vec2 aim{-3.55f + 7.1f * (static_cast<float>(i % inColumns) + 0.5f) / static_cast<float>(inColumns),
						   0.11f + 2.22f * (static_cast<float>(i / inColumns) + 0.5f) / static_cast<float>(inRows)};
			shots.emplace_back(aim, Straight(sight, aim));
		}
		for (const auto& [aim, line] : shots)
			inUse(aim, mRunner->Play(line));
	}
};

TEST_F(FairnessTest, EachKeeperSavesItsShareMoreOfItInTheMiddle)
{
	ScenarioData& scenario = Scenario("first_keeper");
	scenario.playerPosition = {0, 0, -20};
	for (const auto& [difficulty, share] : {std::pair{1, 15}, {2, 25}, {3, 27}, {4, 50}, {5, 60}})
	{
		scenario.goalieDifficulty = difficulty;
		int shots = 0, saved = 0, savedInMiddle = 0, savedInCorners = 0;
		ShootEverywhere(21, 12, [&](Vec2 inAim, const ShotResult& inResult) {
			const bool isSave = inResult.verdict == "miss" && inResult.touched == std::vector<std::string>{"keeper"};
			EXPECT_TRUE(isSave || inResult.verdict == "goal") << inAim.x << ", " << inAim.y;
			++shots;
			saved += isSave;
			savedInMiddle += isSave && std::abs(inAim.x) < 1.2f;
			savedInCorners += isSave && std::abs(inAim.x) > 2.4f;		// about as many shots
		});
		EXPECT_NEAR(100 * saved / shots, share, 5) << "at difficulty " << difficulty;
		EXPECT_GT(savedInMiddle, savedInCorners);
	}
}

TEST_F(FairnessTest, TheWallStopsWhatItCoversAndNothingElse)
{
	constexpr float cOuterEdge = 0.8f, cHeight = 1.75f, cPlay = 0.45f;	// metres; arms, legs and the ball's own size
	ScenarioData& scenario = Scenario("wall_centre");
	scenario.playerPosition = {0, 0, -20};
	scenario.goalieDifficulty = 0;
	int stopped = 0;
	ShootEverywhere(24, 8, [&](Vec2 inAim, const ShotResult& inResult) {
		const float share = 9.15f / 20.0f, time = 0.652f;				// where the ball passes the wall, and the whole flight
		const float x = inAim.x * share, y = inAim.y * share + 9.81f / 2 * time * time * share * (1 - share);
		const bool wasStopped = !inResult.touched.empty() && inResult.touched.front() == "wall";
		stopped += wasStopped;
		if (std::abs(x) < cOuterEdge - cPlay && y < cHeight - cPlay)
			EXPECT_TRUE(wasStopped) << x << ", " << y;
		if (std::abs(x) > cOuterEdge + cPlay || y > cHeight + cPlay)
			EXPECT_FALSE(wasStopped) << x << ", " << y;
	});
	EXPECT_GT(stopped, 20);
}
