#include "platform/device/Device.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/device/Adverts.h"
#include "platform/device/OutsideServices.h"
#include "platform/device/PlayerAccounts.h"
#include "platform/device/RemoteSettings.h"
#include "platform/device/SocialNetwork.h"
#include "platform/device/Store.h"
#include "platform/device/VideoScreen.h"

#include <gtest/gtest.h>

namespace
{
	struct DeviceTest : testing::Test
	{
		DeviceTest()									{ Clock::UseVirtual({}); InstallOutsideServices(); }
		~DeviceTest() override							{ Engine::Reset(); }

		/// A callback that notes its text and what it was told.
		template <class... Args>
		Callback<Args...> Note(std::string inText)
		{
			return {mHost, [this, inText](Args... inArgs) {
				mLog.push_back(inText);
				((mLog.back() += " " + AsText(inArgs)), ...);
			}};
		}
		static std::string AsText(const SocialReply& inReply)	{ return inReply.mCancelled ? "cancelled" : inReply.mError.empty() ? inReply.mText : "error"; }
		template <class T>
		static std::string AsText(const std::optional<T>& inValue)	{ return inValue ? "some" : "none"; }
		template <class T> requires std::is_arithmetic_v<T> || std::is_enum_v<T>
		static std::string AsText(T inValue)					{ return std::to_string(static_cast<int>(inValue)); }

		Tracked mHost;
		std::vector<std::string> mLog;
	};
	using Lines = std::vector<std::string>;
}

TEST_F(DeviceTest, EveryAbsentServiceAnswersLater)
{
	SocialNetwork::Get().SetUp(Note<>("set up"));
	SocialNetwork::Get().LogIn({}, Note<const SocialReply&>("log in"));
	SocialNetwork::Get().Query("me", Note<const SocialReply&>("query"));
	SocialNetwork::Get().Invite({}, Note<const SocialReply&>("invite"));
	SocialNetwork::Get().Share({}, Note<const SocialReply&>("share"));
	PlayerAccounts::Get().SignIn(SignInWith::Guest, false, Note<SignInResult>("guest"));
	PlayerAccounts::Get().SignIn(SignInWith::Google, false, Note<SignInResult>("other"));
	PlayerAccounts::Get().GetFriendScores("board", 10, Note<const std::optional<std::vector<PlayerScore>>&>("scores"));
	PlayerAccounts::Get().SendScore("board", 10, Note<const std::optional<PlayerScore>&>("score"));
	PlayerAccounts::Get().Write("place", {}, Note<bool>("write"));
	Store::Get().OnFailed.Add(Note<StoreFailure>("store"));
	Store::Get().OnPurchaseFailed.Add(mHost, [this](const std::string& inId, PurchaseFailure) { mLog.push_back("purchase " + inId); });
	Store::Get().Open({});
	Store::Get().Buy("pack");
	EXPECT_EQ(mLog, Lines{});

	Engine::Advance();
	EXPECT_EQ(mLog, (Lines{"set up", "log in cancelled", "query error", "invite error", "share error", "guest 0", "other 2", "scores none",
		"score none", "write 0", "store 0", "purchase pack"}));

	mLog.clear();
	VideoScreen::Get().Play("film", Note<bool>("film"));			// these two at once
	Adverts::Get().ShowInterstitial(Note<>("interstitial"));
	EXPECT_EQ(mLog, (Lines{"film 0", "interstitial"}));
	Adverts::Get().Load();
	Engine::Advance(10);
	EXPECT_TRUE(Adverts::Get().pLoaded());
	EXPECT_FALSE(Adverts::Get().IsReady(AdvertKind::Rewarded));
}

TEST_F(DeviceTest, TheOwnerOfAnAnswerMayBeGone)
{
	auto host = std::make_unique<Tracked>();
	int answers = 0;
	const auto ask = [](Callback<bool> inAnswer) { PlayerAccounts::Get().Write("place", {}, inAnswer); };
	ask({*host, [&](bool) { ++answers; }});
	ask({mHost, [&](bool) { ++answers; throw std::runtime_error("on purpose"); }});
	ask({mHost, [&](bool) { ask({mHost, [&](bool) { ++answers; }}); }});
	host.reset();
	Engine::Advance();
	EXPECT_EQ(answers, 1);
	Engine::Advance();
	EXPECT_EQ(answers, 2);
}

TEST_F(DeviceTest, ThePlaceholderAdvertPaysOutAfterItsTime)
{
	PlaceholderAdverts& adverts = Adverts::Use<PlaceholderAdverts>();
	const auto show = [&](std::string inName) { adverts.ShowRewarded(Note<bool>(inName + " earned"), Note<>(inName + " closed")); };
	show("early");
	EXPECT_EQ(mLog, Lines{"early closed"});
	mLog.clear();

	adverts.Load();
	Engine::Advance(10);
	show("first");
	show("second");													// nothing while one is on the screen
	Engine::Advance(60);
	ASSERT_TRUE(adverts.pCard());
	EXPECT_NEAR(adverts.pCard()->mSecondsLeft, 2.0f, 0.01f);
	EXPECT_EQ(mLog, Lines{});
	Engine::Advance(120);
	EXPECT_EQ(mLog, (Lines{"first earned 1", "first closed"}));
	EXPECT_FALSE(adverts.pOnScreen());
}

TEST_F(DeviceTest, LocalRemoteSettingsAnswerTheFirstListener)
{
	RemoteSettings::UseLocal({{"MinMemory", 1000}, {"flip-image", "1"}, {"broken", Value::List()}});
	Engine::Advance(3);
	EXPECT_FALSE(RemoteSettings::Has("MinMemory"));
	RemoteSettings::OnCompleted().Add(Note<bool, bool, int>("completed"));
	Engine::Advance(3);
	EXPECT_EQ(mLog, Lines{"completed 0 1 200"});
	EXPECT_EQ(RemoteSettings::Get("MinMemory", 5), 1000);
	EXPECT_EQ(RemoteSettings::Get("flip-image", 0), 1);
	EXPECT_EQ(RemoteSettings::Get("broken", 7), 7);
	EXPECT_EQ(RemoteSettings::Get("missing", "default"), "default");

	RemoteSettings::Complete({}, 500);								// the values stay
	EXPECT_EQ(mLog.back(), "completed 0 0 500");
	EXPECT_TRUE(RemoteSettings::Has("MinMemory"));
}

TEST_F(DeviceTest, OnlyPagesMailsAndStoreEntriesAreOpened)
{
	struct OpeningDevice : Device
	{
		bool Open(const std::string& inAddress) override			{ mOpened.push_back(inAddress); return true; }
		std::vector<std::string> mOpened;
	};
	OpeningDevice& device = Device::Use<OpeningDevice>();
	const Lines good = {"https://example.org/?a=1&b=2", "HTTP://example.org", "mailto:a@example.org?subject=%20x", "market://details?id=x"};
	const Lines bad = {"", "--help", "file:///etc/passwd", "javascript:alert(1)", "https://example.org/ x", "https://example.org/\n", "/usr/bin/true", "httpsx://a"};
	for (const std::string& address : good)
		EXPECT_TRUE(device.OpenAddress(address));
	for (const std::string& address : bad)
		EXPECT_FALSE(device.OpenAddress(address)) << address;
	EXPECT_EQ(device.mOpened, good);
	EXPECT_EQ(Log::pErrors(), static_cast<int>(bad.size()));
}

TEST_F(DeviceTest, LanguagesHaveTheirNumbers)
{
	const struct { const char* mLocale; int mNumber; } cases[] = {
		{"en-US", 10}, {"de_DE.UTF-8", 15}, {"pt", 28}, {"zh_TW", 41}, {"zh-Hans-CN", 40}, {"zh", 6}, {"nb_NO", 26}, {"C", 42}, {"", 42}, {"xx-YY", 42},
	};
	for (const auto& test : cases)
		EXPECT_EQ(LanguageNumber(test.mLocale), test.mNumber) << test.mLocale;
}

TEST_F(DeviceTest, TheDeviceKeepsItsId)
{
	const std::string id = Device::Get().pId();
	EXPECT_FALSE(id.empty());
	EXPECT_EQ(Device::Get().pId(), id);
}

TEST_F(DeviceTest, SettingsChooseTheVersions)
{
	InstallOutsideServices({{"Adverts", "placeholder"}, {"Store", "absent"}, {"SocialNetwork", "wrong"}});
	EXPECT_TRUE(dynamic_cast<PlaceholderAdverts*>(&Adverts::Get()));
	EXPECT_FALSE(dynamic_cast<ScriptedStore*>(&Store::Get()));
	EXPECT_EQ(Log::pErrors(), 1);
}

TEST_F(DeviceTest, AScriptedStoreSellsUntilItIsToldOtherwise)
{
	ScriptedStore& store = Store::Use<ScriptedStore>();
	store.mProducts = {{.mId = "pack", .mPriceText = "1.99 $"}};
	store.OnPurchased.Add(mHost, [this](const std::string& inId) { mLog.push_back("purchased " + inId); });
	store.OnPurchaseFailed.Add(mHost, [this](const std::string& inId, PurchaseFailure) { mLog.push_back("failed " + inId); });
	store.Open({{"gold", ProductKind::Consumable}, {"pack", ProductKind::NonConsumable}});
	store.Buy("pack");
	Engine::Advance();
	ASSERT_EQ(store.pProducts().size(), 2u);
	EXPECT_EQ(store.pProducts()[1].mPriceText, "1.99 $");
	EXPECT_EQ(store.mUnconfirmed, Lines{"pack"});
	store.mPurchaseFails = PurchaseFailure::UserCancelled;
	store.Buy("gold");
	Engine::Advance();
	EXPECT_EQ(mLog, (Lines{"purchased pack", "failed gold"}));
}
