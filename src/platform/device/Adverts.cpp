#include "platform/device/Adverts.h"

#include "platform/core/Time.h"

void Adverts::Load()
{
	constexpr float cLoadingTime = 0.05f;
	Answers::Later([] {
		Adverts& adverts = Get();
		adverts.mLoaded = true;
		for (const AdvertKind kind : {AdvertKind::Banner, AdvertKind::Interstitial, AdvertKind::Rewarded})
			if (adverts.IsReady(kind))
				adverts.OnNews(kind, AdvertNews::Loaded);
	}, cLoadingTime);
}

void Adverts::Request(AdvertKind inKind)
{
	Answers::Later([inKind] {
		Adverts& adverts = Get();
		adverts.OnNews(inKind, adverts.IsReady(inKind) ? AdvertNews::Loaded : AdvertNews::Failed);
	});
}

std::optional<PlaceholderAdverts::Card> PlaceholderAdverts::pCard() const
{
	if (!mKind)
		return std::nullopt;
	return Card{*mKind, static_cast<float>(std::max(mUntil - Time::pReal(), 0.0))};
}

void PlaceholderAdverts::Show(AdvertKind inKind, const Callback<bool>& inEarned, const Callback<>& inClosed)
{
	mKind = inKind;
	mUntil = Time::pReal() + mSeconds;
	OnNews(inKind, AdvertNews::Shown);
	Answers::Later([this, inKind, inEarned, inClosed] {
		mKind.reset();
		if (inKind == AdvertKind::Rewarded)
		{
			if (mPaysOut)
				OnNews(inKind, AdvertNews::Rewarded);
			Guarded("Advert", [&] { inEarned(mPaysOut); });
		}
		OnNews(inKind, AdvertNews::Closed);
		inClosed();
	}, mSeconds);
}

void PlaceholderAdverts::ShowInterstitial(const Callback<>& inClosed)
{
	if (IsReady(AdvertKind::Interstitial) && !mKind && (!mMayInterrupt || mMayInterrupt()))
		Show(AdvertKind::Interstitial, {}, inClosed);
	else
		inClosed();
}

void PlaceholderAdverts::ShowRewarded(const Callback<bool>& inEarned, const Callback<>& inClosed)
{
	if (mKind)
		return;
	if (mLoaded)
		Show(AdvertKind::Rewarded, inEarned, inClosed);
	else
		inClosed();
}
