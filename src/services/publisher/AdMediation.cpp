#include "services/publisher/AdMediation.h"

#include "platform/core/Log.h"

static constexpr float cRetryAfter = 30.0f;							// real seconds after a failed request
static constexpr float cLongest = 180.0f;							// real seconds after which an advert that never reports counts as closed

void AdMediation::Start(PlumvaneWrapperBase& inWrapper)
{
	using Unit = const std::string&;
	mWrapper = &inWrapper;
	inWrapper.Ads_RegisterOnAdLoadedEvent({*this, [this](Unit inUnit, float) {
		mBannerUnit = inUnit;
		ShowBanner(mWantsBanner);
	}});
	inWrapper.Ads_RegisterOnAdFailedEvent({*this, [this](Unit, Unit) { RequestLater(AdvertKind::Banner); }});

	inWrapper.Ads_RegisterOnInterstitialLoadedEvent({*this, [this](Unit inUnit) { mInterstitialUnit = inUnit; }});
	inWrapper.Ads_RegisterOnInterstitialFailedEvent({*this, [this](Unit, Unit) {		// to load, or to be displayed
		mOnScreen == AdvertKind::Interstitial ? EndAdvert(AdvertKind::Interstitial) : RequestLater(AdvertKind::Interstitial);
	}});
	inWrapper.Ads_RegisterOnInterstitialExpiredEvent({*this, [this](Unit) { Request(AdvertKind::Interstitial); }});
	inWrapper.Ads_RegisterOnInterstitialDismissedEvent({*this, [this](Unit) { EndAdvert(AdvertKind::Interstitial); }});

	inWrapper.Ads_RegisterOnRewardedVideoLoadedEvent({*this, [this](Unit inUnit) { mRewardedUnit = inUnit; }});
	inWrapper.Ads_RegisterOnRewardedVideoFailedEvent({*this, [this](Unit, Unit) { RequestLater(AdvertKind::Rewarded); }});
	inWrapper.Ads_RegisterOnRewardedVideoExpiredEvent({*this, [this](Unit) { Request(AdvertKind::Rewarded); }});
	inWrapper.Ads_RegisterOnRewardedVideoReceivedRewardEvent({*this, [this](Unit, Unit, float) { mIsEarned = true; }});
	inWrapper.Ads_RegisterOnRewardedVideoFailedToPlayEvent({*this, [this](Unit, Unit) { EndAdvert(AdvertKind::Rewarded); }});
	inWrapper.Ads_RegisterOnRewardedVideoClosedEvent({*this, [this](Unit) { EndAdvert(AdvertKind::Rewarded); }});

	for (const AdvertKind kind : {AdvertKind::Banner, AdvertKind::Interstitial, AdvertKind::Rewarded})
		Request(kind);
}

void AdMediation::Request(AdvertKind inKind)
{
	switch (inKind)
	{
		case AdvertKind::Banner:
			return mWrapper->Ads_RequestBanner();
		case AdvertKind::Interstitial:
			mInterstitialUnit.clear();
			return mWrapper->Ads_RequestInterstitialAd();
		case AdvertKind::Rewarded:
			mRewardedUnit.clear();
			return mWrapper->Ads_RequestRewardedVideo();
	}
}

void AdMediation::RequestLater(AdvertKind inKind)
{
	Answers::Later([again = Callback<>(*this, [this, inKind] { Request(inKind); })] { again(); }, cRetryAfter);
}

void AdMediation::ShowBanner(bool inShow)
{
	mWantsBanner = inShow;
	if (!mBannerUnit.empty())
		mWrapper->Ads_ShowBanner(mBannerUnit, inShow);
}

void AdMediation::ShowInterstitial(Callback<> inClosed)
{
	if (mOnScreen || mInterstitialUnit.empty() || !mWrapper->Ads_IsInterstitialReady(mInterstitialUnit))
		return inClosed();
	BeginAdvert(AdvertKind::Interstitial, {}, std::move(inClosed));
	mWrapper->Ads_ShowInterstitialAd(std::exchange(mInterstitialUnit, {}));
}

void AdMediation::ShowRewardedVideo(Callback<bool> inRewarded, Callback<> inClosed)
{
	if (mOnScreen)
		return;
	if (!IsRewardedVideoReady())
		return inClosed();
	BeginAdvert(AdvertKind::Rewarded, std::move(inRewarded), std::move(inClosed));
	mWrapper->Ads_ShowRewardedVideo(std::exchange(mRewardedUnit, {}));
}

void AdMediation::BeginAdvert(AdvertKind inKind, Callback<bool> inRewarded, Callback<> inClosed)
{
	mOnScreen = inKind;
	mIsEarned = false;
	mRewarded = std::move(inRewarded);
	mClosed = std::move(inClosed);
	OnAdvertOnScreen(true);
	const Callback<> end(*this, [this, inKind, advert = ++mAdverts] { if (advert == mAdverts) EndAdvert(inKind); });
	Answers::Later([end] { end(); }, cLongest);
}

void AdMediation::EndAdvert(AdvertKind inKind)
{
	if (!std::exchange(mOnScreen, {}))
		return;
	OnAdvertOnScreen(false);
	Request(inKind);
	const Callback<bool> rewarded = std::exchange(mRewarded, {});
	const Callback<> closed = std::exchange(mClosed, {});
	Guarded("Reward of an advert", [&] { rewarded(mIsEarned); });
	closed();
}
