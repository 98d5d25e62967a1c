#include "gameplay/kick/AimControlManager.h"

#include "avatar/articles/BallData.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/input/FlickTracker.h"
#include "gameplay/input/SwipeTracker.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/kick/ControlUI.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/kick/TrajectorySimulator.h"
#include "gameplay/kick/WindManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/render/Renderer.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(AimControlManager)

namespace
{
	struct AimControl
	{
		Ref<AimControlManager> mInstance;
		Event<bool> mOnAiming;
		Event<Vec3, Vec3> mOnUpdate;
		Event<> mOnAimDone;
	};

	constexpr int cMostCorrections = 200;
	constexpr float cCloseEnough = 0.1f;							// metres between prediction and target
}

Ref<AimControlManager> AimControlManager::Instance()				{ return State<AimControl>().mInstance; }

Event<bool>& AimControlManager::OnAiming()							{ return State<AimControl>().mOnAiming; }
Event<Vec3, Vec3>& AimControlManager::OnAimControlUpdate()			{ return State<AimControl>().mOnUpdate; }
Event<>& AimControlManager::OnBallAimDone()							{ return State<AimControl>().mOnAimDone; }

void AimControlManager::Created()
{
	State<AimControl>().mInstance = *this;
}

void AimControlManager::Started()
{
	DisableTrajectory();
	pEnabled(false);												// nothing to do in each frame while no ball is aimed by dragging
	pFlickInterpreter()->OnKick.Add(*this, &AimControlManager::OnSwipeComplete);		// behind the kick handler, which keeps the data
	if (_DragToAim)
		SubscribeEvents();
}

Ref<PrototypePlayer>	AimControlManager::pPlayer() const				{ return _ScenarioLogic->player; }
Ref<KickHandler>		AimControlManager::pKickHandler() const			{ return _ScenarioLogic->kickHandler; }
Ref<FlickInterpreter>	AimControlManager::pFlickInterpreter() const	{ return _ScenarioLogic->flickInterpreter; }
Ref<FlickTracker>		AimControlManager::pFlickTracker() const		{ return pFlickInterpreter()->pFlickTracker(); }
Ref<Goal>				AimControlManager::pGoal() const				{ return _ScenarioLogic->goal; }

// Prediction and correction ------------------------------------------------------------------------------------------

void AimControlManager::UpdateKickDataWithWorldTarget(Vec3 inWorldTarget)
{
	KickData data = pKickHandler()->pKickData();
	data.isValid = true;
	data.worldTarget = inWorldTarget;
	pKickHandler()->pKickData(std::move(data));
}

Vec3 AimControlManager::ImplPredictedEndPoint(Vec3 inKickImpulse, Vec3 inWorldTarget) const
{
	const KickHandler& kick = *pKickHandler();
	const Vec3 ball = pPlayer()->GhostBallPosition();
	return TrajectorySimulator::GetPredictedEndPoint(Distance(ball, inWorldTarget), inKickImpulse.Length(), kick.curlRampDownDuration,
													 Flight::CurlAxis(kick.pCurrentCurlData().x, kick.curlMaxForceX), inKickImpulse, ball, inWorldTarget);
}

Vec3 AimControlManager::GetAdjustedKickImpulseWrtCurl(Vec3 inTargetPoint) const
{
	constexpr float cStep = Time::cPhysicsStep;						// its seconds serve as metres here
	Vec3 velocity = pKickHandler()->GetKickImpulseFor(inTargetPoint);
	Vec3 error = ImplPredictedEndPoint(velocity, inTargetPoint) - inTargetPoint;
	if (error.Length() <= cStep)
		return velocity;

	for (int i = 0; i < cMostCorrections; ++i)
	{
		const float sideways = std::abs(error.x);
		velocity -= error.Flat();									// the height is the ball's own affair
		error = ImplPredictedEndPoint(velocity, inTargetPoint) - inTargetPoint;
		if (error.LengthSquared() < cCloseEnough * cCloseEnough || sideways <= cStep)
			break;
	}
	return velocity;
}

Vec3 AimControlManager::DecideAccuracy(Vec3 inAdjustedImpulse) const
{
	const auto either = [](float inSize) { return Random::Value() < 0.5f ? -inSize : inSize; };
	const float x = either(mAccuracy.x);
	return inAdjustedImpulse + Vec3{x, either(mAccuracy.y), 0.0f};
}

void AimControlManager::UpdateKickImpulseWrtAccuracyForTarget(Vec3 inTarget)
{
	AimControlManager& self = *Instance();
	self.pKickHandler()->Reset();
	self.UpdateKickDataWithWorldTarget(inTarget);
	self.pKickHandler()->UpdateKickImpulse(self.DecideAccuracy(self.GetAdjustedKickImpulseWrtCurl(inTarget)));
}

void AimControlManager::UpdateKickImpulseWrtAccuracyUsingPredictedPoint()
{
	UpdateKickImpulseWrtAccuracyForTarget(pPredictedPoint());
}

Vec3 AimControlManager::GetPredictedEndPointOnKick()
{
	return GetPredictedEndPoint(Instance()->pKickHandler()->pKickImpulse(), pPredictedPoint());
}

Vec3 AimControlManager::GetPredictedEndPoint(Vec3 inKickImpulse, Vec3 inGoalProximityTarget)
{
	return Instance()->ImplPredictedEndPoint(inKickImpulse, inGoalProximityTarget);
}

Vec3 AimControlManager::GetKickImpulseFor(Vec3 inTarget)
{
	return Instance()->pKickHandler()->GetKickImpulseFor(inTarget);
}

// The ball in use ----------------------------------------------------------------------------------------------------

void AimControlManager::SetAccuracy(float inValue)
{
	const float part = inValue / 100.0f;
	mAccuracy.x = mAccuracy.y = _MaxAccuracyRange - part * _MaxAccuracyRange;
	if (_Reticle3d)
	{
		const float widest = 3.0f * _MaxAccuracyRange / 0.8f - 0.8f, scale = widest - part * widest + 0.8f;
		_Reticle3d->pTransform().pLocalScale({scale, scale, 0.1f});
	}
	AdjustAccuracyWidthForCurveCone(part);
}

void AimControlManager::AdjustAccuracyWidthForCurveCone(float inPart)
{
	const Mesh* cone = mCurveConeRenderer ? mCurveConeRenderer->pMesh().Get() : nullptr;
	if (cone && !cone->pData().mBlendShapes.empty())
		mCurveConeRenderer->BlendShape(mAccuracyBlendIndex, BlendUnclamped(mCurveConeAccuracyRange._Min, mCurveConeAccuracyRange._Max, inPart));
}

void AimControlManager::SetBallSpeedStats(float inDistance)
{
	BallSystemManager::SetRange(*pKickHandler(), inDistance);
}

void AimControlManager::SetBallCurveStats(float inCurl)
{
	pKickHandler()->curlMaxForceX = pKickHandler()->curlMaxForceY = inCurl;
}

void AimControlManager::OnSpeedValueChanged(float inValue)
{
	AimControlManager& self = *Instance();
	self.SetBallSpeedStats(BallSystemManager::RangeForSpeed(inValue));
	if (!self.mBallControlWasPositioned)
		return;
	self.SimulateTrajectory(self.mAimedPointGoalProximity);			// it flies another way now
	self.SetReticle3dAtTrajectoryEndPoint();
}

void AimControlManager::OnCurveSliderValueChange(float inValue)
{
	Instance()->SetBallCurveStats(BallSystemManager::CurlForCurve(inValue));
}

void AimControlManager::OnAccuracySliderValueChange(float inValue)
{
	if (const Ref<BallData> ball = Mannequin::Instance().ball())
		ball->_Accuracy = inValue;
	Instance()->SetAccuracy(inValue);
}

void AimControlManager::RefreshBallStats()
{
	const GameItem::ItemLevel* level = BallSystemManager::LevelOf(pCurrentBall());
	if (!level)
		return;
	const auto& player = UserData::mPlayer().stats;
	OnSpeedValueChanged(Clamp01((level->speed + static_cast<float>(player.speed)) / 100.0f));
	OnCurveSliderValueChange(Clamp01((level->curve + static_cast<float>(player.curve)) / 100.0f));
	OnAccuracySliderValueChange(std::clamp(level->accuracy + static_cast<float>(player.accuracy), 0.0f, 100.0f));
}

/// Speed, curve and accuracy follow with the equipped ball, and so does the look of a volley.
void AimControlManager::OnSelectNewBall(const std::string& inId)	{ SwazzleWardrobe::Wear(inId); }

void AimControlManager::SetCurrentBall(const GameItem* inBall)		{ Instance()->mCurrentBall = inBall; }
const GameItem* AimControlManager::pCurrentBall()					{ return Instance()->mCurrentBall; }

float AimControlManager::pCurvePercentage() const
{
	const GameItem::ItemLevel* level = BallSystemManager::LevelOf(mCurrentBall);
	return level ? 1.0f - level->curve / 100.0f : 1.0f;
}

// What is seen -------------------------------------------------------------------------------------------------------

Vec3 AimControlManager::pPredictedPoint()							{ return Instance()->mPredictedPoint; }
Vec3 AimControlManager::pGoalHeight()								{ return Instance()->pGoal()->topCenter->pTransform().pPosition(); }
float AimControlManager::pGoalHalfWidth()							{ return Instance()->pGoal()->goalHalfWidth; }

/// What is aimed just past the goal goes just inside its frame, as far as a power reaches.
void AimControlManager::HelpAim()
{
	constexpr float cInside = 0.25f;								// metres
	const Vec2 goal{pGoalHalfWidth(), pGoalHeight().y};
	const Vec3 target = pKickHandler()->GetWorldTarget();
	const int steps = Flight::StepsFor(Distance(pPlayer()->GhostBallPosition(), target), pKickHandler()->GetKickImpulseFor(target).Length());
	const Ref<WindManager> wind = WindManager::Instance();
	const float drift = wind ? wind->DriftIn(static_cast<float>(steps) * Time::cPhysicsStep) : 0.0f;
	const Vec3 aim = target + Vec3{drift, 0.0f, 0.0f};				// who allows for the wind aims past the post
	for (const Ref<PowerupEffect>& power : PowerupManager::ActivePowerups())
		if (const Vec2 help = power->pAimHelp(); help != Vec2{} && std::abs(aim.x) <= goal.x + help.x && aim.y <= goal.y + help.y)
			return UpdateKickDataWithWorldTarget({std::clamp(aim.x, cInside - goal.x, goal.x - cInside) - drift, std::min(aim.y, goal.y - cInside), aim.z});
}

void AimControlManager::OnSwipeComplete(const KickData&)
{
	HelpAim();
	if (_ControlUI)
		_ControlUI->ShowAim(false);									// the reticle takes its place
	SetReticleState(true);
	SetReticle3dAtTrajectoryEndPoint();
}

void AimControlManager::SetReticle3dAtTrajectoryEndPoint()
{
	if (_Reticle3d)
	{
		const Vec3 target = pKickHandler()->GetWorldTarget();
		_Reticle3d->pTransform().pPosition({target.x, target.y, 0.0f});
		_Reticle3d->pTransform().LookAt(pPlayer()->pTransform().pPosition());
	}
	const Ref<BallData> ball = Mannequin::Instance().ball();
	SetAccuracy(ball ? ball->_Accuracy : 100.0f);
}

void AimControlManager::SetReticleState(bool inState)
{
	if (_Reticle3d)
		_Reticle3d->pActive(inState);
}

void AimControlManager::DisableArc()
{
	if (_TrajectorySimulator)
	{
		_TrajectorySimulator->pObject().pActive(false);
		_TrajectorySimulator->SetLineRendererState(false);
	}
}

void AimControlManager::DisableTrajectory()
{
	if (const Ref<AimControlManager> self = Instance())
	{
		self->SetReticleState(false);
		self->DisableArc();
	}
}

void AimControlManager::OnEditingStats()
{
	Instance()->pFlickTracker()->pEnabled(false);
	SwipeTracker::pShowTrail(false);
}

void AimControlManager::OnClosingStats()
{
	Instance()->pFlickTracker()->pEnabled(true);
	SwipeTracker::pShowTrail(true);
}

void AimControlManager::SetKickDelay(float inDelay, float inMaxDelay)
{
	if (const Ref<ControlUI> screen = Instance()->_ControlUI)
		screen->SetKickDelay(inDelay, inMaxDelay);
}

void AimControlManager::SetLineRendererWidth(float inWidth)
{
	Instance()->_TrajectorySimulator->SetLineRendererWidth(inWidth);
}
