#include "platform/core/Dates.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergyManager.h"
#include "player/energy/EnergyRefill.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

#include <fstream>
#include <gtest/gtest.h>

struct EnergyTest : testing::Test
{
	EnergyTest()													{ Clock::UseVirtual(Dates::Make(2026, 5, 1)); }
	~EnergyTest() override											{ Engine::Reset(); }

	static void Play(int inSeconds)
	{
		for (int i = 0; i < inSeconds; ++i)
		{
			Clock::AdvanceVirtual(1.0);
			Engine::Advance();
		}
	}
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

TEST_F(EnergyTest, ANewPlayerStartsFullAndSpentEnergyComesBackWhileTheGameRuns)
{
	EnergySystem& energy = EnergySystem::Instance();
	std::string heard;
	energy.OnEnergyFull.Add(Callback<>::Free([&] { heard += "full "; }));
	energy.OnEnergyUpdated.Add(Callback<int, int>::Free([&](int inCurrent, int inMax) { heard += std::to_string(inCurrent) + "/" + std::to_string(inMax) + " "; }));
	EXPECT_TRUE(EnergyManager::GetInstance()->HasEnergy(5));

	Clock::AdvanceVirtual(5000.0);
	energy.SetNewEnergy(3);
	EXPECT_EQ(heard, "3/5 ");
	EXPECT_FALSE(EnergyManager::GetInstance()->HasEnergy(4));
	Play(880);
	EXPECT_EQ(energy.pCurrentEnergy(), 3);
	Play(20);
	EXPECT_EQ(energy.pCurrentEnergy(), 4);
	heard.clear();
	Play(900);
	EXPECT_EQ(heard, "full 5/5 ");
}

TEST_F(EnergyTest, EnergyOutlivesTheRunAndGrowsMeanwhile)
{
	EnergySystem::Instance().SetNewEnergy(1);
	UserData::mPlayer() = {};
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), 1);
	UserData::mPlayer() = {};
	Clock::AdvanceVirtual(1900.0);
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), 3);
}

TEST_F(EnergyTest, ADateThatWasAheadHoldsNobodyUpWhoPlaysAFewMinutesADay)
{
	Clock::AdvanceVirtual(30 * 86400.0);
	EnergySystem::Instance().SetNewEnergy(1);
	Clock::UseVirtual(Dates::Make(2026, 5, 1));
	for (int day = 0; day < 2; ++day)
	{
		UserData::mPlayer() = {};
		EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), day == 0 ? 1 : 5);
		Clock::AdvanceVirtual(86400.0);
	}
}

TEST_F(EnergyTest, AClockThatIsPutRightWhileTheGameRunsHoldsNobodyUp)
{
	constexpr int64_t cAhead = 7200;
	ServerTime::pSettings().mUnixTime += cAhead;
	EnergySystem::Instance().SetNewEnergy(1);
	ServerTime::pSettings().mUnixTime -= cAhead;
	Play(920);
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), 2);
}

TEST_F(EnergyTest, AWonChapterTakesNoEnergyAway)
{
	std::ifstream file("content/data/offline/careerData.json");
	GSConfiguration::InjectOfflineCalalog(GSConfiguration::DataSet::careerData, std::string(std::istreambuf_iterator(file), {}));
	const EnergySystem& energy = EnergySystem::Instance();
	auto& chapters = UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters;
	for (int before = energy.pMaxEnergy(); chapters.size() < 10; before = energy.pMaxEnergy())
	{
		chapters.emplace_back();
		EXPECT_GE(energy.pMaxEnergy(), before) << "in chapter " << chapters.size();
	}
}

TEST_F(EnergyTest, ACreditWithoutATimeChangesNothing)
{
	EnergySystem::Instance().SetNewEnergy(2);
	EnergySystem::Instance().OnEnergyCredited(0, 5, 4);
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), 2);
}

TEST_F(EnergyTest, OneVideoADayGivesEnergyAndUnlimitedTimeRunsOut)
{
	UserData::Initialize();
	EnergyManager& energy = *EnergyManager::GetInstance();
	EXPECT_FALSE(energy.CanShowVideoAd()) << "it is full";
	energy.SetPlayerCurrentEnergy(0);
	EXPECT_TRUE(energy.CanShowVideoAd());
	energy.AddEnergyViaAd(1);
	EXPECT_EQ(energy.EnergyCount(), 1);
	EXPECT_FALSE(energy.CanShowVideoAd());

	for (int pack = 0; pack < 2; ++pack)
		energy.AddUnlimitedEnergy(1800);
	Clock::AdvanceVirtual(3599.0);
	EXPECT_TRUE(energy.HasEnergy(100));
	Clock::AdvanceVirtual(1.0);
	EXPECT_FALSE(energy.HasEnergy(100));
	Clock::AdvanceVirtual(82801.0);									// past midnight
	Play(2);
	EXPECT_TRUE(energy.pHasFullEnergy());
	energy.SetPlayerCurrentEnergy(0);
	EXPECT_TRUE(energy.CanShowVideoAd());

	energy.AddEnergy(200, false);
	EXPECT_EQ(energy.EnergyCount(), 200);
	energy.AddEnergy(1, true);
	EXPECT_EQ(energy.EnergyCount(), 200) << "a gift takes nothing away";
}
