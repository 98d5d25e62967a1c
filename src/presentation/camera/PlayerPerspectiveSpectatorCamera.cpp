#include "presentation/camera/PlayerPerspectiveSpectatorCamera.h"

#include "gameplay/scenario/Occasion.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

REGISTER(PlayerPerspectiveSpectatorCamera)

static constexpr float cCreeping = 4.0f;							// game seconds for one metre

static uint32_t PlayerLayers()										{ return Layers::Mask("Player", "Defender", "Ball"); }

void PlayerPerspectiveSpectatorCamera::Created()
{
	mCamera = Get<Camera>();
}

void PlayerPerspectiveSpectatorCamera::Init()
{
	mElapsedTime = 0.0f;
	mAllowToFollowBall = mBallKicked = false;
	ResetParent();
	EnableCullingMaskForPlayerAndDefender();
}

// Where it stands ----------------------------------------------------------------------------------------------------

void PlayerPerspectiveSpectatorCamera::AdjustPositionAccordingToPlayer(Vec3 inPlayerPos, float, float inTurnDuration)
{
	Transform& self = pTransform();
	mTurnDuration = inTurnDuration;
	const auto place = std::ranges::find(_CameraPositions, Occasion::Now().mStage, &CameraPositions::_Stage);
	if (place != _CameraPositions.end())
	{
		const CameraPositions::Markers& markers = place->_Markers;
		self.pPose(markers._CenterMarker->pTransform().pPose());
		mSideThrust = (Random::Value() >= 0.5f ? markers._LeftMarker : markers._RightMarker)->pTransform().pPosition().x;
	}
	self.pEuler({self.pEuler().x, Quat::Look(inPlayerPos - self.pPosition()).Euler().y, 0.0f});
	mInitialPosition = self.pPosition();
	mForwardThrust = mInitialPosition.z + 1.0f;
}

void PlayerPerspectiveSpectatorCamera::SetGoaliePosition(Ref<SceneObject> inGoalie)
{
	pObject().SetParent(inGoalie);
	pTransform().pLocalRotation({});
	for (const CameraPositions& place : _CameraPositions)
		if (place._Stage == Occasion::Now().mStage)
			pTransform().pLocalPosition(place._GoaliePerspectivePos);
}

// How it watches -----------------------------------------------------------------------------------------------------

void PlayerPerspectiveSpectatorCamera::Frame()
{
	if (mAllowToFollowBall && !mBallKicked)
		Move();
	if (mLookAtTarget)
		Turn();
}

void PlayerPerspectiveSpectatorCamera::Move()
{
	Vec3 place = pTransform().pPosition();
	if (mElapsedTime < cCreeping && mInitialPosition.z != mForwardThrust)
	{
		place.z = Blend(mInitialPosition.z, mForwardThrust, mElapsedTime / cCreeping);
		mInitialPosition.x = place.x;
		mElapsedTime += Time::pStep();
		if (mElapsedTime >= cCreeping)
		{
			mElapsedTime = 0.0f;
			mInitialPosition.z = mForwardThrust;
		}
	}
	else
	{
		place.x = Blend(mInitialPosition.x, mSideThrust, mTurnDuration > 0.0f ? mElapsedTime / mTurnDuration : 1.0f);
		mElapsedTime += Time::pStep() * 0.5f;
	}
	pTransform().pPosition(place);
}

void PlayerPerspectiveSpectatorCamera::Turn()
{
	const Vec3 toTarget = (mLookAtTarget->pTransform().pPosition() - pTransform().pPosition()).Normalised();
	if (!mBallKicked)
		mCameraLookAtBeforeBallKick = toTarget;
	else if (mCameraLookAtBeforeBallKick.Dot(toTarget) <= 0.0f)		// it has passed
		return;
	const Quat look = Quat::Look(toTarget);
	pTransform().pRotation(BlendNormalised(pTransform().pRotation(), {0.0f, look.y, 0.0f, look.w}, _LookAtSpeed));
}

// What it sees -------------------------------------------------------------------------------------------------------

void PlayerPerspectiveSpectatorCamera::EnableCullingMaskForPlayerAndDefender()
{
	if (mCamera)
		mCamera->pMask(mCamera->pMask() | PlayerLayers());
}

void PlayerPerspectiveSpectatorCamera::DisableCullingMaskForPlayerAndDefender()
{
	if (mCamera)
		mCamera->pMask(mCamera->pMask() & ~PlayerLayers());
}

void PlayerPerspectiveSpectatorCamera::RemoveCullingMaskForPlayerAndDefender()
{
	if (pObject().pActiveInTree())
		CallLater(0.15f, &PlayerPerspectiveSpectatorCamera::DisableCullingMaskForPlayerAndDefender, this);
	else
		DisableCullingMaskForPlayerAndDefender();
}
