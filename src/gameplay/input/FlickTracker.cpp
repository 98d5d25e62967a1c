#include "gameplay/input/FlickTracker.h"

#include "framework/log/TDDebug.h"
#include "gameplay/input/SwipeTracker.h"
#include "platform/core/Screen.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"

REGISTER(FlickTracker)

static constexpr float cMoving = 1.0f;								// inches a second; a slower finger rests

float FlickTracker::DPI()
{
	return Input::pDotsPerInch();
}

void FlickTracker::Initialize(Ref<Camera> inCamera, Vec3 inBallKickPos)
{
	cam = inCamera ? inCamera : Camera::pMain();
	ballKickPos = inBallKickPos;
	flickStarted = mSwpiedThroughBall = false;
	initialized = true;
}

void FlickTracker::Deinitialize()
{
	initialized = mSwpiedThroughBall = flickStarted = false;
	currentFlickData = nullptr;
}

Vec3 FlickTracker::GetBallViewPortPos() const
{
	const Vec3 place = cam->WorldToViewport(ballKickPos);
	return {place.x, place.y, 0.0f};
}

Vec3 FlickTracker::DeviceScreenToCameraViewport(const Camera& inCamera, Vec3 inScreen)
{
	const Rect pixels = inCamera.pPixels();
	const Vec2 screen = Screen::pSize();
	return inCamera.ScreenToViewport({inScreen.x * pixels.mWidth / screen.x, inScreen.y * pixels.mHeight / screen.y, inScreen.z});
}

void FlickTracker::Frame()
{
	if (!initialized || !cam)
		return;
	UpdateTouchData();
	Track();
}

/// Whoever is called away in the middle of a swipe hasn't shot.
void FlickTracker::AppFocused(bool inFocused)
{
	if (!inFocused && flickStarted)
		Drop();
}

/// The swipe comes to nothing.
void FlickTracker::Drop()
{
	flickStarted = false;
	SwipeTracker::DisableTrail();
}

/// A swipe stays with its finger: a second one on the screen neither bends nor prolongs it. But a thumb that only rests there
/// leaves it to the other.
const Touch* FlickTracker::FindFinger() const
{
	const float least = cMoving * DPI() * Time::pRealStep();
	const auto moves = [&](const Touch& t) { return t.mDelta.Length() >= least; };
	const Touch* own = nullptr;
	const Touch* moving = nullptr;
	for (const Touch& touch : Input::pTouches())
	{
		if (touch.mOnWidget)
			continue;
		if (flickStarted ? touch.mId == mTouchId : !own)
			own = &touch;
		if (!moving && moves(touch))
			moving = &touch;
	}
	return own && moving && !moves(*own) ? moving : own;
}

void FlickTracker::UpdateTouchData()
{
	const Touch* finger = FindFinger();
	if (!finger)
	{
		touchState = TouchState::None;
		_lastTouchPos = {};
		return;
	}
	touchState = TouchState::Touching;								// in the frame of its release, too
	if (flickStarted && finger->mId != mTouchId)
		Drop();
	mTouchId = finger->mId;
	mInitialTouchPos = finger->mStart;
	_lastTouchPos = finger->mPosition;
}

void FlickTracker::Track()
{
	const Vec3 ball = GetBallViewPortPos();
	if (touchState == TouchState::None)
	{
		if (!flickStarted)
			return;
		flickStarted = false;
		const auto finished = currentFlickData;
		finished->isComplete = mSwpiedThroughBall;
		TDDebug::Log("FlickTracker.EndFlick");
		OnSwipeComplete(finished);
		if (!mSwpiedThroughBall)
			SwipeTracker::DisableTrail();
		return;
	}

	const Vec3 start = ball - DeviceScreenToCameraViewport(*cam, {mInitialTouchPos.x, mInitialTouchPos.y, 0.0f});
	if (!flickStarted)
	{
		if (!IsInBand(start))
			return;
		currentFlickData = std::make_shared<FlickData>();
		flickStarted = true;
		OnSwipeStart();
	}

	const Vec3 viewport = DeviceScreenToCameraViewport(*cam, {_lastTouchPos.x, _lastTouchPos.y, 0.0f});
	const auto isOnBall = [&](Vec3 inOffset) { return IsInBand(inOffset) && std::abs(inOffset.x) <= mFlickStartPadding.x; };
	if (!mSwpiedThroughBall && (isOnBall(start) || isOnBall(ball - viewport)))		// it may have gone down a moment before the kicker was ready
	{
		mSwpiedThroughBall = true;
		SwipeTracker::pShowTrail(true);
	}

	AddSample({viewport.x, viewport.y, 0.0f});
	const auto current = currentFlickData;							// a listener may end the shot
	if (!OnSwipeContinue.pHasListeners())
		TDDebug::Log("No Listener - FlickTracker.ContinueFlick");
	OnSwipeContinue(current);
	current->numNewDataPointsSinceLastContinue = 0;
}

void FlickTracker::AddSample(Vec3 inViewport)
{
	FlickData& data = *currentFlickData;
	const auto sample = std::make_shared<FlickDataPoint>(FlickDataPoint{{_lastTouchPos.x, _lastTouchPos.y, 0.0f}, inViewport});
	if (data.dataPoints.empty() || Distance(data.LastScreenPos().XY(), _lastTouchPos) >= minDataPointDistance * DPI())
	{
		data.dataPoints.push_back(sample);
		data.numNewDataPointsSinceLastContinue = 1;
	}
	data.unfilteredDataPoints.push_back(sample);
	data.duration += Time::pStep();
}
