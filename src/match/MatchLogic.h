#pragma once

#include "avatar/articles/Kit.h"
#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "match/MatchData.h"

class BonusPopUp;
class Camera;
class CountDown;
class CrowdAudioController;
class CutSceneBase;
class DefenderOutfit;
struct DefenderOutfitData;
class LifeCountPanel;
class MatchScoreRecord;
class OutfitData;
class ScenarioLogic;
class ShotFeedbackPanel;
class UiObjectivePanel;

/// Where a match stands.
enum class MatchPhase
{
	Running,
	LastKickCounted,												// nothing more is kicked, whatever has ended it
	Deciding,														// it is lost, unless the last miss is taken back
	Over
};

/// What holds for all matches of the run.
struct MatchFlags
{
	MatchPhase mPhase = MatchPhase::Running;
	int mScoreBonus = 0;											// of the next goal
};

/// The hub of a match: dresses the wall, loads the stadium, plays one free kick after the other, keeps the score, and ends.
///
/// A mode first tells `StageManager` what is played, then calls `Initialize`, and listens to `OnMatchEnded`.
class MatchLogic : public BaseBehaviour
{
public:
	static Event<>& OnStageAboutToLoad();
	static Event<>& StageLoaded();									// everything stands
	static Event<>& OnFirstScenarioInit();
	static Event<>& OnMatchEnded();									// the result has been dealt with
	static Event<>& OnDeinit();
	static Event<>& OnShotTakenBack();								// its free kick follows
	static Event<>& OnShowOutOfKicks();
	static Event<>& OnShowRoundFailUI();
	static Event<bool>& OnClimaxActivated();						// after each free kick of a career match: whether a bonus shot follows
	Event<> OnStageReadyEvent;

	/// At once when a match is running.
	static void AddStageLoadedEvent(const Callback<>& inCall);
	static void RemoveStageLoadedEvent(const Callback<>& inCall)	{ StageLoaded().Remove(inCall); }

	// Set-up and end
	void	Initialize(AssetOf<MatchData> inMatch, const std::string& inCutSceneName, bool inDestroyStage);
	void	Cover(bool inCover);									// the screen; the stadium uncovers it when it stands, and whoever leaves
	void	OnCutsceneFinished();
	void	HandleChallengeBegin(bool inSuccess);
	void	KeepKitsApart();										// call when the player has changed
	void	DestroyStage(const MatchData* inNext);					// unless the next match needs it
	void	DeInitialize(bool inGoesOn = false);					// puts back all that the match has changed; stadium and crowd stay for a next round
	void	CancelMatch();
	Ref<SceneObject> GetLoadedStage() const							{ return mLoadedStage; }
	void	SetLoadedStageState(bool inShow);
	const AssetOf<MatchData>& pMatchData() const					{ return mMatchData; }

	static bool	pIsMatchOngoing();
	static bool	pIsMatchingEndingNow();
	bool		IsWon() const;										// of a career match: no more goals are asked for, at most a bonus shot follows
	bool		IsDecided() const;

	// From one free kick to the next
	void	EndMatchWithDelay(float inSeconds);
	void	EndWonMatch();											// now, without its bonus shot
	void	DisplayFinalUI();										// time or kicks are used up
	void	LoadScenario(int inIndex);
	void	MoveToNextScenario()									{ scenarioComplete = true; }
	void	SwazzleNextScenario(bool inInit, float inDelay);		// the match goes on, and its next free kick comes after so many seconds; false: it rests
	void	SwazzleRevive();										// the shot is played again
	void	SwazzleSkipShot();
	void	StartKicks();											// goes on with a lost round that has got more of them, or more time
	void	ShowCountDown(bool inStatus = true, bool inTimePurchased = true);	// before the first free kick
	static void	OpponentKicks(bool inOpponent);						// his shots aren't recorded
	static bool	OpponentKicks();
	void	OnCloseOutOfKick();										// the match ends now
	void	DisableNPCnPlayer(bool inDisablePlayer);
	void	DisablePowerUps();
	void	RecordData();											// what is left of the round's kicks or time

	// The bonus shot
	static void	SetScoreBonus(int inScoreBonus);					// for the next goal
	void	SetClimaxShotWithMultiplier(int inMultiplier);
	void	ClimaxEffectComplete();

	// Taking a shot back
	bool	MulliganInProgress() const								{ return mulliganInProgress; }
	void	MulliganInProgress(bool inRuns);
	bool	CanMulligan() const;
	void	ActivateRetake(bool inPaid);

	void	SubmitMatch(const MatchScoreRecord& inRecord);			// enters the result of a career match into the profile
	void	SubmitVrask(const MatchScoreRecord& inRecord);			// of a timed match

	Ref<ScenarioLogic> scenarioLogic;								// plays the single free kick
	Ref<CrowdAudioController> matchCrowdAudio;
	Ref<ShotFeedbackPanel> shotFeedbackPanel;
	Ref<UiObjectivePanel> _ObjectivePanel;							// what a career match asks for
	Ref<Camera> mainCamera;											// on while a stadium stands
	float nextSequenceDelay = 4.5f;									// real seconds between two free kicks
	float endMatchDelay = 2.5f;										// of the failure screens

protected:
	void	Created() override;
	void	Started() override;
	void	Frame() override;

private:
	// Set-up: MatchLogic.cpp
	void	LoadOutfit(const OutfitData& inOutfit, bool inStageFollows);
	OutfitData PickDefenderOutfit() const;
	static OutfitData GetRandomOutfitFromDefaultSet();
	void	LoadStage();
	bool	Stands(const MatchData& inMatch) const;					// its stadium
	void	OnStageLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inStage);
	void	OnStageReady();
	void	StartCrowd();
	void	HandleStageFailed(const std::string& inPath);
	void	StartCutscene();
	void	StartMovie();
	void	OnCutsceneMovieStarted(CutSceneBase& inMovie);
	void	InitialiseFirstScenario();
	void	SetUpCareerScenarios();

	// Playing: MatchSequence.cpp
	void	WaitForAnswer();
	void	HandleOnKick();
	void	HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inPlace, int inZone);
	void	HandleOnMiss(ScenarioLogic& inScenario);
	void	HandleOnScenarioComplete(ScenarioLogic& inScenario, bool inClimaxShot, bool inGoal);
	void	HandleOnScenarioStart(const std::string&, bool)			{ MulliganInProgress(false); }
	void	WrapUpScenario();
	bool	Repeats() const;
	bool	IsLastKick() const;
	Routine	CheckScenarioEnd(bool inClimaxShot);
	Routine	CheckClimax(float inDelay);
	Routine	CompleteObjective();
	Routine	CountUpClimax();										// what is left of the level becomes a multiplier: ClimaxShot.cpp
	void	ShowObjectiveCompletePanel();
	void	HandleOnCountDownDone();
	Routine	NextScenario();
	Routine	EndMatch(float inDelay);
	Routine	FailMatch(float inDelay, bool inOutOfKicks);
	void	Advance();
	void	GoOnAfterRound(float inDelay);
	void	HandleMatchSubmit(const std::vector<uint8_t>& inBalls, bool inSuccess);
	void	SharedHandleSubmit(bool inSuccess);

	// Clocks
	void	OnQuestTimerStarted()									{ mQuestTimerStarted = true; }
	void	OnQuestTimerUpdated(float inTimeLeft, int, bool, bool inWarning);
	void	OnQuesTimerFinished();
	void	OnTimesUp();
	void	HandleOnGivingUp();
	void	HandleOnContinueRound();
	void	Listen(bool inListens);									// while a match is set up
	void	RunClock();
	Routine	EndOnTime();
	void	StopAlarm();
	void	HideCountDown();

	Ref<CountDown> _Countdown;
	Ref<LifeCountPanel> _LifeCountPanel;
	Ref<BonusPopUp> _ObjectiveCompletePanel;
	Ref<SceneObject> _ClimaxEffects;								// template
	float _ClimaxEffectsDelay = 5.0f;								// seconds for each step of the count
	int _SecondsPerMultiplier = 3, _ClimaxMultiplierPerShot = 5;
	int defenderVariationSize = 4;									// how many different defenders there are
	std::vector<std::string> _DefenderHairIds;
	std::vector<Kit> _DefenderOutfitdata;							// what the wall may wear
	Ref<DefenderOutfit> defenderOutfit;								// lives for the match, or for a round of it
	std::shared_ptr<DefenderOutfitData> mOpponents;					// who keep their kit in the next round

	AssetOf<MatchData> mMatchData;
	Ref<SceneObject> mLoadedStage;									// named after its stage
	std::string mLoadedStagePath;
	std::string mCutSceneName;										// that the match begins with; may be empty
	bool mIsLoadingStage = false;
	bool mIsCovered = false;

	bool scenarioComplete = false;									// the next step is due
	bool mulliganInProgress = false;
	bool mQuestTimerStarted = false;
	bool mStartClimaxShot = false;
	bool mWaitsForAnswer = false;									// to the message box
	bool lowTimeAlarmActive = false;
	int mClimaxShotMultiplier = 0;
	Ref<SceneObject> mClimaxEffects;
	float mTimer = 0.0f;											// seconds left of a timed round
	float cachenextSequenceDelay = 0.0f;
	double lastChallengeTime = 0.0;									// real seconds
	RoutineHandle mNextScenario;

	DESCRIBE(MatchLogic, BASE(BaseBehaviour), scenarioLogic, matchCrowdAudio, shotFeedbackPanel, _ObjectivePanel, mainCamera, nextSequenceDelay, endMatchDelay, _Countdown, _LifeCountPanel,
		_ObjectiveCompletePanel, _ClimaxEffects, _ClimaxEffectsDelay, _SecondsPerMultiplier, _ClimaxMultiplierPerShot, defenderVariationSize, _DefenderHairIds, _DefenderOutfitdata)
};
