#include "services/adverts/TDMopub.h"

REGISTER(TDMopub)

static constexpr float cRetryAfter = 3.0f;							// seconds

void TDMopub::Init(const std::string&, const std::string&)
{
	Adverts& adverts = Adverts::Get();
	adverts.pUnits(AdvertKind::Rewarded, {REWARDEDADUNITID});
	adverts.pUnits(AdvertKind::Interstitial, {INTERSTITIALADUNITID});
	adverts.OnNews.AddOnce(*this, &TDMopub::HandleNews);
	adverts.Load();
	Log::Info("sdk initalized:" + INTERSTITIALADUNITID);
	LoadRewardedAd();
	LoadInterstitialAd();
}

// What the network tells ---------------------------------------------------------------------------------------------

void TDMopub::HandleNews(AdvertKind inKind, AdvertNews inNews)
{
	if (inKind == AdvertKind::Rewarded)
		HandleRewarded(inNews);
	else if (inKind == AdvertKind::Interstitial)
		HandleInterstitial(inNews);
}

void TDMopub::HandleRewarded(AdvertNews inNews)
{
	switch (inNews)
	{
		case AdvertNews::Loaded:
			isAdLoaded = true;
			return;
		case AdvertNews::Failed:
			CallLater(cRetryAfter, &TDMopub::LoadRewardedAd, this);
			return;
		case AdvertNews::FailedToPlay:
		case AdvertNews::Closed:
			LoadRewardedAd();
			return TriggerCallback(AdState::AdCloseFinish, AdType::RewardVideo);
		case AdvertNews::Shown:
			return TriggerCallback(AdState::AdWillShow, AdType::RewardVideo);
		case AdvertNews::Rewarded:
			return TriggerCallback(AdState::AdRewardValid, AdType::RewardVideo);
		default:
			return;
	}
}

void TDMopub::HandleInterstitial(AdvertNews inNews)
{
	switch (inNews)
	{
		case AdvertNews::Loaded:
			return TriggerCallback(AdState::AdLoaded, AdType::Interstitial);
		case AdvertNews::Failed:									// one that couldn't be had counts as one that couldn't be shown
			TriggerCallback(AdState::AdCloseAborted, AdType::Interstitial);
			CallLater(cRetryAfter, &TDMopub::LoadInterstitialAd, this);
			return TriggerCallback(AdState::AdFailedToDisplay, AdType::Interstitial);
		case AdvertNews::Closed:
			LoadInterstitialAd();
			return TriggerCallback(AdState::AdCloseFinish, AdType::Interstitial);
		default:
			return;
	}
}

// Showing ------------------------------------------------------------------------------------------------------------

void TDMopub::ShowRewardVideo(const std::string&, AdStateHandler inHandler, RewardHandler, bool)
{
	if (!IsAdAvailable(AdType::RewardVideo))
		return;
	mCallback = std::move(inHandler);
	TriggerCallback(AdState::AdWillShow, AdType::RewardVideo);
	Adverts::Get().ShowRewarded({}, {});
}

void TDMopub::ShowInterstitialAd(Ref<SceneObject>, AdStateHandler inHandler)
{
	if (!IsAdAvailable(AdType::Interstitial))
		return;
	mCallback = std::move(inHandler);
	TriggerCallback(AdState::AdWillShow, AdType::Interstitial);
	Adverts::Get().ShowInterstitial({});
}

void TDMopub::ShowVideoAd(AdStateHandler inHandler)
{
	if (!IsAdAvailable(AdType::RewardVideo))
		return TriggerCallback(AdState::AdFailedToLoad, AdType::Video);
	mCallback = std::move(inHandler);
	TriggerCallback(AdState::AdWillShow, AdType::Video);
	Adverts::Get().ShowRewarded({}, {});
}

void TDMopub::FetchAds(AdType inType)
{
	if (IsAdAvailable(inType))
		return;
	if (inType == AdType::Interstitial)
		LoadInterstitialAd();
	else if (inType == AdType::RewardVideo)
		LoadRewardedAd();
}

bool TDMopub::IsAdAvailable(AdType inType)
{
	return (inType == AdType::Interstitial && Adverts::Get().IsReady(AdvertKind::Interstitial))
		|| (inType == AdType::RewardVideo && Adverts::Get().IsReady(AdvertKind::Rewarded));
}
