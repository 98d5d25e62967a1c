#pragma once

#include "player/configuration/records/MatchTypes.h"
#include "presentation/camera/SpectatorCameraBase.h"

class Camera;

/// Where a spectator stands in a stage.
struct CameraPositions
{
	struct Markers
	{
		Ref<SceneObject> _CenterMarker, _LeftMarker, _RightMarker;
		DESCRIBE(Markers, _CenterMarker, _LeftMarker, _RightMarker)
	};
	Stage _Stage = Stage::None;
	Markers _Markers;
	Vec3 _GoaliePerspectivePos;										// as seen from the goalkeeper

	DESCRIBE(CameraPositions, AS_NAME(_Stage), _Markers, _GoaliePerspectivePos)
};

/// Creeps towards the pitch, then drifts to one side and turns after the ball, until that has passed it. Can also look through
/// the goalkeeper's eyes.
class PlayerPerspectiveSpectatorCamera : public SpectatorCameraBase
{
public:
	Callback<> OnSpectatorCamEnable;

	void	Init();
	void	AdjustPositionAccordingToPlayer(Vec3 inPlayerPos, float inGoalHalfWidth, float inTurnDuration /* seconds of the drift */);
	void	SetGoaliePosition(Ref<SceneObject> inGoalie);			// stands on the goalkeeper from now on
	void	ResetParent()											{ pObject().SetParent(mOriginalParent); }
	void	SetLookAtTarget(Ref<SceneObject> inTarget)				{ mLookAtTarget = inTarget; }

	bool	pStartInitialMovement() const							{ return mAllowToFollowBall; }
	void	pStartInitialMovement(bool inMoves)						{ mAllowToFollowBall = inMoves; }
	void	pBallKicked(bool inKicked)								{ mBallKicked = inKicked; }		// it stops moving
	void	ResetElapsedTimer()										{ mElapsedTime = 0.0f; }

	// Whether kicker, wall and ball are seen.
	void	EnableCullingMaskForPlayerAndDefender();
	void	DisableCullingMaskForPlayerAndDefender();
	void	RemoveCullingMaskForPlayerAndDefender();				// a moment later

	DESCRIBE(PlayerPerspectiveSpectatorCamera, BASE(SpectatorCameraBase), _FollowBall, _CameraPositions, mOriginalParent, mTurnDuration)

protected:
	void	Created() override;
	void	Enabled() override										{ OnSpectatorCamEnable(); }
	void	Frame() override;

private:
	void	Move();
	void	Turn();

	bool _FollowBall = true;										// kept for authors
	std::vector<CameraPositions> _CameraPositions;
	Ref<SceneObject> mOriginalParent;
	float mTurnDuration = 11.0f;

	Ref<Camera> mCamera;
	Ref<SceneObject> mLookAtTarget;
	bool mAllowToFollowBall = false, mBallKicked = false;
	float mElapsedTime = 0.0f;										// of the creeping, then of the drift
	float mForwardThrust = 0.0f, mSideThrust = 0.0f;				// z and x that it moves to
	Vec3 mInitialPosition;
	Vec3 mCameraLookAtBeforeBallKick;								// direction
};
