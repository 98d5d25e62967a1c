#include "services/ServicesWorld.h"

#include "framework/util/Scrambler.h"
#include "match/cards/MatchAnalytics.h"
#include "platform/device/SocialNetwork.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "services/accounts/TDGooglePlayAchievementManager.h"
#include "services/reports/TDFacebook.h"
#include "services/reports/TDSurveyManager.h"

using AnalyticsTest = ServicesWorld;

TEST_F(AnalyticsTest, EachStepOfAFunnelIsToldOnce)
{
	NotingAnalytics& analytics = NotingAnalytics::Use();
	TDAnalyticEventsData::pInstance()._Funnels = {{"start", {"loaded", "menu", "kick", "menu"}}};
	for (const char* event : {"loaded", "kick", "kick", "menu", "unknown"})
		TDAnalyticsManager::SendFunnelEvent("start", event);
	TDAnalyticsManager::SendFunnelEvent("other", "kick");
	EXPECT_EQ(analytics.mHeard, "start loaded 1|start kick 3|");
	EXPECT_EQ(TDAnalyticEventsData::pInstance().GetStepNumber("start", "menu"), 2);
}

TEST_F(AnalyticsTest, VideosAreToldWithTheirKindPlaceAndEnd)
{
	NotingAnalytics& analytics = NotingAnalytics::Use();
	TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	names._TriggerLocation = "shop";
	names.AddEventsWithState(AdState::AdCloseFinish, AdType::Banner);
	names.AddEventsWithState(AdState::AdWillShow, AdType::RewardVideo);
	names.AddEventsWithState(AdState::AdCloseAborted, AdType::Interstitial);
	EXPECT_EQ(analytics.mHeard, "video_ad_views trigger_location=shop ended=ended|video_ad_views video_ad_views=reward_ad trigger_location=shop started=started|"
		"video_ad_views video_ad_views=interstitial_ad trigger_location=shop cancelled=cancelled|");
}

TEST_F(AnalyticsTest, ChallengesAndPowersAreToldByNumber)
{
	NotingAnalytics& analytics = NotingAnalytics::Use();
	UserData::Initialize();
	for (const int losses : {1, 2})
	{
		UserData::pInstance()->ChallengeProgress = ChallengeData{.ChallengeId = "cup", .TotalMatchesPlayed = 5, .TotalLosses = losses};
		TDChallengeModeAnalytics::RecordChallengeResult(false);
	}
	TDChallengeModeAnalytics::RecordChallengeStart();
	EXPECT_EQ(analytics.mHeard, "ChallengeModeEvents Challenge_Lost_cup=5|ChallengeModeEvents Challenge_Lost_cup=4 Challenge_Strike_Out_cup=4|");

	analytics.mHeard.clear();
	TDMatchEvents::RecordAudiblesShownEvent({});
	TDMatchEvents::RecordAudiblesShownEvent({"Rain", "Wall"});
	EXPECT_EQ(analytics.mHeard, "match_event audibles_shown_1=Rain audibles_shown_2=Wall|");
}

TEST_F(AnalyticsTest, AnOfferIsNotAskedForWithoutAnId)
{
	NotingAnalytics& analytics = NotingAnalytics::Use();
	EXPECT_TRUE(TDAnalyticsManager::GetSpecialOffersFromAnalyticsEngine("gold", "").empty());
	EXPECT_EQ(analytics.mHeard, "offer gold|");
}

TEST_F(AnalyticsTest, TheSocialNetworkHearsOnlyOfValues)
{
	struct Network : ScriptedSocialNetwork
	{
		void Tell(const std::string& inEvent, const OrderedMap<std::string, Value>& inParameters) override { mHeard += inEvent + std::to_string(inParameters.size()) + "|"; }
		std::string mHeard;
	};
	auto& network = SocialNetwork::Use<Network>();
	network.SetUp({});
	TDFacebookAnalytics analytics;
	analytics.SendCustomEvent("empty", {{"a", {}}, {"b", {}}});
	analytics.SendCustomEvent("half", {{"a", {}}, {"b", 1}});
	EXPECT_EQ(network.mHeard, "half1|");
}

// Achievements and surveys -------------------------------------------------------------------------------------------

TEST_F(AnalyticsTest, AchievementsCountOverTheirStepsUntilTheLastOne)
{
	mContent.WriteBuiltin({{"ProductSettings", AssetKind::Data, ContentFolder::Text(R"({"class": "ProductSettings", "_ScramblerKey": "3k9!x"})")},
		{"TDGooglePlayAchievements", AssetKind::Data, ContentFolder::Text(R"({"class": "TDGooglePlayAchievementsData", "_Achievements": [{"_Category": "Goals", "_Steps": [
			{"_AchievementId": "first", "_UnlockValue": 5}, {"_AchievementId": "second", "_UnlockValue": 10}]}]})")}});
	TDGooglePlayAchievementManager::IncrementAchievement(0, 3);							// without data
	TDGooglePlayAchievementManager::Init();
	const std::string key = Utilities::EncryptAndEncode("Goals");
	for (const auto& [increment, stored] : {std::pair(4, "first;4"), {3, "second;7"}, {3, "second;-1"}, {9, "second;-1"}})
	{
		TDGooglePlayAchievementManager::IncrementAchievement(0, increment);
		EXPECT_EQ(Preferences::Text(key), stored);
	}
	TDGooglePlayAchievementManager::IncrementAchievement(-1, 1);
	TDGooglePlayAchievementManager::IncrementAchievement(1, 1);
}

TEST_F(AnalyticsTest, ASurveyThatCantBeShownIsToldToWhoWaits)
{
	struct Survey : ITDSurvey
	{
		void Init() override										{ }
		void ShowSurvey() override									{ }
		void HandleSurveyState(SurveyState inState) override		{ mHeard += EnumName(inState); pOnSurveyFailed(); }
		void InitPlacement() override								{ }
		bool IsSurveyPlacementAvailable() const override			{ return false; }
		std::string pName() const override							{ return "Test"; }
		std::string mHeard;
	};
	TDSurveyManager::Initialize();
	const auto survey = std::make_shared<Survey>();
	TDSurveyManager::Instance()->AddSurveyProvider(survey);
	TDSurveyManager::Instance()->SubscribeEvents(*survey);
	int failed = 0;
	TDSurveyManager::OnSurveyFailed().Add(Callback<>::Free([&] { ++failed; }));
	TDSurveyManager::ShowSurveyWall("Survey.Test");
	TDSurveyManager::ShowSurveyWall("Survey.Other");
	EXPECT_EQ(survey->mHeard, "SurveyFailedToLoad");
	EXPECT_EQ(failed, 2);
	EXPECT_TRUE(TDSurveyManager::HasReachedLimit()) << "nothing is known of today";
}
