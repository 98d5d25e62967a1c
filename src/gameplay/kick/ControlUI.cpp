#include "gameplay/kick/ControlUI.h"

#include "avatar/articles/BallData.h"
#include "gameplay/kick/AimControlManager.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiListener.h"
#include "ui/motion/ParticleFlow.h"

REGISTER(ControlUI)

static Vec3 OnScreenPlane(Vec3 inPixels)
{
	const Vec3 place = Ui::pCamera()->ScreenToWorld(inPixels);
	return {place.x, place.y, 0.0f};
}

static void Place(const Ref<SceneObject>& inObject, Vec3 inPlace)
{
	if (inObject)
		inObject->pTransform().pPosition(inPlace);
}

ControlUI::Pull ControlUI::Pulled(Vec2 inPointer, Vec2 inMoved, Vec2 inMost)
{
	const bool inX = std::abs(inPointer.x) <= inMost.x, inY = std::abs(inPointer.y) <= inMost.y;
	return {{std::clamp(inPointer.x, -inMost.x, inMost.x), std::clamp(inPointer.y, -inMost.y, inMost.y)},
			(inX && inY) || (inX && inMoved.x != 0.0f) || (inY && inMoved.y != 0.0f)};
}

Vec3 ControlUI::AimOf(Vec2 inPull, Vec2 inMost, Vec2 inMostOfGoal)
{
	return {-std::clamp(inPull.x / inMost.x, -1.0f, 1.0f) * inMostOfGoal.x, Clamp01(std::abs(inPull.y) / inMost.y) * inMostOfGoal.y, 0.0f};
}

// Set-up -------------------------------------------------------------------------------------------------------------

void ControlUI::Created()
{
	if (_BallControl)
		UiListener::Of(*_BallControl).OnPress.Add(*this, &ControlUI::OnControlBall);
	if (clickArea)
		UiListener::Of(*clickArea).OnDoubleClick.Add(*this, &ControlUI::HandleOnDoubleClick);
	BallData::OnBallLoad().Add(*this, &ControlUI::OnBallLoaded);
}

void ControlUI::OnBallLoaded(const std::vector<AssetOf<Material>>& inBallMaterials)
{
	if (_BallRenderer3D)
		_BallRenderer3D->SetMaterials(inBallMaterials);
}

void ControlUI::InitGhostballScreenPosition(Vec3 inGhostBallPosition)
{
	const Ref<Camera> eye = Camera::pMain();
	mGhostBallUIPosition = OnScreenPlane(eye ? eye->WorldToScreen(inGhostBallPosition) : Vec3{});
}

void ControlUI::InitControl()
{
	mCanMouseUp = mCanShoot = false;
	Place(_BallControl, mGhostBallUIPosition);
	mGhostBallPositionOnInit = mGhostBallUIPosition;
	ShowConnector(true);
	SetAimAndBallControlState(true);
}

void ControlUI::Setup3DBall(const Renderer& inBall, Vec3 inEulerAngles)
{
	if (!_BallRenderer3D)
		return;
	_BallRenderer3D->SetMaterials(inBall.SharedMaterials());
	_BallRenderer3D->pTransform().pEuler(inEulerAngles + _BallPositionOffset3D);
	_BallRenderer3D->pObject().pActive(false);
}

void ControlUI::SetAimAndBallControlState(bool inState)
{
	ShowPart(_ShotDelayTimer, inState);
	ShowPart(_BallControl, inState);
	ShowAim(inState);
}

void ControlUI::ShowConnector(bool inShow)
{
	ShowPart(_BallControlConnectorParticles, inShow);
}

void ControlUI::FaceConnector()
{
	if (!_BallControlConnectorParticles)
		return;
	Place(_BallControlConnectorParticles->_EndPoint, mGhostBallUIPosition);
	_BallControlConnectorParticles->FaceTowardsTarget();
}

// The time that is left for the shot ---------------------------------------------------------------------------------

void ControlUI::SetupDelayTimer()
{
	if (!_ShotDelayTimer)
		return;
	_ShotDelayTimer->pFillAmount(1.0f);
	_ShotDelayTimer->pColor(_ShotDelayTimerStartColor);
	_ShotDelayTimer->pTransform().pPosition(mGhostBallUIPosition);
	_ShotDelayTimer->pObject().pActive(true);
}

void ControlUI::SetKickDelay(float inDelay, float inMaxDelay)
{
	if (!_ShotDelayTimer)
		return;
	_ShotDelayTimer->pFillAmount(inDelay > 0.0f && inMaxDelay > 0.0f ? inDelay / inMaxDelay : 0.0f);
	const float left = _ShotDelayTimer->pFillAmount();
	const auto part = [&](float inFrom) { return (inFrom - left) / (inFrom * _ColorLerpThresoldCompletion); };
	if (left <= _ColorLerpThresold)
		_ShotDelayTimer->pColor(Blend(_ShotDelayTimerMidColor, _ShotDelayTimerEndColor, part(_ColorLerpThresold)));
	else if (left <= _ColorLerpMidThresold)
		_ShotDelayTimer->pColor(Blend(_ShotDelayTimerStartColor, _ShotDelayTimerMidColor, part(_ColorLerpMidThresold)));
	else
		_ShotDelayTimer->pColor(_ShotDelayTimerStartColor);
}

// The pull -----------------------------------------------------------------------------------------------------------

Vec3 ControlUI::pAimScreenPosition() const
{
	return _Aim ? Ui::pCamera()->WorldToScreen(_Aim->pTransform().pPosition()) : Vec3{};
}

Vec3 ControlUI::pBallToGhostBallUIPosition() const
{
	return _BallControl ? _BallControl->pTransform().pPosition() - mGhostBallUIPosition : Vec3{};
}

void ControlUI::OnControlBall(SceneObject&, bool inPressed)
{
	AimControlManager::ControlBall(inPressed);
	ShowConnector(inPressed);
	ShowPart(_BallRenderer3D, inPressed);
}

void ControlUI::Frame()
{
	const Vec2 pointer = Input::pPointer(), moved = pointer - mLastMousePosition;
	if (Input::PointerDown())
	{
		mInitialMousePos = pointer;
		mCanMouseUp = false;
	}
	else if (Input::PointerHeld() && AimControlManager::ControlBall())
	{
		mCanMouseUp |= Distance(pointer, mInitialMousePos) >= mMinDistanceToShoot;
		ControlBall(moved);
	}
	mLastMousePosition = pointer;
	if (Input::PointerUp() && mCanMouseUp && std::exchange(mCanShoot, false))
		OnAdjustingAimDone();

	if (!mLockPosition)
		return;
	if (_ShotDelayTimer)
		_ShotDelayTimer->pTransform().pPosition(mGhostBallUIPosition);
	FaceConnector();
	if (!AimControlManager::ControlBall())
		Place(_BallControl, mGhostBallUIPosition);
}

void ControlUI::ControlBall(Vec2 inMoved)
{
	if (AimControlManager::pBallControlWasPositioned())
		return;
	const Vec2 most{_MaxXDragThreshold, _MaxYDragThreshold};
	const Vec3 pointer = OnScreenPlane({Input::pPointer().x, Input::pPointer().y, 0.0f});
	if (const Vec2 pull = (pointer - mGhostBallUIPosition).XY(); pull.y < 0.0f)
	{
		const Pull pulled = Pulled(pull, inMoved, most);
		Place(_BallControl, mGhostBallUIPosition + Vec3{pulled.mPlace.x, pulled.mPlace.y, 0.0f});
		mCanShoot |= pulled.mIsValid;
	}
	if (_BallControlConnectorParticles)
	{
		FaceConnector();
		if (!_BallControlConnectorParticles->IsPlaying())
			_BallControlConnectorParticles->PlayParticles();
	}

	const Vec2 fromStart = (pointer - mGhostBallPositionOnInit).XY();
	const Ref<Camera> eye = Camera::pMain();
	if (fromStart.y > 0.0f || !eye)
		return;
	const Vec2 mostOfGoal{AimControlManager::pGoalHalfWidth() + _AimProximityOffset, AimControlManager::pGoalHeight().y + _AimYProximityOffset};
	Place(_Aim, OnScreenPlane(eye->WorldToScreen(AimOf(fromStart, most, mostOfGoal))));
}

void ControlUI::OnAdjustingAimDone()
{
	SetAimAndBallControlState(false);
	ShowAim(true);													// until the swipe
	AimControlManager::ControlBall(false);
	AimControlManager::pBallControlWasPositioned(true);
	mLockPosition = false;
}
