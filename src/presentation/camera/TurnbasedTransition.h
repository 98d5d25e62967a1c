#pragma once

#include "avatar/figure/PrototypePlayer.h"
#include "platform/render/Renderer.h"

class AnimationController;
class Camera;

/// Two ways to show a turn of a match against others: the kick with a camera and a ball of its own, and a slow circle about the
/// ball on its way to where it will land.
class TurnbasedTransition : public Component
{
public:
	using PlayerState = PrototypePlayer::PlayerState;

	Event<Ref<Camera>, Quat> OnApproachTransitionEnd;				// the ball's rotation in the world
	Event<> OnApprochCamStarted;
	Event<> OnSlowMotionTransitionEnd;

	/// The controller has a state for each style of kick, named after it. Without one the event never comes.
	void	InitApproachTransition(Vec3 inGhostBallPosition, PlayerState inKickState, std::vector<AssetOf<Material>> inBallMaterials);
	void	DeInitApproachCam();									// ends a circle that runs, too
	void	ResetAnimationState();

	void	StartSlowMotionTransition(Ref<SceneObject> inLookAtTarget, Vec3 inLandPoint);
	void	DeInitSlowMotionCams();

	DESCRIBE(TurnbasedTransition, _ApproachTransitionParent, _ApproachAnimator, _ApproachTransitionCam, _BallRenderer, _ApproachAnimationSpeed,
		_SlowMotionCamera, _SlowMotionTransitionCameras, _CameraLookDuration, _CameraToBallOffset, mInitialCachedCameraFov)

private:
	Routine	WaitForKickClip(PlayerState inKickState);
	Routine	Circle(Ref<SceneObject> inMount, Ref<SceneObject> inTarget);

	Ref<SceneObject> _ApproachTransitionParent;						// of the kick's camera and ball
	Ref<AnimationController> _ApproachAnimator;						// with the whole number "KickState"
	Ref<Camera> _ApproachTransitionCam;
	Ref<Renderer> _BallRenderer;
	float _ApproachAnimationSpeed = 1.3f;
	Ref<Camera> _SlowMotionCamera;
	std::vector<Ref<SceneObject>> _SlowMotionTransitionCameras;		// mounts, each with a child
	float _CameraLookDuration = 2.0f;								// game seconds of the circle
	float _CameraToBallOffset = 5.0f;								// metres behind the ball
	float mInitialCachedCameraFov = 60.0f;							// degrees
};
