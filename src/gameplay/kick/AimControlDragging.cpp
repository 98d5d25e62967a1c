// The drag-to-aim style: first the ball control is pulled back on the screen, then a swipe takes the shot.

#include "gameplay/kick/AimControlManager.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/input/FlickTracker.h"
#include "gameplay/input/SwipeTracker.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/kick/ControlUI.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/kick/TrajectorySimulator.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "ui/panels/ScreenParts.h"

static constexpr float cWaitForBall = 0.21f;						// seconds until the ball lies where it is struck

void AimControlManager::SubscribeEvents()
{
	Occasion::Now().mOnStageLoaded.AddOnce(*this, &AimControlManager::OnStageLoaded);
	Occasion::Now().mOnLeft.AddOnce(*this, &AimControlManager::OnMatchEnded);
	ScenarioLogic::OnAcceptingSwipes().AddOnce(*this, &AimControlManager::OnSwipeStateChange);
	ScenarioLogic::OnScenarioStart().AddOnce(*this, &AimControlManager::OnScenarioStart);
	_ScenarioLogic->OnScenarioComplete.AddOnce(*this, &AimControlManager::OnScenarioComplete);
	_ControlUI->OnClickAreaSelected.AddOnce(*this, &AimControlManager::HandleGameplayAreaClicked);
}

bool AimControlManager::ControlBall()
{
	const Ref<AimControlManager> self = Instance();
	return self && self->mControlBall && self->pPlayer()->pCurrentKickState() == PrototypePlayer::KickAnimState::Kick;
}

void AimControlManager::ControlBall(bool inControls)
{
	AimControlManager& self = *Instance();
	self.mControlBall = inControls;
	if (self._ControlUI)
		self.DecideFlickShouldHappen(self._ControlUI->pCanMouseUp() && !inControls);
}

bool AimControlManager::pBallControlWasPositioned()
{
	return Instance()->mBallControlWasPositioned;
}

void AimControlManager::pBallControlWasPositioned(bool inWas)
{
	Instance()->mBallControlWasPositioned = inWas;
	if (inWas)
		OnBallAimDone()();
}

void AimControlManager::DecideFlickShouldHappen(bool inState)
{
	SwipeTracker::pShowTrail(inState);
	pFlickTracker()->pEnabled(inState);
	FlickInterpreter::pTriggerKickAfterFlick(inState);
}

// From the run-up to the aim -----------------------------------------------------------------------------------------

void AimControlManager::OnStageLoaded()
{
	pEnabled(true);
	_ControlUI->Show();
	_ControlUI->SetAimAndBallControlState(false);
}

void AimControlManager::OnSwipeStateChange(bool inAcceptSwipes)
{
	if (mBallControlWasPositioned)
		return;
	mPreKick.Stop();
	if (inAcceptSwipes && !Occasion::Now().mRivalKicks)
		mPreKick = StartRoutine(WaitAndInitPrekickState());
	else
		ImplDisableControls();
}

Routine AimControlManager::WaitAndInitPrekickState()
{
	co_await Seconds{cWaitForBall};
	InitPreKickState();
}

void AimControlManager::InitPreKickState()
{
	if (!mCurrentBall)
		mCurrentBall = BallSystemManager::GetEquippedBall();
	_ControlUI->pLockInitialPosition(true);
	_ControlUI->InitGhostballScreenPosition(pPlayer()->GhostBallPosition());
	_ControlUI->InitControl();
	const Ref<SceneObject> core = pPlayer()->ghostBall ? pPlayer()->ghostBall->Child("BallCore") : Ref<SceneObject>();
	if (pPlayer()->_BallRenderer)
		_ControlUI->Setup3DBall(*pPlayer()->_BallRenderer, core ? core->pTransform().pEuler() : Vec3{});
	_ControlUI->SetupDelayTimer();
	mControlBall = mBallControlWasPositioned = false;
	pKickHandler()->Reset();
	CacheTargetPoint(_ControlUI->pAimScreenPosition());
	DecideFlickShouldHappen(false);
	DoSetupForCurveCone();
}

void AimControlManager::Frame()
{
	if (!_ControlUI)
		return;
	_ControlUI->SetClickAreaState(mBallControlWasPositioned);
	if (!Input::PointerHeld() || !mControlBall || _ControlUI->pBallToGhostBallUIPosition() == Vec3{})
		OnAiming()(false);
	else if (Input::pPointer() != mLastMousePosition)
	{
		SimulateTrajectory(mAimedPointGoalProximity);
		if (!mBallControlWasPositioned)
		{
			CacheTargetPoint(_ControlUI->pAimScreenPosition());
			SetReticle3dAtTrajectoryEndPoint();
		}
		OnAimControlUpdate()(mAimedPointGoalProximity, mPredictedPoint);
		OnAiming()(true);
		mLastMousePosition = Input::pPointer();
	}
	if (_ControlUI->pLockInitialPosition() && pPlayer())
		_ControlUI->InitGhostballScreenPosition(pPlayer()->GhostBallPosition());
}

/// Where the view through a point of the screen meets the plane of the goal.
void AimControlManager::CacheTargetPoint(Vec3 inPixels)
{
	const Ref<Camera> eye = Camera::pMain();
	if (!eye || inPixels == mCurrentAimPoint)
		return;
	mCurrentAimPoint = inPixels;
	const Transform& goal = pGoal()->bottomCenter->pTransform();
	const Ray view = eye->ViewportRay(eye->ScreenToViewport(inPixels).XY());
	const float towards = view.mDirection.Dot(goal.pForward());
	const float distance = towards == 0.0f ? -1.0f : (goal.pPosition() - view.mOrigin).Dot(goal.pForward()) / towards;
	if (distance <= 0.0f)
		return;
	mAimedPointGoalProximity = view.At(distance);
	UpdateKickDataWithWorldTarget(mAimedPointGoalProximity);
	DoSetupForTrajectory(mAimedPointGoalProximity);
}

/// The arc begins at the ball. It stays hidden until the scene shows it.
void AimControlManager::DoSetupForTrajectory(Vec3 inAim)
{
	const Ref<SceneObject> ball = pPlayer()->ghostBall;
	if (!_TrajectorySimulator || !ball)
		return;
	Transform& arc = _TrajectorySimulator->pTransform();
	_TrajectorySimulator->pObject().SetParent(ball);
	arc.pLocalPosition({});
	arc.LookAt(inAim);
	_TrajectorySimulator->pObject().pActive(false);
	_TrajectorySimulator->SetBasePointToLookAtAim(inAim);
}

void AimControlManager::SimulateTrajectory(Vec3 inTarget)
{
	if (!_TrajectorySimulator || !_TrajectorySimulator->pObject().pActiveInTree())
		return;
	const KickHandler& kick = *pKickHandler();
	const Vec3 ball = pPlayer()->GhostBallPosition();
	_TrajectorySimulator->UpdateTrajectory(kick.GetKickImpulseFor(inTarget), {}, ball, Distance(ball, inTarget), inTarget, kick.curlRampDownDuration);
}

void AimControlManager::HandleGameplayAreaClicked()
{
	if (mBallControlWasPositioned)
		InitPreKickState();
}

// The curve cone -----------------------------------------------------------------------------------------------------

void AimControlManager::DoSetupForCurveCone()
{
	if (!_CurveConeParent)
		return;
	Transform& cone = _CurveConeParent->pTransform();
	cone.pPosition(pPlayer()->GhostBallPosition());
	cone.LookAt({});
	cone.pLocalScale(Vec3::One());
	const float length = mCurveConeEndPoint ? mCurveConeEndPoint->pTransform().pPosition().Length() : 0.0f;
	cone.pLocalScale({1.0f, 1.0f, 1.0f + mCurveConeScalePerUnit * length});
	ShowPart(_CurveConeParent, true);

	const GameItem::ItemLevel* level = BallSystemManager::LevelOf(mCurrentBall);
	if (!level && TDDebug::CanLog(TDDebug::Mask::Gameplay))
		TDDebug::LogError("mCurrentBall is null", TDDebug::Mask::Gameplay);
	const Mesh* mesh = level && mCurveConeRenderer ? mCurveConeRenderer->pMesh().Get() : nullptr;
	if (mesh && !mesh->pData().mBlendShapes.empty())
		mCurveConeRenderer->BlendShape(mCurveBlendIndex, BlendUnclamped(_CurveScaleRange._Min, _CurveScaleRange._Max, level->curve / 100.0f));
}

// The end ------------------------------------------------------------------------------------------------------------

void AimControlManager::ApplyKick()
{
	UpdateKickImpulseWrtAccuracyForTarget(mAimedPointGoalProximity);
	SwipeTracker::DisableTrail();
	mControlBall = false;
	ImplDisableControls();
	pKickHandler()->ResetKickElapsedTime();
	pPlayer()->TakeOverKick(false);
	DecideFlickShouldHappen(false);
	if (const Ref<GoalieController> keeper = _ScenarioLogic->goalieController)
		keeper->PlayerKicked();
}

void AimControlManager::ImplDisableControls()
{
	if (_ControlUI)
		_ControlUI->SetAimAndBallControlState(false);
	DisableArc();
	mBallControlWasPositioned = false;
}

void AimControlManager::DisableControlsAndCurveCone()
{
	if (const Ref<AimControlManager> self = Instance())
	{
		self->ImplDisableControls();
		ShowPart(self->_CurveConeParent, false);
	}
}

void AimControlManager::OnScenarioStart(const std::string&, bool)
{
	DisableControlsAndCurveCone();
}

void AimControlManager::OnScenarioComplete(ScenarioLogic&, bool, bool)
{
	ShowPart(_CurveConeParent, false);
	SetReticleState(false);
}

void AimControlManager::OnMatchEnded()
{
	ImplDisableControls();
	mCurrentBall = nullptr;
	mControlBall = false;
	pFlickTracker()->pEnabled(true);
	_ControlUI->Hide();
	pEnabled(false);
}
