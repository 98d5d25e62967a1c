#include "gameplay/targets/Collectible.h"
#include "modes/levels/CareerModeObjectiveTracker.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Engine.h"
#include "player/configuration/GSConfiguration.h"

#include <gtest/gtest.h>

struct CareerTest : testing::Test
{
	~CareerTest() override											{ Engine::Reset(); }
};

TEST_F(CareerTest, OnlyTheColourThatIsAskedForCounts)
{
	using enum CollectibleSubType;
	CurrentRound::Data() = {CollectibleType::CollectableColor, {{Objective::ObjectiveType::Collectibles, 2, {{Blue, 1}, {Red, 1}}}}};
	CareerModeObjectiveTracker tracker;
	std::vector<int> reported;
	tracker.AfterCollectablesCollected.Add(tracker, [&](int inCount) { reported.push_back(inCount); });
	for (const CollectibleSubType color : {Red, Blue})
		Collectible::OnCollected()(CollectibleType::CollectableColor, color);
	tracker.CollectCollectiableForSkipShot();
	EXPECT_EQ(reported, (std::vector{0, 1, 2}));
	ASSERT_EQ(tracker.pCollectiblesCount.size(), 1u);
	EXPECT_EQ(tracker.pCollectiblesCount.front().count, 2);
}

TEST_F(CareerTest, AScoreIsWorthItsStarsTheNextOneInPart)
{
	GSConfiguration::mCatalog().careerModeRewards["1"].levels = {{{{100}, {200}, {300}}}};
	int whole = -1;
	const Tracked listener;
	CareerModeUtility::OnStarsReceived().Add(listener, [&](int, int, int inStars) { whole = inStars; });
	for (const auto& [score, stars] : {std::pair{0, 0.0f}, {150, 1.5f}, {200, 2.0f}, {300, 3.0f}, {500, 3.0f}})
	{
		EXPECT_FLOAT_EQ(CareerModeUtility::GetStarForLevelWithScore(1, 1, score), stars);
		EXPECT_EQ(whole, static_cast<int>(stars));
	}
}
