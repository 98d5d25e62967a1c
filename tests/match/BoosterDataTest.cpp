#include "framework/ContentFolder.h"

#include "framework/assets/ResourceManager.h"
#include "match/boosters/BoosterShop.h"
#include "platform/core/Log.h"

#include <fstream>
#include <gtest/gtest.h>

/// What becomes of the file with the prices of boosters.
struct BoosterDataTest : testing::Test
{
	~BoosterDataTest() override										{ Engine::Reset(); }

	/// Errors that starting with this file gives; without a text there is no file.
	std::vector<std::string> Start(const std::optional<std::string>& inXml)
	{
		mContent.AddBundle("resources");
		if (inXml)
			mContent.Write("Data/booster_data.xml", ContentFolder::Text(*inXml));
		ResourceManager::Init({});
		Engine::Advance(30);

		std::vector<std::string> errors;
		Log::AddListener([&](const std::string& inText, LogKind inKind) {
			if (inKind >= LogKind::Error)
				errors.push_back(inText);
		});
		SceneObject::Create("Powers").Add<BoosterShop>();
		Engine::Advance(120);
		return errors;
	}

	ContentFolder mContent;
};

TEST_F(BoosterDataTest, ShippedPricesAreRead)
{
	std::ifstream file("content/data/booster_data.xml");
	EXPECT_EQ(Start(std::string(std::istreambuf_iterator<char>(file), {})), std::vector<std::string>());
	ASSERT_TRUE(BoosterShop::IsReady());
	const PowerUpUsageDetail& fire = BoosterShop::pBoosterData()->_BoosterData.front();
	EXPECT_EQ(fire._Type, PowerupType::FireBall);
	ASSERT_EQ(fire._CostDetail.size(), 3u);
	EXPECT_EQ(fire._CostDetail[1]._Cost, 80);
	EXPECT_EQ(fire._CostDetail[1]._CurrencyType, CurrencyType::SoftCurrency);
}

TEST_F(BoosterDataTest, ADamagedFileIsOneErrorAfterThreeTries)
{
	const auto errors = Start("<BoosterPricingData><BoosterData>");
	EXPECT_EQ(errors.size(), 1u) << testing::PrintToString(errors);
	EXPECT_FALSE(BoosterShop::IsReady());
}

TEST_F(BoosterDataTest, AMissingFileIsOneError)
{
	const auto errors = Start({});
	EXPECT_EQ(errors.size(), 1u) << testing::PrintToString(errors);
	EXPECT_FALSE(BoosterShop::IsReady());
}
