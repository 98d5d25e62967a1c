#pragma once

#include "ui/panels/ScreenParts.h"

class Material;
class ParticleFlow;
class Renderer;
class Sprite;

/// The screen of the drag-to-aim style: a ball control that is pulled back from the ball like a slingshot, and a marker that
/// moves to the opposite side of the goal. Places are those of the UI world unless they are called pixels.
class ControlUI : public Component
{
public:
	Event<> OnClickAreaSelected;									// a double tap on the play area

	void	Show()													{ pObject().pActive(true); }
	void	Hide()													{ pObject().pActive(false); }
	void	InitGhostballScreenPosition(Vec3 inGhostBallPosition);	// in the world
	void	InitControl();
	void	Setup3DBall(const Renderer& inBall, Vec3 inEulerAngles);
	void	SetupDelayTimer();
	void	SetKickDelay(float inDelay, float inMaxDelay);
	void	SetAimAndBallControlState(bool inState);
	void	SetClickAreaState(bool inState)							{ ShowPart(clickArea, inState); }
	void	ShowAim(bool inShow)									{ ShowPart(_Aim, inShow); }

	Vec3	pAimScreenPosition() const;								// pixels
	Vec3	pBallToGhostBallUIPosition() const;
	bool	pCanMouseUp() const										{ return mCanMouseUp; }		// the pointer has moved far enough
	bool	pLockInitialPosition() const							{ return mLockPosition; }	// the control stays on the ball
	void	pLockInitialPosition(bool inLock)						{ mLockPosition = inLock; }

	/// Where the control stands for a pointer below the ball, and whether that counts as an aim. It stays in a box below the
	/// ball, and slides along its edge when the pointer is outside in one direction only.
	struct Pull
	{
		Vec2 mPlace;												// from the ball
		bool mIsValid = false;
	};
	static Pull	Pulled(Vec2 inPointer /* from the ball */, Vec2 inMoved /* since the last frame */, Vec2 inMost);
	/// The point of the goal's plane that a pull aims at. Most of the goal means its half width and height with what lies beyond.
	static Vec3	AimOf(Vec2 inPull, Vec2 inMost, Vec2 inMostOfGoal);

protected:
	void	Created() override;
	void	Frame() override;

private:
	void	OnControlBall(SceneObject& inControl, bool inPressed);
	void	OnBallLoaded(const std::vector<AssetOf<Material>>& inBallMaterials);
	void	ControlBall(Vec2 inMoved);
	void	OnAdjustingAimDone();
	void	HandleOnDoubleClick(SceneObject&)						{ OnClickAreaSelected(); }
	void	ShowConnector(bool inShow);
	void	FaceConnector();

	Ref<SceneObject> _Aim, _BallControl, clickArea;
	Ref<Sprite> _ShotDelayTimer;
	Color _ShotDelayTimerStartColor, _ShotDelayTimerMidColor, _ShotDelayTimerEndColor;
	Ref<Renderer> _BallRenderer3D;
	Vec3 _BallPositionOffset3D;										// degrees
	Ref<ParticleFlow> _BallControlConnectorParticles;
	float _ColorLerpThresold = 0.5f, _ColorLerpMidThresold = 0.5f, _ColorLerpThresoldCompletion = 0.75f;
	float _AimProximityOffset = 2.5f, _AimYProximityOffset = 1.2f;	// metres beyond the goal's half width and height
	float _MaxXDragThreshold = 160.0f, _MaxYDragThreshold = 240.0f;	// units
	float mMinDistanceToShoot = 15.0f;								// pixels

	Vec3 mGhostBallUIPosition, mGhostBallPositionOnInit;
	Vec2 mInitialMousePos, mLastMousePosition;						// pixels
	bool mCanShoot = false, mCanMouseUp = false, mLockPosition = false;

	DESCRIBE(ControlUI, _Aim, _BallControl, clickArea, _ShotDelayTimer, _ShotDelayTimerStartColor, _ShotDelayTimerMidColor, _ShotDelayTimerEndColor, _BallRenderer3D,
			 _BallPositionOffset3D, _BallControlConnectorParticles, _ColorLerpThresold, _ColorLerpMidThresold, _ColorLerpThresoldCompletion, _AimProximityOffset,
			 _AimYProximityOffset, _MaxXDragThreshold, _MaxYDragThreshold, mMinDistanceToShoot)
};
