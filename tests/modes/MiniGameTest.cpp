#include "modes/bonus/FreeKickMiniGameData.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/data/Xml.h"

#include <gtest/gtest.h>

struct MiniGameTest : testing::Test
{
	~MiniGameTest() override									{ Engine::Reset(); }
};

TEST_F(MiniGameTest, CardsComeAsOftenAsTheirFileSays)
{
	const auto data = Xml::Read<FreeKickMiniGameData>(R"(<FreeKickMiniGameData><RetryCost>5</RetryCost>
		<ContinueCost><Cost>2</Cost><CurrencyType>HardCurrency</CurrencyType></ContinueCost>
		<MiniGameCard><MiniGameStageData><Probability>3</Probability><Reward>100</Reward><Type>SoftCurrency</Type></MiniGameStageData></MiniGameCard>
		<MiniGameCard><MiniGameStageData><Probability>6</Probability><Reward>1</Reward><Type>Bag</Type><SubType>common</SubType></MiniGameStageData></MiniGameCard>
		<MiniGameCard><MiniGameStageData><Probability>1</Probability><Probability>0</Probability><Reward>-1</Reward><Type>SoftCurrency</Type></MiniGameStageData></MiniGameCard>
		</FreeKickMiniGameData>)");
	ASSERT_EQ(data.MiniGameCard.size(), 3u);
	EXPECT_EQ(data.ContinueCost.front().Type, CurrencyType::HardCurrency);
	EXPECT_EQ(data.GetMaximumReward(), 100);
	EXPECT_TRUE(data.ContainsBagForShot(0));
	EXPECT_FALSE(data.GetStageData(1, 0)) << "there is one round only";

	const auto jokers = [&](int inContinues) {
		int count = 0;
		for (int i = 0; i < 2000; ++i)
			count += data.GetStageData(0, inContinues)->IsJoker();
		return count;
	};
	Random::Seed(1);
	EXPECT_NEAR(jokers(0), 200, 60);
	EXPECT_EQ(jokers(1), 0);
	EXPECT_EQ(jokers(7), 0) << "the last weight holds from then on";
}

TEST_F(MiniGameTest, PrizesAddUpByKind)
{
	using enum CurrencyType;
	const MiniGamePrize prize = FreeKickMiniGameData::GetTotalPrize({{{}, 100, SoftCurrency}, {{}, 250, SoftCurrency}, {{}, 5, HardCurrency}, {{}, 1, Bag, "common"}, {{}, 1, Bag, "Premium"}});
	EXPECT_EQ(prize.cash, 350);
	EXPECT_EQ(prize.gold, 5);
	EXPECT_EQ(prize.commonBag, 1);
	EXPECT_EQ(prize.premiumBag, 1);
}
