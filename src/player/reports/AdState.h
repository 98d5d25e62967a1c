#pragma once

// What becomes of an advert, as networks report it.

enum class AdState { AdLoaded, AdFailedToLoad, AdFailedToDisplay, AdCloseAborted, AdCloseFinish, ReachedMaxLimit, NotEnabled, AdWillShow, AdRewardValid };
enum class AdType { Banner, Interstitial, Video, RewardVideo, Offerwall };
