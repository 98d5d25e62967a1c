#include "gameplay/kick/KickHandler.h"

#include "framework/log/TDDebug.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/BurningBall.h"
#include "gameplay/powers/ExtraBalls.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/render/Renderer.h"
#include "player/configuration/CommonData.h"
#include "ui/panels/PauseManager.h"

REGISTER(KickHandler)

void KickHandler::Created()
{
	flickInterpreter = Get<FlickInterpreter>();
	flickInterpreter->OnFlickStart.Add(*this, &KickHandler::HandleOnFlickStart);
	flickInterpreter->OnCurlDataUpdated.Add(*this, &KickHandler::HandleOnCurlDataUpdated);
	flickInterpreter->OnKickFlickContinue.Add(*this, &KickHandler::HandleOnKickFlickContinue);
	flickInterpreter->OnFlickEnd.Add(*this, &KickHandler::HandleOnFlickEnd);
	flickInterpreter->OnKick.Add(*this, &KickHandler::HandleOnKick);
}

void KickHandler::Started()
{
	slowBallTime = CommonData::GetFloat("ball_slow_time", 0.75f);
}

void KickHandler::Destroyed()
{
	RestoreTime();													// the scene may end with the ball in the air
}

void KickHandler::Initialize(Ref<Body> inBall, Transform& inPlayer, Vec3 inBallKickPos, bool inBallInAir, bool inAutoKick, Vec3 inGoalBottomCenterPosition,
							 Ref<Renderer> inBallMesh)
{
	playerPos = inPlayer.pPosition();
	playerForward = inPlayer.pForward();
	ballInAir = inBallInAir;
	autoKick = inAutoKick;
	if (!initialized || !(ball == inBall))
	{
		ball = inBall;
		ballCA = ball->Get<CollisionAnnouncer>();
		if (ballCA)
			ballCA->OnCollision.AddOnce(*this, &KickHandler::HandleBallBounce);
	}
	pBallMesh(inBallMesh);
	stopNewKicks = false;
	initialized = true;
	flickInterpreter->Initialize(playerForward, inBallKickPos, ballInAir, inGoalBottomCenterPosition);
}

void KickHandler::pBallMesh(const Ref<Renderer>& inMesh)
{
	mBallMesh = inMesh ? Ref<SceneObject>(inMesh->pObject()) : Ref<SceneObject>();
}

void KickHandler::Deinitialize()
{
	if (!initialized)
		return;
	initialized = kickData.isValid = mKickImpulseWasUpdated = false;
	if (ballCA)
		ballCA->OnCollision.Remove(*this, &KickHandler::HandleBallBounce);
	flickInterpreter->Deinitialize();
	AimControlManager::DisableTrajectory();							// the next free kick may wait before its second is over
}

void KickHandler::HandleOnFlickStart()
{
	mIsLate = stopNewKicks;
	if (!initialized || mIsLate)									// the ball flies on as it was kicked
		return;
	bounced = kicked = false;
	kickElapsedTime = 0.0f;
	currentCurlForce = {};
	mSampleBefore = mSampleNow = std::nullopt;
	OnFlickStart();
}

void KickHandler::HandleOnCurlDataUpdated(CurlData inCurl)
{
	if (initialized && !mIsLate)
		currentCurlForce = {inCurl.curlForce.x, inCurl.curlForce.y, 0.0f};
}

void KickHandler::HandleOnKickFlickContinue(const FlickData& inData)
{
	if (OnKickScrubUpdate.pHasListeners() && !inData.unfilteredDataPoints.empty())
		OnKickScrubUpdate((inData.unfilteredDataPoints.back()->viewportPos.y - inData.unfilteredDataPoints.front()->viewportPos.y) / flickInterpreter->maxSwipeDistance);
}

static Routine HideReticle(float inDelay)
{
	co_await Seconds{inDelay};
	AimControlManager::DisableTrajectory();
}

void KickHandler::HandleOnKick(const KickData& inData)
{
	if (!initialized || stopNewKicks)
		return;
	kickData = inData;
	if (debugKickInfo)
		debugAsError ? TDDebug::LogError(kickData.ToString()) : TDDebug::LogWarning(kickData.ToString());
	if (autoKick)
		return ApplyKickImpact();
	if (!OnKickDataReady.pHasListeners())
		return;
	OnKickDataReady(kickData);
	StartRoutine(HideReticle(mReticleHideDelay));
}

void KickHandler::Kick(Vec3 inWorldTarget, Vec3 inCurl)
{
	stopNewKicks = false;
	HandleOnFlickStart();
	currentCurlForce = inCurl;
	HandleOnKick({nullptr, true, inWorldTarget, {}});
}

Vec3 KickHandler::GetKickImpulseFor(Vec3 inTarget) const
{
	const Flight::Range range = ballInAir ? Flight::Range{minNormalHeaderDistance, maxNormalHeaderDistance} : Flight::Range{minNormalKickDistance, maxNormalKickDistance};
	return Flight::LaunchVelocity(ball ? ball->pPosition() : playerPos, inTarget, Physics::pGravity(), range, ballInAir);
}

void KickHandler::UpdateKickImpulse(Vec3 inVelocity)
{
	kickImpulse = inVelocity;
	mKickImpulseWasUpdated = true;
}

void KickHandler::ApplyKickImpact()
{
	if (!initialized)
		return;
	bounced = false;
	ball->pKinematic(false);
	kickElapsedTime = 0.0f;
	if (!mKickImpulseWasUpdated)
		AimControlManager::UpdateKickImpulseWrtAccuracyForTarget(kickData.worldTarget);
	ball->pVelocity(kickImpulse);
	kicked = true;
	ExtraBalls::KickAll(kickImpulse);
	UpdatePredictionRecord();
	OnKickImpactApplied(kickImpulse);
}

void KickHandler::Step()
{
	if (initialized && kicked && !bounced && ball && ball->pObject().pActiveInTree())		// who gives up takes it out of the air
		Fly();
	else
		RestoreTime();
}

void KickHandler::RestoreTime() const
{
	if (PauseManager::IsTimeScaleBy(this))							// else it is somebody else's slow motion
		PauseManager::pTimeScale(1.0f);
}

void KickHandler::Fly()
{
	constexpr float step = Time::cPhysicsStep;
	kickElapsedTime += step;
	const Vec3 axis = Flight::CurlAxis(currentCurlForce.x, curlMaxForceX) * Flight::CurlFade(curlRampDownDuration, kickElapsedTime);
	const Vec3 curl = axis.Cross(ball->pVelocity()) * step;
	if (!ball->pKinematic())
	{
		ExtraBalls::CurlAll(curl);
		PauseManager::pTimeScale(slowBallTime, this);
		ball->pVelocity(ball->pVelocity() + curl);
	}
	UpdatePredictionRecord();
	if (mBallMesh && axis != Vec3{})
		mBallMesh->pTransform().Turn(axis, ball->pVelocity().Length() * step * displayBallSpinScale * axis.Length(), Space::World);
}

void KickHandler::HandleBallBounce(const Contact&, SceneObject&)
{
	if (bounced || BurningBall::Burns())
		return;
	if (Distance(ball->pPosition(), playerPos) > ballDistanceBounceThreshold)
	{
		bounced = true;
		OnBallBounce();
	}
}

void KickHandler::UpdatePredictionRecord()
{
	mSampleBefore = mSampleNow;
	mSampleNow = ball->pVelocity() == Vec3{} ? std::nullopt : std::optional(Flight::Sample{ball->pPosition(), ball->pVelocity()});
}

std::optional<Vec3> KickHandler::GetPredictedWorldTarget(const Plane& inTargetPlane) const
{
	return mSampleBefore && mSampleNow ? Flight::Crossing(inTargetPlane, *mSampleBefore, *mSampleNow, Physics::pGravity()) : std::nullopt;
}

KickHandler::NaturalDirection KickHandler::GetNaturalDirection(Vec2 inHeading, bool inUpDownLeftRightOnly)
{
	using enum NaturalDirection;
	static constexpr NaturalDirection directions[3][3] = {{DownLeft, Left, UpLeft}, {Down, None, Up}, {DownRight, Right, UpRight}};
	const auto third = [](float inValue) { return inValue > 0.25f ? 2 : inValue < -0.25f ? 0 : 1; };
	const Vec2 heading = inHeading.Normalised();
	const int across = third(heading.x);
	if (inUpDownLeftRightOnly && across != 1)
		return across == 2 ? Right : Left;
	return directions[across][third(heading.y)];
}
