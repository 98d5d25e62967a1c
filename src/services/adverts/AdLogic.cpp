#include "services/adverts/AdLogic.h"

#include "framework/core/UtBehaviour.h"
#include "framework/sound/AudioController.h"
#include "platform/audio/Mixer.h"
#include "platform/core/Dates.h"
#include "platform/data/Preferences.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/levels/SwazzleManager.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "services/adverts/TDAdManager.h"
#include "services/publisher/GameApplication.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"

namespace
{
	constexpr const char* cCountInSession = "AdsCountInSession", *cCountInDay = "AdsCountInDay", *cLastTime = "LastInterstialsTime";
	constexpr const char* cMusic = "MusicVolume";
	constexpr float cSilence = -80.0f, cRestoredMusic = 1.0f;		// decibels

	struct AdLogicState
	{
		Event<AdState> OnInterstitialsClosed;
		Event<> OnPlacementReported;
		int mInSession = 0, mInDay = 0;
		Callback<AdState> mVideoAdCallback;
		VideoRewardTypes mRewardType = VideoRewardTypes::Cash;
		bool mWasAudioMuted = false;
	};

	// How often videos of a kind have paid on a day of the game's clock: 1000 days and the count in one number.
	std::string PaidKey(VideoRewardTypes inType)					{ return "VideosPaid" + EnumName(inType); }
	int64_t Today()													{ return ServerTime::pEpochTime() / 86400 * 1000; }

	int64_t PaidToday(VideoRewardTypes inType)
	{
		const int64_t paid = Preferences::Whole(PaidKey(inType)) - Today();
		return paid >= 0 && paid < 1000 ? paid : 0;					// else on another day, be it one ahead
	}

	void CountPaid(VideoRewardTypes inType)
	{
		Preferences::SetWhole(PaidKey(inType), Today() + PaidToday(inType) + 1);
	}
}

Event<AdState>& AdLogic::OnInterstitialsClosed()					{ return State<AdLogicState>().OnInterstitialsClosed; }
Event<>& AdLogic::OnPlacementReported()								{ return State<AdLogicState>().OnPlacementReported; }
int& AdLogic::pAdsWatchedInSession()								{ return State<AdLogicState>().mInSession; }
int& AdLogic::pAdsWatchedInDay()									{ return State<AdLogicState>().mInDay; }

// Asking for adverts -------------------------------------------------------------------------------------------------

bool AdLogic::PaysToday(VideoRewardTypes inRewardType)
{
	const int most = GetMaxRewardsAdsPerDay(inRewardType);
	return most <= 0 || PaidToday(inRewardType) < most;
}

void AdLogic::ShowRewardAds(VideoRewardTypes inRewardType, Callback<AdState> inCallback, const std::string&)
{
	if (!PaysToday(inRewardType))
		return inCallback(AdState::ReachedMaxLimit);
	GameApplication& publisher = GameApplication::Instance();
	const bool isUnderWay = publisher.IsRewardedVideoOnScreen();	// a video may take a moment to open, and a finger taps again
	if (!isUnderWay && !publisher.IsRewardedVideoReady())
		return inCallback(AdState::AdFailedToLoad);
	State<AdLogicState>().mVideoAdCallback = std::move(inCallback);
	State<AdLogicState>().mRewardType = inRewardType;
	if (!isUnderWay)
		publisher.ShowRewardedVideo(Callback<bool>::Free([](bool inEarned) { Answer(inEarned ? AdState::AdRewardValid : AdState::AdFailedToDisplay); }));
}

void AdLogic::Answer(AdState inState)
{
	if (inState == AdState::AdRewardValid)
		CountPaid(State<AdLogicState>().mRewardType);
	const Callback<AdState> callback = State<AdLogicState>().mVideoAdCallback;		// it may ask for the next one
	callback(inState);
}

/// What the store's card for a video says: so it brings the same everywhere.
static int StoreVideoBrings(Currencies inCurrency)
{
	for (const auto& [id, good] : GSConfiguration::pVirtualGoods())
		if (std::ranges::find(good.tags, VirtualGood::VGoodTags::catVideo) != good.tags.end() && good.rewards.currencies && good.rewards.currencies->contains(inCurrency))
			return good.rewards.currencies->at(inCurrency);
	return 0;
}

int AdLogic::GetRewardValueForType(VideoRewardTypes inRewardType)
{
	switch (inRewardType)
	{
		case VideoRewardTypes::Coins:	return StoreVideoBrings(Currencies::softCurrency);
		case VideoRewardTypes::Cash:	return StoreVideoBrings(Currencies::hardCurrency);
		case VideoRewardTypes::Energy:	return 3;
		default:						return 0;
	}
}

void AdLogic::ShowInterstitials(AdsPlacementType)
{
	if (!SwazzleManager::Instance().userData.IsAdsRemoved)
		GameApplication::Instance().ShowInterstitial();
}

// States that networks report ----------------------------------------------------------------------------------------

void AdLogic::HandlePlacementAdState(AdState inState)
{
	UiLoadingCursor::Show(false);
	if (inState == AdState::AdWillShow)
		StopSoundForAds();
	else if (inState == AdState::AdFailedToDisplay)
		OnInterstitialsClosed()(inState);
	else if (inState != AdState::AdLoaded && inState != AdState::AdRewardValid)
	{
		StartSoundForAds();
		TDAnalyticEventsData::pInstance().AddEventsWithState(inState, AdType::Banner);
		if (inState == AdState::AdCloseAborted || inState == AdState::AdCloseFinish)
			CountInterstitial();
		OnInterstitialsClosed()(inState);
	}
	OnPlacementReported()();
}

void AdLogic::CountInterstitial()
{
	Preferences::SetWhole(cCountInDay, ++pAdsWatchedInDay());
	Preferences::SetWhole(cCountInSession, ++pAdsWatchedInSession());
	Preferences::SetText(cLastTime, ServerTime::pCurrentTimeString());
}

void AdLogic::VideoAdStateHandler(AdState inState, AdType inType, const std::string&)
{
	switch (inState)
	{
		case AdState::AdWillShow:
			StopSoundForAds();
			break;
		case AdState::AdFailedToLoad:
		case AdState::NotEnabled:
		case AdState::AdFailedToDisplay:
			StartSoundForAds();
			ShowNotice("no_ads_available");
			break;
		case AdState::AdCloseAborted:
		case AdState::AdCloseFinish:
		case AdState::AdRewardValid:
			StartSoundForAds();
			break;
		case AdState::AdLoaded:
		case AdState::ReachedMaxLimit:
			break;
	}
	UtBehaviour::RunCoroutine(DelayCallback(inState));
	TDAnalyticEventsData::pInstance().AddEventsWithState(inState, inType);
}

Routine AdLogic::DelayCallback(AdState inState)
{
	Answer(inState);
	co_await NextFrame{};
}

void AdLogic::StopSoundForAds()
{
	bool& wasMuted = State<AdLogicState>().mWasAudioMuted;
	wasMuted = AudioController::MusicMuted();
	if (wasMuted)
		return;
	Mixer::pLevel(cMusic, cSilence);
	Mixer::pMasterVolume(0.0f);
}

void AdLogic::StartSoundForAds()
{
	if (!std::exchange(State<AdLogicState>().mWasAudioMuted, false))
	{
		Mixer::pLevel(cMusic, cRestoredMusic);
		Mixer::pMasterVolume(1.0f);
	}
}

// What the catalogue allows ------------------------------------------------------------------------------------------

bool AdLogic::IsAdAvailable(AdType inType)
{
	return Preferences::Whole("disable_all_Ads") == 1 || (CommonData::GetBool("AdsEnable", true) && TDAdManager::IsAnyAvailable(inType));
}

bool AdLogic::CanShowInterstitals()									{ return CommonData::GetBool("interstitial_status"); }
bool AdLogic::CanShowAdsOnWin()										{ return CommonData::GetBool("show_ads_on_win"); }
bool AdLogic::CanShowAdsOnLose()									{ return CommonData::GetBool("show_ads_on_lose"); }
int AdLogic::GetMinWinPvPMatchesToShowInterstitials()				{ return CommonData::GetInt("win_pvp_matches_to_show_interstitials"); }
int AdLogic::GetMinLosePvPMatchesToShowInterstitials()				{ return CommonData::GetInt("lose_pvp_matches_to_show_interstitials"); }
int AdLogic::GetMaxInterstialsAdPerSession()						{ return CommonData::GetInt("max_interstitials_per_session"); }
int AdLogic::GetMaxInterstialsAdPerDay()							{ return CommonData::GetInt("max_interstitials_per_day"); }
int AdLogic::GetInterstitialsFrequency()							{ return CommonData::GetInt("frequency"); }

int AdLogic::GetMaxRewardsAdsPerDay(VideoRewardTypes inType)
{
	switch (inType)
	{
		case VideoRewardTypes::Coins:			return CommonData::GetInt("video_reward_hc_per_day");
		case VideoRewardTypes::Cash:			return CommonData::GetInt("video_reward_sc_per_day");
		case VideoRewardTypes::MysteryReward:	return CommonData::GetInt("video_reward_mystery_per_day");
		default:								return -1;
	}
}

bool AdLogic::ReachedMaxInterstitials()
{
	return pAdsWatchedInSession() > GetMaxInterstialsAdPerSession() || pAdsWatchedInDay() > GetMaxInterstialsAdPerDay();
}

bool AdLogic::TakeInterstitial()
{
	if (!CanShowInterstitals() || pAdsWatchedInSession() >= GetMaxInterstialsAdPerSession() || pAdsWatchedInDay() >= GetMaxInterstialsAdPerDay())
		return false;
	CountInterstitial();
	return true;
}

std::string AdLogic::GetPlacementId(AdsPlacementType inPlacement)
{
	const std::string name = EnumName(inPlacement);
	for (const auto& [key, placement] : GSConfiguration::mCatalog().adPlacements)
		if (placement._id == name)
			return name;
	return {};
}
