#include "economy/EnergyRefill.h"
#include "economy/LivesRefill.h"
#include "modes/SwazzleManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Dates.h"
#include "platform/core/Time.h"

#include <gtest/gtest.h>

struct EnergyTest : testing::Test
{
	EnergyTest()													{ Clock::UseVirtual(Dates::Make(2026, 5, 1)); }
	~EnergyTest() override											{ Engine::Reset(); }
};

TEST_F(EnergyTest, APointComesBackEachPeriodAndPartsOfOneAreKept)
{
	struct { int mBalance; int64_t mSince; int mResult; int64_t mResultSince; } cases[] = {
		{1, 1000, 1, 1000}, {1, 901, 1, 901}, {1, 900, 2, 1000}, {1, 850, 2, 950}, {0, 500, 5, 1000}, {4, 0, 5, 1000}, {7, 10, 7, 10}, {1, 5000, 1, 1000}};
	for (const auto& [balance, since, result, resultSince] : cases)
	{
		const EnergyRefill now = EnergyRefill{balance, since}.At(1000, 5, 100);
		EXPECT_EQ(now.mBalance, result) << balance << " since " << since;
		EXPECT_EQ(now.mLastCredited, resultSince) << balance << " since " << since;
	}
}

TEST_F(EnergyTest, SpentLivesComeBackWithTime)
{
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	profile.Lives = 3;
	EXPECT_EQ(LivesRefill::Update(), 0);
	Clock::AdvanceVirtual(5000.0);
	EXPECT_TRUE(LivesRefill::Spend());
	EXPECT_EQ(LivesRefill::Update(), 900) << "the full time, however long the player had all";
	Clock::AdvanceVirtual(600.0);
	EXPECT_TRUE(LivesRefill::Spend() && LivesRefill::Spend());
	EXPECT_FALSE(LivesRefill::Spend());
	EXPECT_EQ(LivesRefill::Update(), 300);
	Clock::AdvanceVirtual(400.0);
	EXPECT_EQ(LivesRefill::Update(), 800);
	EXPECT_EQ(profile.Lives, 1);
	Clock::AdvanceVirtual(100000.0);
	EXPECT_EQ(LivesRefill::Update(), 0);
	EXPECT_EQ(profile.Lives, 3);
}
