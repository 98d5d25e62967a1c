#pragma once

#include "platform/core/Event.h"
#include "platform/device/OutsideService.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

enum class AdvertKind { Banner, Interstitial, Rewarded };
enum class AdvertNews { Loaded, Failed, Shown, Clicked, Rewarded, Closed, Expired, FailedToPlay };

/// One advert that somebody has seen, as the network counts it. What it doesn't tell is empty or absent.
struct AdvertImpression
{
	std::string mUnit, mUnitName, mFormat;							// of the place in the game
	std::string mCurrency;
	std::optional<double> mRevenue;									// the publisher's part
	std::string mNetwork, mPlacement;
	std::optional<int> mPriority;									// of its group
	std::string mCountry, mPrecision;
};

/// Adverts of whatever network the platform has. Absent: it loads, and has nothing to show.
class Adverts : public OutsideService<Adverts>
{
public:
	virtual void	Load();											// `pLoaded` a few frames later
	bool			pLoaded() const									{ return mLoaded; }

	/// The network's own ids of the places where adverts of a kind appear.
	virtual void	pUnits(AdvertKind inKind, const std::vector<std::string>& inIds) { }
	/// Fetches the next one. `Loaded` or `Failed` follows, never inside the call.
	virtual void	Request(AdvertKind inKind);
	virtual std::string pLastError() const							{ return {}; }		// what a failure said

	virtual void	ShowBanner(bool inShow)							{ }
	virtual bool	IsReady(AdvertKind inKind) const				{ return false; }
	virtual bool	pOnScreen() const								{ return false; }		// something that covers the game

	/// Closed at once, inside the call, when there is none to show.
	virtual void	ShowInterstitial(const Callback<>& inClosed)	{ inClosed(); }

	/// Tells first whether the reward was earned, then that the advert is gone. With none ready it is closed at once;
	/// while another advert is on the screen nothing happens.
	virtual void	ShowRewarded(const Callback<bool>& inEarned, const Callback<>& inClosed) { inClosed(); }

	Event<AdvertKind, AdvertNews> OnNews;
	Event<const AdvertImpression&> OnImpression;

protected:
	bool			mLoaded = false;
};

/// Stands in for a network: a card that covers the game for a few seconds, and pays out. Whoever draws it asks for `pCard`.
class PlaceholderAdverts : public Adverts
{
public:
	struct Card
	{
		AdvertKind mKind;
		float mSecondsLeft;
	};
	std::optional<Card>	pCard() const;
	bool				pBanner() const								{ return mBanner; }

	void	ShowBanner(bool inShow) override						{ mBanner = inShow; }
	bool	IsReady(AdvertKind inKind) const override				{ return mLoaded && (mInterstitials || inKind != AdvertKind::Interstitial); }
	bool	pOnScreen() const override								{ return mKind.has_value(); }
	void	ShowInterstitial(const Callback<>& inClosed) override;
	void	ShowRewarded(const Callback<bool>& inEarned, const Callback<>& inClosed) override;

	float	mSeconds = 3.0f;										// real time
	bool	mPaysOut = true;
	bool	mInterstitials = false;									// nobody asks for those
	std::function<bool()> mMayInterrupt;							// asked before each of them; none: always

private:
	void	Show(AdvertKind inKind, const Callback<bool>& inEarned, const Callback<>& inClosed);

	bool mBanner = false;
	std::optional<AdvertKind> mKind;								// of the card on the screen
	double mUntil = 0.0;
};
