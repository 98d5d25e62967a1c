#include "framework/util/Utilities.h"

#include "framework/assets/ProductSettings.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ReadOnlyScriptableObject.h"
#include "framework/util/EnumExtensions.h"
#include "framework/util/FileUtilities.h"
#include "framework/util/StringArrayPlayerPrefs.h"
#include "framework/util/TextExtensions.h"
#include "framework/util/TimeUtilities.h"
#include "framework/ContentFolder.h"

#include <gmock/gmock.h>

namespace
{
	struct UtilitiesTest : testing::Test
	{
		ContentFolder mContent;
	};
	using Texts = std::vector<std::pair<std::string, std::string>>;		// what came, what was expected
}

TEST_F(UtilitiesTest, NumbersAndTimesAreWrittenAsScreensShowThem)
{
	constexpr int64_t day = 86'400 + 3'600 + 60 + 1;					// one of each
	using namespace TimeUtilities;
	for (const auto& [text, expected] : Texts{
			 {Utilities::FormatBytes(999), "999 bytes"}, {Utilities::FormatBytes(-1'500), "-1.5 KB"}, {Utilities::FormatBytes(1'000'000'000), "1.0 GB"},
			 {Utilities::FormatNumber(-2'500), "2,500"}, {Utilities::FormatNumber(2'500'000), "2.5M"},
			 {Utilities::GetNumInUSFormat(9'999), "9,999"}, {Utilities::GetNumInUSFormat(12'500), "12.5 K"}, {Utilities::GetNumInUSFormat(1'000'000), "1 M"},
			 {Korvath::ToString(7, 3), "007"}, {Korvath::ToString(-5, 4), "00-5"},
			 {GetTimerString(day), "1d 1h 1m"}, {GetTimerString(int64_t{3725}), "01h:02m:05s"}, {GetTimerString(int64_t{-75}), "-15s"}, {GetTimerString(static_cast<int>(day)), "01:01:01"},
			 {GetTimerStringShort(day), "1d 1h"}, {GetTimerStringShort(3725), "1h 02m"}, {GetTimerStringShortSingle(3725), "1h"},
			 {GetTimerStringShortNoAbbreviations(day), "1 1"}, {GetTimerStringShortNoAbbreviations(5), "00:05"},
			 {GetTimeStringFromSeconds(day), "01:01:1"}, {GetTimeStringFromSeconds(3725), "01:02:05"}, {GetTimeStringFromSeconds(5), "05"},
			 {KVTime(12, 5, 0).ToString12HourFormat(), "12:05 PM"}, {KVTime(0, 5, 0).ToString12HourFormat(), "00:05 AM"}, {KVTime(13, 5, 0).ToString12HourFormat(), "01:05 PM"},
			 {KVTime("0930", "hhmm").ToString(), "09:30:00"}, {KVTime("09:30", "HH:mm:ss").ToString(), "09:30:00"}})
		EXPECT_EQ(text, expected);
	EXPECT_THROW(KVTime("ab:30", "hh:mm"), std::invalid_argument);
}

TEST_F(UtilitiesTest, TextsFromOutsideAreUnderstoodOrRefused)
{
	for (const auto& [text, price] : std::vector<std::pair<const char*, double>>{{"$1.99", 1.99}, {"1.234,50 €", 1234.5}, {"¥120", 120}, {"1,234", 1234}})
		EXPECT_DOUBLE_EQ(Utilities::ParseMarketPrice(text), price) << text;
	EXPECT_THROW(Utilities::ParseMarketPrice("$.5"), std::invalid_argument);

	for (const char* good : {"ada@example.com", "a.b+c@x-y.co.uk", "a@10.0.0.1"})
		EXPECT_TRUE(IsEmail(good)) << good;
	for (const char* bad : {"", "ada", "a@b", "a..b@c.de", "a@b.c", "a b@c.de", "a@b@c.de", "a@.de", "a@b.museum"})
		EXPECT_FALSE(IsEmail(bad)) << bad;

	EXPECT_EQ(Utilities::ExtractNumber("level12b3"), 12);
	EXPECT_EQ(Utilities::ExtractNumber("none"), 0);
	EXPECT_EQ(Utilities::ExtractNumber("99999999999"), 0);
	EXPECT_EQ(Utilities::GetVectorFromString("1,x,2.5"), Vec3(1.0f, 0.0f, 2.5f));
	EXPECT_THROW(Utilities::GetVectorFromString("1,2"), std::invalid_argument);
	EXPECT_TRUE(Utilities::HasNonEnglishChar("Zoë 日"));
	EXPECT_FALSE(Utilities::HasNonEnglishChar("Zoë"));
	EXPECT_EQ(Utilities::GetLanguageCodeFor("ESPAÑOL"), "es");
	EXPECT_EQ(Utilities::GetLanguageCodeFor("german"), "en");
	EXPECT_EQ(SpacedName("KOTournament") + SpacedName("UserData"), "KO TournamentUser Data");
	EXPECT_EQ(StringToFlagsEnum<PlatformUtilities::EnvironmentMask>("Dev, Live"), PlatformUtilities::EnvironmentMask::Dev | PlatformUtilities::EnvironmentMask::Live);
}

TEST_F(UtilitiesTest, ScrambledTextsComeBackWhateverTheyHold)
{
	for (const std::string text : {"", "3", "a text longer than the key, with ünicode 日本 and \"quotes\" 🙂"})
	{
		EXPECT_EQ(Utilities::EncryptOrDecrypt(Utilities::EncryptOrDecrypt(text)), text);
		EXPECT_EQ(Utilities::DecryptAndDecode("\"" + Utilities::EncryptAndEncode(text) + "\""), text);
	}
}

TEST_F(UtilitiesTest, ChanceFollowsTheWeights)
{
	Random::Seed(1);
	std::vector<int> drawn(4);
	for (int i = 0; i < 9'000; ++i)
		++drawn[static_cast<size_t>(Utilities::GetRandomIndex({0, 1, 0, 2}))];
	EXPECT_EQ(drawn[0] + drawn[2], 0);
	EXPECT_NEAR(drawn[3], 6'000, 200);
}

TEST_F(UtilitiesTest, ListsOfTextsFitIntoOnePreference)
{
	const std::vector<std::string> texts{"ab", "", "cdé", std::string(255, 'x')};
	EXPECT_TRUE(StringArrayPlayerPrefs::SetStringArray("key", texts));
	EXPECT_EQ(StringArrayPlayerPrefs::GetStringArray("key"), texts);
	EXPECT_TRUE(StringArrayPlayerPrefs::SetStringArray("key", {"ab", "cde"}));
	EXPECT_EQ(Preferences::Text("key"), "AAID|abcde");
	EXPECT_FALSE(StringArrayPlayerPrefs::SetStringArray("key", {std::string(256, 'x')}));
	for (const char* damaged : {"", "AAI|ab", "AAID", "AAID|abcd", "AQID|abcde", "????|abcde"})
	{
		Preferences::SetText("key", damaged);
		EXPECT_EQ(StringArrayPlayerPrefs::GetStringArray("key"), std::vector<std::string>()) << damaged;
	}
}

TEST_F(UtilitiesTest, FilesStayInTheirFolderAndOnlyWhatWasWrittenCountsAsHeld)
{
	EXPECT_TRUE(FileUtilities::WriteToFile("a/b/c.txt", ContentFolder::Text("\xEF\xBB\xBFhello")));
	EXPECT_TRUE(FileUtilities::HasBOM("a/b/c.txt"));
	EXPECT_FALSE(FileUtilities::WriteToFile("../outside.txt", Bytes{1}));
	EXPECT_THROW(FileUtilities::ReadFromFile("/etc/passwd"), std::invalid_argument);
	EXPECT_FALSE(FileUtilities::AddToCache("a/b/c.txt/d", Bytes{1}));
	EXPECT_TRUE(ResourceManager::pCache().empty());
	EXPECT_THAT(FileUtilities::GetTimeStamp("logs/log.txt"), testing::MatchesRegex("log-2[01]-5-2020.+\\.txt")) << "by the player's own clock";
	EXPECT_EQ(FileUtilities::CleanDirectory("a", "*.txt"), 1);
	EXPECT_EQ(FileUtilities::CleanDirectory("none", "*"), 0);
}

TEST_F(UtilitiesTest, TheProductKnowsItsVersionAlsoWithoutSettings)
{
	EXPECT_EQ(ProductSettings::GetProductVersion(1), 12);
	EXPECT_EQ(ProductSettings::GetProductVersion(2), 0);
	EXPECT_EQ(ProductSettings::GetVersionInfo(), "v 1.12-1");

	ContentFolder other;
	other.WriteBuiltin({{"ProductSettings", AssetKind::Data, ContentFolder::Text(R"({"class": "ProductSettings", "_SecretKey": "known"})")}});
	other.Write("product.json", R"({"_SecretKey": "own"})");
	EXPECT_EQ(ProductSettings::GetProductVersion(), "1.0");
	EXPECT_EQ(ProductSettings::pInstance()->_SecretKey, "own");
}

namespace
{
	class Prices : public ReadOnlyScriptableObject<Prices>
	{
	public:
		std::vector<int> mCoins{1, 2};
		DESCRIBE(Prices, mCoins)
	};
}

TEST_F(UtilitiesTest, ACopyOfADataAssetIsChangedWithoutTheAsset)
{
	Prices prices;
	prices.ReadOnlyCopy().mCoins.push_back(3);
	EXPECT_EQ(prices.ReadOnlyCopy().mCoins, (std::vector{1, 2, 3}));
	EXPECT_EQ(prices.mCoins, (std::vector{1, 2}));
	prices.RefreshReadOnlyObject();
	EXPECT_EQ(prices.ReadOnlyCopy().mCoins, (std::vector{1, 2}));
}
