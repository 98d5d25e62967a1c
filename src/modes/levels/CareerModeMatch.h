#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/targets/CurrentRound.h"
#include "modes/league/LeagueData.h"
#include "modes/levels/CareerModeLevel.h"
#include "modes/levels/CareerModeRoundHandler.h"
#include "modes/levels/LevelRoad.h"

class Body;
class MatchLogic;

/// Plays a level of the career, from its asset to its result: round by round, kick by kick.
///
/// Each kick must hit. A miss with the first one is free; any later one ends the attempt, unless the player takes it back or
/// skips it.
class CareerModeMatch : public BaseBehaviour
{
public:
	// The level that is played next, or now: `LevelRoad` knows it.
	static int	mCurrentChapter()									{ return LevelRoad::Played().mChapter; }
	static int	mCurrentLevel()										{ return LevelRoad::Played().mLevel; }
	static int& mCurrentRound();									// counted from 1
	static void	SetCurrentChapter(int inChapter)					{ LevelRoad::Played().mChapter = inChapter; }
	/// A level that comes back has another number than its file.
	static void	SetCareerModeLevelAndRound(int inCurrentRound, int inCurrentLevel, int inNumber = 0);

	// A level that was chosen on its chapter's map.
	static void	PlayFromMap();
	static bool& pIsFromMap();										// and is left to there
	static void	Leave();											// whence the level was begun

	static Event<>& OnLevelRevive();								// the first kick is taken back
	static Event<>& OnMatchEnded();									// a round
	static Event<>& OnNewLevelLoaded();

	// Playing
	void	Init();													// starts the chosen level; again as often as you like
	void	RestartOrExtendMatch(int inRoundToStart, bool inIsExtendingRound, int inNumberOfShotOrTimeToExtend);
	void	DeInit();

	// After a miss
	void	OnSwazzleRevive();										// takes the kick back
	void	SkipShot();												// goes on as if it had scored

	bool	CheckObjectiveCompleted()								{ return mCareerModeRoundHandler && mCareerModeRoundHandler->CheckForAllObjectives(); }
	void	ForceRoundFail();
	void	DisposeCareerModeRoundHandler();
	void	CompleteLevel();										// for developers; once in a run

	int		GetMappedLevel(int inLevel) const;						// whose asset is played in its place
	static void SetStats();											// of the ball, from the settings

	Ref<MatchLogic> pMatchLogic() const								{ return mMatchLogic; }
	bool	pGoesOn() const											{ return checkDoRevive; }	// after a miss; not when the round is over
	const AssetOf<CareerModeLevel>& pCurrentCareerModeLevel() const	{ return mCurrentCareerModeLevel; }
	int		CurrentObjectiveIndex() const							{ return CurrentRound::Kicks(); }

	DESCRIBE(CareerModeMatch, BASE(BaseBehaviour), mMatchLogic, TAG(InjectModel, mLeaderBoardDataModel))

private:
	// Level and rounds: CareerModeMatch.cpp
	void	LoadLevel();
	void	OnLevelLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inLevel);
	void	StartMatch(bool inIsExtendingRound, int inNumberOfShotOrTimeToExtend);
	void	OnMatchDataLoaded(AssetOf<MatchData> inMatchData);
	void	LeaveBrokenLevel();
	void	OnStageLoaded();
	void	InGameRoundAndStartMatch();
	Routine	HideInGameRoundAndStartMatch(float inDelay);
	void	OnRoundCompleted(bool inWon);
	void	CountWin();
	void	ShowPostMatchFail();
	const CareerModeRoundData& pRound() const;
	void	Listen(bool inListens);

	// Kicks: CareerModeKicks.cpp
	void	Onkick();
	void	OnScenarioStart(const std::string& inName, bool inClimaxShot);
	void	OnBallEquipped(const std::string&)						{ SetStats(); }
	void	OnGoal(Ref<Body> inBall);
	void	OnGoalMiss();
	void	OnScenarioCompleted(ScenarioLogic& inScenario, bool inClimaxShot, bool inGoal);
	void	OnCollectablesCollected(int inCount);
	void	OnSwazzleFailed();
	void	CancelFailInvokes();
	void	AutoFirstShotRevive();
	void	Praise() const;											// what the last kick has achieved
	void	TellResult(bool inHit) const;
	Routine	CheckObjectives();
	Routine	GoOnAfterSkip();

	Ref<MatchLogic> mMatchLogic;
	Ref<LeaderBoardDataModel> mLeaderBoardDataModel;

	AssetOf<MatchData> mCurrentMatchData;
	AssetOf<CareerModeLevel> mCurrentCareerModeLevel;
	std::string mLevelPath;											// that is loaded, or none
	std::unique_ptr<CareerModeRoundHandler> mCareerModeRoundHandler;
	std::optional<OrderedMap<int, int>> mLevelMappings;				// read once
	struct
	{
		int mKicks = 0, mScore = 0;
	} mBefore;														// when the round began
	int mLastScoreMultiplier = 1;
	float mLastMultiplierInProgress = 0.0f;
	int mNumberOfShotOrTimeToExtend = 0;
	bool mIsExtendingRound = false;
	bool isOnGoalSubscribed = false;
	bool mIsLevelFailed = false;									// and the player hasn't chosen what follows
	bool checkDoRevive = false;										// the last kick can be taken back
	bool mHasHit = false;											// the last kick has hit what the round asks for
	CallHandle mAutoFirstShotRevive, mShowPostMatchFail;
};
