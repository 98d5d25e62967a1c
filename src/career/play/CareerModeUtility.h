#pragma once

#include "career/play/CareerModeRoundData.h"
#include "platform/core/Event.h"

class Body;
class CareerModeMatch;
class CareerModeObjectiveTracker;
class ColorTargetLogic;

/// What the running career match tells everybody, and the settings for going on after its end.
class CareerModeUtility
{
public:
	static Ref<Body> pBallOfMatch();								// of its player, or none

	static CollectibleType&			_CurrentCollectibleType();		// that the next free kicks place
	static CareerModeRoundData&		_CurrentRoundData();
	static Ref<CareerModeMatch>&	_CareerModeMatch();
	static Ref<CareerModeObjectiveTracker>& _CurrentObjectiveTracker();
	static Ref<ColorTargetLogic>&	_ColorTargetLogic();			// of the pitch

	static bool						AsksForTargets();				// the running level does; a goal alone is worth nothing in it
	static int						trackKicks();					// made so far in the level
	/// The colour that the round asks for after so many kicks; the last one for all that come later, `NONE` when it asks for none.
	static CollectibleSubType		GetCollectibleSubType(int inKicks);
	static CollectibleSubType		pCurrentCollectibleSubType()	{ return GetCollectibleSubType(trackKicks()); }

	// Score and time
	static int&		_LastLevelScore();								// of the current level
	static int&		_TotalScore();									// of all levels
	static float&	mLevelCompleteTime();							// game seconds: when the level was begun; after it, how long it took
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
	static Event<>&	OnMatchExtended();								// by more kicks or more time
	static Event<int, int, int>& OnStarsReceived();					// chapter, level, whole stars
	static void		BroadcastMatchStart()							{ OnMatchStarted()(); }
	static void		BroadcastMatchRestart()							{ OnMatchRestarted()(); }
	static void		BroadcastMatchExtend()							{ OnMatchExtended()(); }
};

/// The cities, one for each chapter, and the names of their stadiums.
class ChapterStageMap
{
public:
	struct Chapter
	{
		const char* mCity;
		const char* mStage;
	};
	static const Chapter MapStadium[6];

	static std::string GetChapterKeyByValue(std::string_view inStage);		// the city, or an empty text
};
