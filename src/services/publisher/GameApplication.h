#pragma once

#include "services/publisher/AdMediation.h"
#include "services/publisher/PlumvaneNativeBase.h"
#include "services/publisher/Singletons.h"

/// The publisher's part of the game, as the game sees it. It goes to work with `Load`; until it has loaded there are no adverts.
class GameApplication : public Plumvane::SingletonPersistentAutoCreate<GameApplication>
{
public:
	// What it reaches the outside through. Without a choice: the services of the platform, and a phone without own code.
	static void					SetWrapper(std::unique_ptr<PlumvaneWrapperBase> inWrapper);
	static PlumvaneWrapperBase&	GetWrapper();
	static void					SetNative(std::unique_ptr<PlumvaneNativeBase> inNative);
	static PlumvaneNativeBase&	GetNative();

	void			Load();											// over some frames; only the first call counts
	bool			HasLoaded() const								{ return mHasLoaded; }

	void			ShowBanner()									{ mAdverts.ShowBanner(true); }
	void			HideBanner()									{ mAdverts.ShowBanner(false); }
	void			ShowInterstitial(Callback<> inClosed = {})		{ mAdverts.ShowInterstitial(std::move(inClosed)); }
	/// See `AdMediation`.
	void			ShowRewardedVideo(Callback<bool> inRewarded, Callback<> inClosed = {})	{ mAdverts.ShowRewardedVideo(std::move(inRewarded), std::move(inClosed)); }
	bool			IsRewardedVideoReady() const					{ return mAdverts.IsRewardedVideoReady(); }
	bool			IsRewardedVideoOnScreen() const					{ return mAdverts.IsRewardedVideoOnScreen(); }

	Event<bool>&	OnAdvertOnScreen()								{ return mAdverts.OnAdvertOnScreen; }

	DESCRIBE(GameApplication)

private:
	Routine			LoadServices();

	AdMediation mAdverts;
	bool mHasStarted = false, mHasLoaded = false;
};
