#include "services/ServicesWorld.h"

#include "platform/audio/Mixer.h"
#include "platform/core/Dates.h"
#include "platform/device/AndroidRuntime.h"
#include "platform/device/Device.h"
#include "platform/render/Texture.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/levels/SwazzleManager.h"
#include "services/adverts/AdLogic.h"
#include "services/adverts/TDAdManager.h"
#include "services/adverts/TDMopub.h"
#include "services/publisher/CrossPromo.h"
#include "services/publisher/GameApplication.h"
#include "services/publisher/PlumvaneNativeAndroid.h"
#include "services/publisher/PlumvaneWrapperVantor.h"
#include "services/reports/TrackingManager.h"

namespace
{
	struct AdvertsTest : ServicesWorld
	{
		PlaceholderAdverts& Load()
		{
			auto& adverts = Adverts::Use<PlaceholderAdverts>();
			GameApplication::Instance().Load();
			Wait(0.2f);
			return adverts;
		}
		Callback<AdState> Note()
		{
			return Callback<AdState>::Free([this](AdState inState) { mHeard += EnumName(inState) + "|"; });
		}

		std::string mHeard;
	};
}

TEST_F(AdvertsTest, ARewardIsPaidForAVideoThatWasWatchedToItsEnd)
{
	AdLogic::ShowRewardAds(VideoRewardTypes::Coins, Note());
	EXPECT_EQ(mHeard, "AdFailedToLoad|") << "nothing is loaded yet: told inside the call";

	PlaceholderAdverts& adverts = Load();
	for (const auto& [pays, heard] : {std::pair(true, "AdRewardValid|"), {false, "AdFailedToDisplay|"}, {true, "AdRewardValid|"}})
	{
		mHeard.clear();
		adverts.mPaysOut = pays;
		AdLogic::ShowRewardAds(VideoRewardTypes::Coins, Note());
		EXPECT_EQ(mHeard, "");
		EXPECT_EQ(Mixer::pMasterVolume(), 0.0f) << "the stadium is heard behind it";
		Wait(3.1f);
		EXPECT_EQ(mHeard, heard);
		EXPECT_EQ(Mixer::pMasterVolume(), 1.0f);
	}
}

TEST_F(AdvertsTest, WhileOneAdvertIsOnTheScreenNoOtherComes)
{
	Load();
	GameApplication& publisher = GameApplication::Instance();
	const auto closed = [this](const char* inName) { return Callback<>::Free([this, inName] { mHeard += inName; }); };
	publisher.ShowRewardedVideo({}, closed("first "));
	publisher.ShowRewardedVideo({}, closed("second "));
	publisher.ShowInterstitial(closed("interstitial "));
	EXPECT_EQ(mHeard, "interstitial ") << "closed at once";
	Wait(3.1f);
	EXPECT_EQ(mHeard, "interstitial first ");
}

TEST_F(AdvertsTest, WhoHasPaidForNoneSeesNoneBetweenLevels)
{
	PlaceholderAdverts& adverts = Load();
	adverts.mInterstitials = true;
	Wait(60.0f);													// until one is loaded
	for (const bool hasPaid : {true, false})
	{
		SwazzleManager::Instance().userData.IsAdsRemoved = hasPaid;
		AdLogic::ShowInterstitials(AdsPlacementType::LevelCompleted);
		EXPECT_EQ(adverts.pOnScreen(), !hasPaid);
	}
}

TEST_F(AdvertsTest, OnlySoManyInterstitialsComeInASessionAndOnADay)
{
	auto& common = GSConfiguration::mCatalog().common.emplace();
	common["interstitial_status"].attribute = "true";
	common["max_interstitials_per_session"].attribute = "2";
	common["max_interstitials_per_day"].attribute = "3";
	std::string came;
	for (int session = 0; session < 2; ++session)
	{
		AdLogic::pAdsWatchedInSession() = 0;
		for (int i = 0; i < 3; ++i)
			came += AdLogic::TakeInterstitial() ? "x" : "-";
	}
	EXPECT_EQ(came, "xx-x--");
}

TEST_F(AdvertsTest, AroundMidnightInterstitialsCountForTheNewDay)
{
	ServerTime::Init(Dates::Make(2020, 5, 20, 23, 59).UnixSeconds());
	AdLogic::HandlePlacementAdState(AdState::AdCloseFinish);
	const auto day = [] { return Dates::StartOfDay(Dates::Parse(Preferences::Text("LastInterstialsTime"))); };
	EXPECT_EQ(day(), Dates::Make(2020, 5, 20));
	ServerTime::Init(Dates::Make(2020, 5, 21, 0, 1).UnixSeconds());
	AdLogic::HandlePlacementAdState(AdState::AdCloseAborted);
	AdLogic::HandlePlacementAdState(AdState::AdFailedToDisplay);						// was not seen
	EXPECT_EQ(day(), Dates::Make(2020, 5, 21));
	EXPECT_EQ(Preferences::Whole("AdsCountInDay"), 2);
}

TEST_F(AdvertsTest, WhoAsksAMissingNetworkIsTold)
{
	const auto note = AdStateHandler::Free([this](AdState inState, AdType inType, const std::string& inPlace) { mHeard += EnumName(inState) + " " + EnumName(inType) + " " + inPlace + "|"; });
	TDAdManager::Init();
	TDAdManager::ShowRewardAd(AdsProvider::Mopub, note, {}, false, "shop");
	EXPECT_EQ(mHeard, "AdFailedToLoad RewardVideo shop|");

	SceneObject& object = SceneObject::Create("Network");
	auto& network = object.Add<TDMopub>();
	const std::shared_ptr<iAds> shared(std::shared_ptr<iAds>(), &network);				// the scene owns it
	TDAdManager::RegisterManager(AdsProvider::Mopub, shared);
	EXPECT_FALSE(TDAdManager::IsAdsAvailable(AdsProvider::Mopub, AdType::RewardVideo));
	mHeard.clear();
	network.pCallback() = note;
	network.Init({}, {});
	Engine::Advance(3);																	// the absent platform has no interstitial
	EXPECT_EQ(mHeard, "AdCloseAborted Interstitial |AdFailedToDisplay Interstitial |");
}

TEST_F(AdvertsTest, PromotionsTakeTurnsAndThoseWithoutPictureAreLeftOut)
{
	SceneObject& object = SceneObject::Create("Button");
	auto& button = object.Add<CrossPromoButton>();
	CrossPromo& promotions = CrossPromo::Instance();
	promotions.UpdateButton(button, true);
	EXPECT_FALSE(object.pActive()) << "there is nothing to show";

	promotions.SetPromotions({{"1"}, {"2"}, {"3"}});
	promotions.pPromotions()[1].mPicture = Texture::White();
	for (int i = 0; i < 2; ++i)
	{
		promotions.UpdateButton(button, false);
		EXPECT_EQ(button.pIndex(), 1);
		EXPECT_EQ(CrossPromo::pSavedIndex(), 2);
	}
	EXPECT_TRUE(object.pActive());
}

TEST_F(AdvertsTest, ImpressionsNameTheKindOfTheirUnit)
{
	PlumvaneWrapperVantor wrapper(PlumvaneWrapperVantor::SettingsOfBuild());
	wrapper.Ads_RegisterOnImpressionTrackedEvent(PlumvaneWrapperBase::OnUnitAndText::Free([this](const std::string& inUnit, const std::string& inFormat) { mHeard += inUnit + " " + inFormat + "|"; }));
	for (const char* unit : {"b", "i", "r", "x"})
		Adverts::Get().OnImpression(AdvertImpression{.mUnit = unit});
	EXPECT_EQ(mHeard, "b Banner|i Interstitial|r RewardedVideo|x Unknown|");
}

// The phone ----------------------------------------------------------------------------------------------------------

namespace
{
	/// Knows every class, and writes down what is called.
	struct NotingRuntime : AndroidRuntime
	{
		Thing New(const std::string& inClass, const Things&) override						{ return Make(inClass); }
		Thing Read(const std::string&, const std::string& inField) override					{ return inField == "currentActivity" ? Make(inField) : Thing(inField); }
		Thing CallStatic(const std::string&, const std::string& inMethod, const Things& inArguments) override	{ return Thing(inMethod + "(" + Texts(inArguments) + ")"); }
		Thing Call(const Handle&, const std::string& inMethod, const Things& inArguments) override
		{
			mHeard += inMethod + "(" + Texts(inArguments) + ") ";
			return {};
		}
		struct Named : Object { std::string mName; };
		static Thing Make(const std::string& inName)
		{
			auto made = std::make_shared<Named>();
			made->mName = inName;
			return Handle(made);
		}
		static std::string Texts(const Things& inThings)
		{
			std::string all;
			for (const Thing& thing : inThings)
			{
				const Handle handle = HandleOf(thing);
				all += (all.empty() ? "" : ",") + (handle ? static_cast<const Named&>(*handle).mName : TextOf(thing));
			}
			return all;
		}

		std::string mHeard;
	};

	struct Phone : Device
	{
		bool pIsPhone() override									{ return true; }
	};
}

TEST_F(AdvertsTest, APhoneSharesALinkUnlessThereIsAListOfFiles)
{
	PlumvaneNativeAndroid phone;
	EXPECT_EQ(phone.GetCountryCode(), "EN") << "away from a phone";
	EXPECT_FALSE(phone.IsAppInstalled("game"));

	auto& runtime = AndroidRuntime::Use<NotingRuntime>();
	phone.ShareMultiple("Hi", {}, "https://a", "Goal", "text/plain", true, "With");
	EXPECT_EQ(runtime.mHeard, "setAction(ACTION_SEND) setType(text/plain) putExtra(EXTRA_SUBJECT,Goal) putExtra(EXTRA_TEXT,Hi) putExtra(EXTRA_STREAM,parse(https://a)) "
		"putParcelableArrayListExtra(EXTRA_STREAM,java.util.ArrayList) startActivity(createChooser(android.content.Intent,With)) ");
}

TEST_F(AdvertsTest, OnlyPhonesKeepEventsForThePublisherAndNotWithoutEnd)
{
	TrackingManager::SendEvent("level", "1");
	EXPECT_FALSE(TrackingManager::HasInstance());

	Device::Use<Phone>();
	for (int i = 0; i <= 3000; ++i)
		TrackingManager::SendEvent("level", std::to_string(i));
	const auto& waiting = TrackingManager::Instance().pWaiting();
	ASSERT_EQ(waiting.size(), 3000u);
	EXPECT_EQ(waiting.front().value, "1");
	EXPECT_EQ(waiting.front().timeInMs / 1000, Clock::pUtc().UnixSeconds());
}
