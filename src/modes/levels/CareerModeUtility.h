#pragma once

#include "gameplay/targets/CurrentRound.h"
#include "platform/core/Event.h"

class CareerModeMatch;
class CareerModeObjectiveTracker;

/// What the running career match tells everybody, and the settings for going on after its end.
class CareerModeUtility
{
public:
	static Ref<CareerModeMatch>&	_CareerModeMatch();
	static Ref<CareerModeObjectiveTracker>& _CurrentObjectiveTracker();

	// Score and time
	static int&		_LastLevelScore();								// of the current level
	static int&		_TotalScore();									// of all levels
	static float&	mLevelBegan();									// by the game's clock
	static float&	mLevelCompleteTime();							// seconds that the last won level took
	static int&		_WatchVideoUsedCount();							// videos watched in this level to go on

	/// How many stars a score is worth, the next one in part.
	static float	GetStarForLevelWithScore(int inChapter, int inLevel, int inScore);
	static int		GetNumberOfLevelsForChapter(int inChapter);

	// For the level's place on the map: shown once each.
	static bool&	_CanShowUnlockAnimation();
	static bool&	_HasCashRewarded();
	static bool&	_HasGoldRewarded();

	// What it costs to go on after a lost round, and what it brings.
	static int		pCareerMatchContinueCost();						// hard currency
	static int		pCareerMatchContinueExtraShotWithHC();
	static int		pCareerMatchContinueExtraTimeWithHC();			// seconds
	static int		pCareerMatchContinueExtraShotWithAd();
	static int		pCareerMatchContinueExtraTimeWithAd();			// seconds
	static int		pMaxWatchVideoPerMatchAllowed();

	static Event<>&	OnMatchStarted();								// its level is loaded
	static Event<>&	OnMatchRestarted();
	static Event<int, int, int>& OnStarsReceived();					// chapter, level, whole stars: each time they are counted, also to draw them
	static void		BroadcastMatchStart()							{ OnMatchStarted()(); }
	static void		BroadcastMatchRestart()							{ OnMatchRestarted()(); }
};
