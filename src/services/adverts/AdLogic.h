#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Event.h"
#include "platform/core/Routine.h"
#include "player/reports/AdState.h"

/// What a rewarded video is for.
enum class VideoRewardTypes
{
	Coins, Cash, Energy, ExtraKick, ExtraTime, FreeKick, TournamentRound, FreeCoins, FreeBooster, DoubleReward, TimerSpeedup, ExtraKickOrTimeAsPerRound,
	MysteryReward, Sponsorship, ExtraFreeSpin, Strikora_LevelCompleteReward, Strikora_LevelCompleteSpecialItemReward, StrikoraSpecialItemReward,
	Strikora_LevelFailRevive, Strikora_PowerupReward, Strikora_SkipShotReward, Strikora_LeaderBoardReward
};

/// Where an advert between two screens is shown.
enum class AdsPlacementType
{
	MainMenu, Play, LevelSelection, LevelCompleted, LevelFailed, Settings, Profile, Store, Gift, MultiplayerExit, ClashExit, MultiplayerMatchEnd, ChallengeFriends
};

/// Through which all screens ask for adverts.
///
/// The catalogue's limits are told here; who asks for an advert decides whether to keep to them.
class AdLogic
{
public:
	static bool CanShowRewardedAds()								{ return true; }
	/// Answers once: `AdRewardValid` when the reward is earned, `AdFailedToDisplay` when it isn't, or at once `AdFailedToLoad`.
	/// A second request takes the place of the first, whose caller hears no more.
	static void ShowRewardAds(VideoRewardTypes inRewardType, Callback<AdState> inCallback, const std::string& inPanelName = {});
	static bool	PaysToday(VideoRewardTypes inRewardType);			// one more video of this kind
	static int	GetRewardValueForType(VideoRewardTypes inRewardType);	// how much a video brings
	/// Whatever the place. The network decides whether there is one; who has paid for none sees none.
	static void ShowInterstitials(AdsPlacementType inPlacement);
	static Event<AdState>& OnInterstitialsClosed();
	static Event<>& OnPlacementReported();							// after each state of one: music may go on

	// For networks that report states: they mute the game around an advert, count interstitials and tell analytics.
	static void HandlePlacementAdState(AdState inState);
	static void VideoAdStateHandler(AdState inState, AdType inType, const std::string& inLocation);
	static void StopSoundForAds();
	static void StartSoundForAds();

	static bool IsAdAvailable(AdType inType);						// at any of the registered networks
	static bool CanShowInterstitals();
	static bool CanShowAdsOnWin();
	static bool CanShowAdsOnLose();
	static int	GetMaxRewardsAdsPerDay(VideoRewardTypes inType);	// -1: any number
	static int	GetMinPvPMatchesToShowInterstitials()				{ return 0; }
	static int	GetMinWinPvPMatchesToShowInterstitials();
	static int	GetMinLosePvPMatchesToShowInterstitials();
	static int	GetMaxInterstialsAdPerSession();
	static int	GetMaxInterstialsAdPerDay();
	static int	GetInterstitialsFrequency();
	static bool ReachedMaxInterstitials();							// more than the maximum, in this session or today
	static bool TakeInterstitial();									// whether one more may come now, which counts then
	static std::string GetPlacementId(AdsPlacementType inPlacement);	// empty when the catalogue has no such place

	// Adverts between screens so far.
	static int& pAdsWatchedInSession();
	static int& pAdsWatchedInDay();

private:
	static void Answer(AdState inState);
	static void CountInterstitial();
	static Routine DelayCallback(AdState inState);
};
