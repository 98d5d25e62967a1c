#pragma once

#include "framework/util/Ranges.h"
#include "gameplay/input/KickData.h"
#include "platform/scene/Component.h"

class ControlUI;
class FlickInterpreter;
class FlickTracker;
class Goal;
class KickHandler;
class PrototypePlayer;
class ScenarioLogic;
class SkinnedRenderer;
class TrajectorySimulator;
struct GameItem;

/// Stands between the swipe and the ball in use: corrects the launch so that a curling ball still ends where the swipe
/// aimed, then adds the error of an inaccurate ball. Shows the reticle at the target.
class AimControlManager : public Component
{
public:
	static Ref<AimControlManager> Instance();

	/// The final launch velocity for a target, handed to the kick handler.
	static void	UpdateKickImpulseWrtAccuracyForTarget(Vec3 inTarget);
	static void	UpdateKickImpulseWrtAccuracyUsingPredictedPoint();

	// Where a shot ends.
	static Vec3	GetPredictedEndPointOnKick();
	static Vec3	GetPredictedEndPoint(Vec3 inKickImpulse, Vec3 inGoalProximityTarget);
	static Vec3	GetKickImpulseFor(Vec3 inTarget);

	// The ball in use.
	static void	OnSpeedValueChanged(float inValue);					// 0 to 1
	static void	OnCurveSliderValueChange(float inValue);			// 0 to 1
	static void	OnAccuracySliderValueChange(float inValue);			// 0 to 100; stays on the equipped ball
	static void	RefreshBallStats();									// all three from the ball and the player
	static void	OnNewBallSelect(const std::string& inBallId)		{ Instance()->OnSelectNewBall(inBallId); }
	static void	SetCurrentBall(const GameItem* inBall);
	static const GameItem* pCurrentBall();
	float		pCurvePercentage() const;							// 1 for a ball without curve

	static Vec3	pPredictedPoint();
	static Vec3	pGoalHeight();										// position of the goal's top centre
	static float pGoalHalfWidth();

	static void	DisableTrajectory();								// hides reticle and arc
	static void	OnEditingStats();									// no swipes while the editor of statistics is open
	static void	OnClosingStats();
	static void	SetLineRendererWidth(float inWidth);
	static void	SetKickDelay(float inDelay, float inMaxDelay);		// seconds left and in all, on the aim control's timer

	// The drag-to-aim style: AimControlDragging.cpp. It rests unless the scene switches it on.
	void		SubscribeEvents();
	static bool	ControlBall();										// the ball control is held
	static void	ControlBall(bool inControls);
	static bool	pBallControlWasPositioned();						// the aim stands; a swipe may follow
	static void	pBallControlWasPositioned(bool inWas);
	static void	DisableControlsAndCurveCone();
	void		ApplyKick();										// at the aim, without a swipe

	static Event<bool>& OnAiming();									// the aim moves; or, each frame, nobody holds it
	static Event<Vec3, Vec3>& OnAimControlUpdate();					// aimed and predicted point
	static Event<>& OnBallAimDone();
	Event<>		OnBallReAim;
	void		OnBallDoubleTap()									{ OnBallReAim(); }

	Ref<TrajectorySimulator> _TrajectorySimulator;
	Ref<ControlUI> _ControlUI;
	Ref<SceneObject> _Reticle3d;									// a flat marker in the world
	float _MaxAccuracyRange = 3.0f;									// error of a ball with accuracy 0, metres per second
	bool _DragToAim = false;										// the player pulls the ball back to aim before he swipes

protected:
	void Created() override;
	void Started() override;
	void Frame() override;

private:
	Ref<PrototypePlayer>	pPlayer() const;
	Ref<KickHandler>		pKickHandler() const;
	Ref<FlickInterpreter>	pFlickInterpreter() const;
	Ref<FlickTracker>		pFlickTracker() const;
	Ref<Goal>				pGoal() const;

	void	UpdateKickDataWithWorldTarget(Vec3 inWorldTarget);
	Vec3	ImplPredictedEndPoint(Vec3 inKickImpulse, Vec3 inWorldTarget) const;
	Vec3	GetAdjustedKickImpulseWrtCurl(Vec3 inTargetPoint) const;
	Vec3	DecideAccuracy(Vec3 inAdjustedImpulse) const;
	void	SetAccuracy(float inValue);
	void	AdjustAccuracyWidthForCurveCone(float inPart);
	void	SetBallSpeedStats(float inDistance);
	void	SetBallCurveStats(float inCurl);
	void	OnSwipeComplete(const KickData& inData);
	void	HelpAim();
	void	SetReticle3dAtTrajectoryEndPoint();
	void	SetReticleState(bool inState);
	void	DisableArc();
	void	OnSelectNewBall(const std::string& inId);

	void	OnStageLoaded();
	void	OnSwipeStateChange(bool inAcceptSwipes);
	void	OnScenarioStart(const std::string& inName, bool inIsClimaxShot);
	void	OnScenarioComplete(ScenarioLogic& inScenario, bool inClimaxShot, bool inGoal);
	void	OnMatchEnded();
	void	HandleGameplayAreaClicked();
	Routine	WaitAndInitPrekickState();
	void	InitPreKickState();
	void	CacheTargetPoint(Vec3 inPixels);
	void	DoSetupForTrajectory(Vec3 inAim);
	void	SimulateTrajectory(Vec3 inTarget);						// draws the arc while it is shown
	void	DoSetupForCurveCone();
	void	DecideFlickShouldHappen(bool inState);
	void	ImplDisableControls();

	Ref<ScenarioLogic> _ScenarioLogic;
	Ref<SceneObject> _CurveConeParent, mCurveConeEndPoint;
	FloatRange _CurveScaleRange;
	int mCurveBlendIndex = 1;
	float mCurveConeScalePerUnit = 0.14f;
	Ref<SkinnedRenderer> mCurveConeRenderer;
	int mAccuracyBlendIndex = 0;
	FloatRange mCurveConeAccuracyRange;
	Vec3 mPredictedPoint;
	Vec3 mAimedPointGoalProximity;									// on the plane of the goal
	Vec3 mCurrentAimPoint;											// pixels
	Vec2 mLastMousePosition;										// pixels
	bool mControlBall = false, mBallControlWasPositioned = false;
	RoutineHandle mPreKick;
	Vec3 mAccuracy;													// size of the error, metres per second
	const GameItem* mCurrentBall = nullptr;							// in the catalogue, which lives as long as the game

	DESCRIBE(AimControlManager, _ScenarioLogic, _ControlUI, _CurveConeParent, mCurveConeEndPoint, _CurveScaleRange, mCurveBlendIndex, mCurveConeScalePerUnit,
			  _TrajectorySimulator, _Reticle3d, _MaxAccuracyRange, _DragToAim, mCurveConeRenderer, mAccuracyBlendIndex, mCurveConeAccuracyRange)
};
