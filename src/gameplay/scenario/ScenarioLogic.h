#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/obstacles/ScenarioObstacles.h"
#include "gameplay/scenario/MatchCamera.h"
#include "gameplay/scenario/ScenarioData.h"
#include "gameplay/scenario/ScoringSystem.h"
#include "platform/core/Curve.h"

class Body;
class Defender;
class FlickInterpreter;
class Goal;
class GoalieController;
class KickHandler;
class MovingObstacle;
class PowerupManager;
class PrototypePlayer;
class Teammate;
class WoodenGridObstacle;
struct DefenderOutfitData;

/// Runs one free kick: places everything, lets the kicker run up, opens swipes, hands the kick over, and ends with
/// exactly one of goal or miss.
///
/// One shot as events: OnScenarioStart, OnAcceptingSwipes(true), OnKick, then OnGoal or OnMiss, then OnScenarioComplete.
class ScenarioLogic : public BaseBehaviour
{
public:
	static constexpr const char* LAYER_DEFENCE_NAME = "Defender";

	static Event<const std::string&, bool>&			OnScenarioStart();		// its name; whether it is the climax shot
	static Event<bool>&								OnAcceptingSwipes();
	static Event<float>&							OnWindUp();				// how much of a full swipe the finger has done
	static Event<>&									OnKick();				// foot and ball have met
	static Event<ScenarioLogic&, float, Vec2, int>&	OnGoal();				// multiplier, place in the goal, zone
	static Event<ScenarioLogic&>&					OnMiss();
	static Event<Vec3>&								OnBallIn();				// before OnGoal: where in the world
	Event<ScenarioLogic&, bool, bool>				OnScenarioComplete;		// climax shot, goal
	Event<Defender&>								OnDefenderReady;		// before it is initialised

	// Set-up and shot
	void	Initialize(AssetOf<ScenarioData> inData, std::shared_ptr<DefenderOutfitData> inOutfit, bool inShowObjectiveUI, bool inClimaxShot);
	void	SetupScenario(bool inDoApproach);						// places the same again
	void	StartPlayerApproach();
	void	StartApproach();
	void	Cancel();
	bool	AcceptingSwipes() const									{ return _acceptingSwipes && !Kicked(); }
	void	AcceptingSwipes(bool inAccept);
	bool	pApproachComplete() const								{ return approachComplete; }
	void	OpenAfterCountDown();
	std::function<bool()> IsCountingDown;							// the player waits until it says no; set by the match
	void	SetAnimationSpeeds(float inSpeed);
	void	InitDefenderOutfit(std::shared_ptr<DefenderOutfitData> inOutfit)	{ if (inOutfit) defenderOutfit = std::move(inOutfit); }
	void	DressDefenders();										// those who stand there already

	bool	Kicked() const											{ return mShot >= Shot::Kicked; }
	bool	GoalHappened() const									{ return mShot == Shot::Goal; }
	bool	Misshappened() const									{ return mShot == Shot::Miss; }
	bool	GoalMissHappened() const								{ return GoalHappened() || Misshappened(); }
	void	TakeBackVerdict()										{ mShot = Shot::Kicked; }
	const ScenarioData* pScenarioData() const						{ return data.Get(); }
	ScoringSystem& pScoringSystem()									{ return mScoringSystem; }
	int		pMultiplier() const										{ return mScoringSystem.pCurrentMultiplier(); }

	// Streaks and retakes
	bool	ReachedBonusCombo() const;
	int		GetStreakBonus() const									{ return mStreakBonus; }
	void	SetStreakBonus(int inBonus)								{ mStreakBonus = inBonus; }
	void	SetClimaxMultiplier(int inMultiplier)					{ mClimaxMultiplier = inMultiplier; }		// what the bonus shot counts; 0: its streak
	float	GetMultiplierProgressValue() const						{ return mScoringSystem.pMultiplierInProgress(); }
	static void OnScoreMultiplier(int inValue);						// on top of the next goal's
	static void SkipNextApproach();									// the next free kick can be shot at once: no flight, no run-up
	void	DoSetItemPowerups(const std::vector<std::string>& inPowerups);	// names of `PowerupType`; free, until the kick
	void	HandleOnRetake()										{ mScoringSystem.OnShotRetake(); }
	void	ResetScoringSystem()									{ mScoringSystem.ResetToDefault(); }
	void	OnFinalScenarioOver();

	// Slow motion before the kick: nothing starts it for now
	static bool ShouldDoBulletTime()								{ return false; }
	void	EndBulletTime();
	float	TimeInBulletTime() const;								// seconds of the kicker's clip
	float	NormalizedBulletTimeStamp() const						{ return BulletTimeLength > 0.0f ? TimeInBulletTime() / BulletTimeLength : 0.0f; }
	float	CalcWeightedAnimRate() const;							// between the curves, by the scenario's difficulty

	// Placement
	int		AllObstacleCount() const;								// all that may stop a ball
	void	RemoveDefendersAndTeammates();
	void	CleanUpDefenders();
	void	RemoveBoats();
	void	RemovePlayerPlatform(bool inDestroy);
	Ref<SceneObject> pPlayerPlatformParent() const					{ return mPlayerPlatformParent; }	// the kicker's platform, or none
	const std::vector<Ref<SceneObject>>& pCollectibleObjs() const	{ return mCollectibleItems; }

	Ref<SceneObject> _CollectibleParent;							// where collected cards and boards go
	Ref<Goal> goal;
	Ref<PrototypePlayer> player;
	Ref<MatchCamera> cam;
	Ref<GoalieController> goalieController;
	Ref<KickHandler> kickHandler;									// on the same object
	Ref<FlickInterpreter> flickInterpreter;
	Ref<Body> _BallRigidbody;

protected:
	void	Created() override;
	void	Enabled() override;
	void	Frame() override;
	void	Step() override;

private:
	enum class Shot { None, Placed, Kicked, Goal, Miss };			// how far it has come

	// Set-up and shot: ScenarioLogic.cpp
	void	DoInitialization(bool inShowObjectiveUI, bool inClimaxShot);
	void	ApproachStart();
	void	CameraOnStartScenario();
	void	TryStartAcceptingSwipes();
	bool	IsFlyingIn() const;										// the camera, over the stage
	void	OpenForSwipes();
	void	InitializePowerups();
	void	TriggerMissOfBallGoingBack();
	bool	IsBallBeforeGoal(float inLater = 0.0f) const;			// or will be, in seconds, as it flies now
	void	ResetPlayer();
	Routine	MissAfterTimeout();
	void	OnPlayerInitialized();
	void	HandleOnApproachAnimationStart(float inLength, PrototypePlayer& inPlayer);
	void	HandleOnApproachComplete(PrototypePlayer& inPlayer);
	void	HandleCameraOnStateChange(MatchCamera::State inState);
	void	HandleOnKickDataReady(const struct KickData& inData);
	void	HandlePlayerOnKickImpactTrigger();
	void	HandleOnKickScrubUpdate(float inProgress);
	void	OnBallTriggers(Collider& inOther, Collider& inOwn);
	void	OnBallCollision(const Contact& inContact, SceneObject& inBall);

	// Outcome: ScenarioOutcome.cpp
	void	HandleGoal(Ref<Body> inBall);
	void	HandleMiss();
	int		ScoreGoal(int inZone);									// gives what it counts
	void	EndScenario(bool inGoal);

	// Placement: ScenarioPlacement.cpp
	void	PlaceScenario(bool inClimaxShot);
	void	PlaceGoalkeeper(Vec3 inOffset, int inDifficulty);
	void	PlaceDefenders(Vec3 inOffset);
	SceneObject* GetDefender(Vec3 inPos, Quat inRot, const std::string& inGender, ObstacleType inType, int inIndex);
	SceneObject* CreateNewDefender(const std::string& inGender, Vec3 inPos, Quat inRot, ObstacleType inType, int inIndex);

	// Placement of what is no player: ScenarioObstaclePlacement.cpp
	void	SetUpDummy(SceneObject& inDummy, const ObstacleData& inData) const;
	void	SetUpObstacle(const ObstacleData& inData);
	void	UpdateObstacles(ScenarioObstacles& inObstacle, const ObstacleData& inData);
	void	SetupMovingObstacles();
	void	HideMovingObstacles();
	void	SetUpPlanks();

	// Placement of what the ball may hit on its way: ScenarioCollectiblePlacement.cpp
	void	SetUpCollectibles();
	void	SetUpTargetBoards();
	void	RemoveCollectibles();

	void	SetupSeaItems();										// ScenarioPlacement.cpp

	Ref<SceneObject> _TeammatesParent, _DefendersParent, _ContentObject;
	Ref<ObstaclesParent> _ObstaclesParent;
	Ref<SceneObject> _TrainingDummy, _WallDeflector, _WoodenMovingObstacle, _FanObstacle;		// templates
	Ref<SceneObject> _MaleDefender, _FemaleDefender;				// templates; found by their tags when unset
	Ref<SceneObject> mPfCollectible, mPfRingCollectible, mPfTargetBoard;	// templates
	Ref<SceneObject> _SeaPlayerPlatform, _CliffPlayerPlatform;		// templates
	AssetOf<ScenarioCamSettings> _ScenariosCamSettings;
	std::vector<ObstcalesPath> _ObstaclesPath;
	std::vector<int> _BonusValues;									// goals in a row that count as a bonus combo
	float goalTimeout = 1.0f;										// game seconds from the kick to a miss
	float _ObjectivePanelDelay = 0.1f;								// seconds until the screen that covers the set-up goes
	Curve btAnimRate_Easy, btAnimRate_Hard;							// clip speeds over the bullet time
	float BulletTimeLength = 0.0f, animTimeWhenBulletTimeStarted = 0.0f;	// seconds

	AssetOf<ScenarioData> data;
	std::shared_ptr<DefenderOutfitData> defenderOutfit;
	std::vector<Ref<SceneObject>> defenders;						// dummies and deflectors, too
	std::vector<Ref<Teammate>> teammates;
	std::vector<Ref<ScenarioObstacles>> mObstacles;					// boats and cliffs
	std::vector<Ref<MovingObstacle>> pMovingObstaclesList;			// those that rest, too
	std::vector<Ref<SceneObject>> mCollectibleItems;				// targets, rings and boards
	Ref<SceneObject> mPlayerPlatformParent, mPlatform;				// and the part of it on which the kicker stands
	Ref<WoodenGridObstacle> mWoodenGridObstacle;
	bool mPlanksRequested = false;
	ScoringSystem mScoringSystem;
	int mStreakBonus = 0, mClimaxMultiplier = 0;
	Shot mShot = Shot::None;
	bool mBallCameBack = false;										// which is told once
	bool _acceptingSwipes = false;
	bool approachComplete = false, mStartIntro = false, mShowingObjective = false, mClimaxShot = false, mCamIntroHappened = false;
	bool mSettingsRequested = false;
	float timeSinceAcceptingSwipes = 0.0f;

	DESCRIBE(ScenarioLogic, BASE(BaseBehaviour), goal, player, cam, goalieController, _BallRigidbody, _TeammatesParent, _DefendersParent,
			 _ContentObject, _ObstaclesParent, _TrainingDummy, _WallDeflector, _WoodenMovingObstacle, _FanObstacle, _MaleDefender, _FemaleDefender,
			 mPfCollectible, mPfRingCollectible, mPfTargetBoard, _CollectibleParent, _SeaPlayerPlatform, _CliffPlayerPlatform,
			 _ScenariosCamSettings, _ObstaclesPath, _BonusValues, goalTimeout, _ObjectivePanelDelay, btAnimRate_Easy, btAnimRate_Hard, BulletTimeLength)
};
