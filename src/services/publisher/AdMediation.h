#pragma once

#include "services/publisher/PlumvaneWrapperBase.h"

/// Keeps an advert of each kind at hand, and shows one at a time.
class AdMediation : public Tracked
{
public:
	void			Start(PlumvaneWrapperBase& inWrapper);			// once

	void			ShowBanner(bool inShow);						// as soon as there is one
	void			ShowInterstitial(Callback<> inClosed);			// at once closed when none can be shown
	/// Tells whether the reward was earned, then that the video is gone. With none ready it is closed at once; while another
	/// advert is on the screen nothing happens, and nobody is told.
	void			ShowRewardedVideo(Callback<bool> inRewarded, Callback<> inClosed);
	bool			IsRewardedVideoReady() const					{ return !mRewardedUnit.empty(); }
	bool			IsRewardedVideoOnScreen() const					{ return mOnScreen == AdvertKind::Rewarded; }		// or about to come

	Event<bool>		OnAdvertOnScreen;								// an advert covers the game, or no longer

private:
	void			RequestLater(AdvertKind inKind);
	void			Request(AdvertKind inKind);
	void			BeginAdvert(AdvertKind inKind, Callback<bool> inRewarded, Callback<> inClosed);
	void			EndAdvert(AdvertKind inKind);

	PlumvaneWrapperBase* mWrapper = nullptr;						// outlives this
	std::string mBannerUnit, mInterstitialUnit, mRewardedUnit;		// of what is loaded; empty: nothing
	bool mWantsBanner = false;
	std::optional<AdvertKind> mOnScreen;
	int mAdverts = 0;												// shown so far
	bool mIsEarned = false;
	Callback<bool> mRewarded;
	Callback<> mClosed;
};
