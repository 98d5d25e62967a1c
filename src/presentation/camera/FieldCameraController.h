#pragma once

#include "gameplay/scenario/MatchCamera.h"
#include "platform/core/Curve.h"
#include "player/configuration/records/MatchTypes.h"

class Body;
class Camera;
class FieldCameraLookRotation;
class PrototypePlayer;

/// How the camera flies over a stage before its first shot.
struct StageCameraRecord
{
	struct Keyframe
	{
		Vec3 position;
		Vec3 rotation;												// degrees
		DESCRIBE(Keyframe, position, rotation)
	};
	std::vector<Keyframe> matchIntroKeyframes;						// where it starts, and what it bends towards
	float matchIntroDuration = 1.0f;								// seconds
	float curveAcceleration = -0.2f;								// -1 to 1: eases out or in

	DESCRIBE(StageCameraRecord, matchIntroKeyframes, matchIntroDuration, curveAcceleration)
};

/// The match camera: frames the kicker while a shot is prepared, holds still while the player aims, follows the ball.
class FieldCameraController : public MatchCamera
{
public:
	Event<> OnPreKickUnlockedStart;
	Callback<> OnFieldCameraEnable;

	void SetState(State inState) override;
	void SetupCamera(Stage inStage);								// to the start of the stage's intro

	// For authors: the two keyframes of a stage's intro, to markers that can be moved about, and back.
	void PushToDebugMatchIntroKeyframes(int inStage);
	void PullFromDebugMatchIntroKeyframes(int inStage);

	struct KickFramePose { Vec3 mPosition, mEulerAngles; };
	/// Where the kick frame stands for another target than the kicker's spine.
	KickFramePose GetPrekickLockedStateForTarget(Vec3 inTarget, Vec3 inGhostBallPos) const;

protected:
	void Started() override;
	void Enabled() override;
	void Disabled() override;
	void AfterFrame() override;

private:
	Routine MatchIntro(Stage inStage);
	void StartMatchIntro(Stage inStage);
	void StartPreKickUnlocked();
	void StartPreKickLocked();
	void StartPostKick();
	void SetupLookAt(bool inStart);
	void HandleMatchEnded();
	void HandleStageLoaded()										{ mMatchEnded = false; }
	void HandlePostCollision(SceneObject&);

	const StageCameraRecord* RecordOf(Stage inStage) const;
	Pose KickFrame(Vec3 inTarget, Vec3 inGhostBallPos) const;
	Pose KickCameraPose() const;
	void PreKickUpdate();
	void PostKickUpdate();
	void FollowBall();
	Ref<PrototypePlayer> Player() const;
	float GoalTop() const;

	Ref<SceneObject> m_goal;
	Ref<SceneObject> m_debugMatchIntroKeyframe0, m_debugMatchIntroKeyframe1;
	float m_kickCameraPitch = 0.0f;									// degrees, positive looks down
	float _FreeKick_CameraPitch = 4.0f;								// in the mini-game
	Vec3 m_kickCameraOffset;										// from the ball: right, up, towards the goal
	Vec3 m_framingBallWeight;										// 0: the kicker's spine, 1: the ball, for each axis
	float _CamSmoothSpeed = 1.0f, _InitialSpeed = 1.0f;				// most and gain of the speed with which it follows, per second
	float _CameraStopDistance = 10.0f;								// metres from the goal
	float _EaseinPower = 0.5f;										// turn towards the ball after a goal, per second
	float _ShakeOffset = 0.5f;										// metres, when the ball hits a post
	float _GoalHeightOffset = 5.0f;
	std::vector<StageCameraRecord> m_stageCameraRecords;			// by stage
	Ref<FieldCameraLookRotation> mLookRotation;

	bool mMatchEnded = false;
	Pose mMatKickCamLocked;											// the kick frame while the player aims
	Ref<Body> mBall;												// that is followed after the kick
	Vec3 mPostKickOffsetFromBall;
	float mPostCamSmoothSpeed = 0.0f;
	float mJoltLeft = 0.0f;											// part of the time after a hit against the post
	Vec3 mJolt;														// on top of the followed position
	RoutineHandle mIntro;

	DESCRIBE(FieldCameraController, BASE(MatchCamera), m_goal, m_debugMatchIntroKeyframe0, m_debugMatchIntroKeyframe1, m_kickCameraPitch, _FreeKick_CameraPitch,
			 m_kickCameraOffset, m_framingBallWeight, _CamSmoothSpeed, _InitialSpeed, _CameraStopDistance, _EaseinPower, _ShakeOffset, _GoalHeightOffset,
			 m_stageCameraRecords, mLookRotation)
};
