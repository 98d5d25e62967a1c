#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Event.h"
#include "platform/core/Service.h"
#include "platform/device/Adverts.h"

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

enum class AdState { AdLoaded, AdFailedToLoad, AdFailedToDisplay, AdCloseAborted, AdCloseFinish, ReachedMaxLimit, NotEnabled, AdWillShow, AdRewardValid };

/// Through which all screens ask for adverts.
class AdLogic
{
public:
	static bool CanShowRewardedAds()								{ return true; }
	/// Answers once: `AdRewardValid`, `AdCloseAborted` or `AdFailedToDisplay`.
	static void ShowRewardAds(VideoRewardTypes inRewardType, Callback<AdState> inCallback, const std::string& inPanelName = {});
	static int	GetRewardValueForType(VideoRewardTypes inRewardType);	// how much a video brings
	static void ShowInterstitials(AdsPlacementType inPlacement);
	static Event<AdState>& OnInterstitialsClosed()
	{
		struct Closed { Event<AdState> mEvent; };
		return State<Closed>().mEvent;
	}

	// Adverts between screens so far.
	static int& pAdsWatchedInSession();
	static int& pAdsWatchedInDay();
};
