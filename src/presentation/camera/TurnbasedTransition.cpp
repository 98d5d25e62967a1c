#include "presentation/camera/TurnbasedTransition.h"

#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"

#include <algorithm>

REGISTER(TurnbasedTransition)

static constexpr const char* cKickState = "KickState";

// The kick -----------------------------------------------------------------------------------------------------------

void TurnbasedTransition::InitApproachTransition(Vec3 inGhostBallPosition, PlayerState inKickState, std::vector<AssetOf<Material>> inBallMaterials)
{
	_BallRenderer->pEnabled(true);
	_BallRenderer->SetMaterials(std::move(inBallMaterials));
	_ApproachTransitionParent->pActive(true);
	_ApproachAnimator->pEnabled(true);
	_ApproachTransitionCam->pFieldOfView(mInitialCachedCameraFov);
	_ApproachTransitionCam->pObject().pActive(true);
	OnApprochCamStarted();

	Transform& rig = _ApproachTransitionParent->pTransform();
	rig.pPosition(inGhostBallPosition);
	rig.LookAt({});
	rig.pLocalEuler({0.0f, rig.pEuler().y, 0.0f});
	ResetAnimationState();
	StartRoutine(WaitForKickClip(inKickState));
}

Routine TurnbasedTransition::WaitForKickClip(PlayerState inKickState)
{
	const std::string state = EnumName(inKickState);
	co_await EndOfFrame{};
	_ApproachAnimator->Set(cKickState, static_cast<int>(inKickState));
	_ApproachAnimator->pSpeed(_ApproachAnimationSpeed);
	co_await Until{[this, state] { return _ApproachAnimator->State().mName == state; }};
	while (_ApproachAnimator->State().mNormalisedTime < 0.99f)
		co_await NextFrame{};
	_ApproachAnimator->pEnabled(false);
	OnApproachTransitionEnd(_ApproachTransitionCam, _BallRenderer->pTransform().pRotation());
}

void TurnbasedTransition::ResetAnimationState()
{
	_ApproachAnimator->Set(cKickState, 0);
}

void TurnbasedTransition::DeInitApproachCam()
{
	StopRoutines();
	_ApproachTransitionCam->pObject().pActive(false);
	_ApproachTransitionParent->pActive(false);
}

// Around the ball ----------------------------------------------------------------------------------------------------

void TurnbasedTransition::StartSlowMotionTransition(Ref<SceneObject> inLookAtTarget, Vec3 inLandPoint)
{
	if (_SlowMotionTransitionCameras.empty())
		return;
	for (const Ref<SceneObject>& mount : _SlowMotionTransitionCameras)
		mount->pActive(false);
	const auto far = [&](const Ref<SceneObject>& inMount) { return Distance(inMount->pTransform().pPosition(), inLandPoint); };
	const Ref<SceneObject> mount = *std::ranges::min_element(_SlowMotionTransitionCameras, {}, far);
	_SlowMotionCamera->pObject().SetParent(mount, Placement::Zero);
	_SlowMotionCamera->pObject().pActive(true);
	mount->pActive(true);
	StartRoutine(Circle(mount, inLookAtTarget));
}

Routine TurnbasedTransition::Circle(Ref<SceneObject> inMount, Ref<SceneObject> inTarget)
{
	constexpr float cTurn = 20.0f, cFollow = 10.0f;					// degrees a second; share of the way to the ball a second
	Transform& mount = inMount->pTransform();
	const float roll = mount.pEuler().z;
	const auto ball = [&] { return inTarget->pTransform().pPosition(); };
	mount.pPosition(ball() + Vec3{0.0f, 1.0f, -_CameraToBallOffset});
	if (!inMount->pChildren().empty())
		inMount->pChildren().front()->pTransform().pLocalPosition({});
	mount.LookAt(ball());
	co_await EndOfFrame{};
	for (float left = _CameraLookDuration;;)
	{
		const float step = Time::pStep();
		mount.Orbit(ball(), Vec3::Up(), cTurn * step);
		const Vec3 heading = BlendNormalised(mount.pRotation(), Quat::Look(ball() - mount.pPosition()), cFollow * step).Euler();
		mount.pEuler({heading.x, heading.y, roll});
		if ((left -= step) <= 0.0f)
			break;
		co_await NextFrame{};
	}
	OnSlowMotionTransitionEnd();
}

void TurnbasedTransition::DeInitSlowMotionCams()
{
	_SlowMotionCamera->pObject().pActive(false);
	for (const Ref<SceneObject>& mount : _SlowMotionTransitionCameras)
		mount->pActive(false);
}
