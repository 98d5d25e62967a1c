#include "gameplay/input/SwipeTracker.h"

#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/input/FlickTracker.h"
#include "platform/core/Service.h"
#include "platform/render/Camera.h"
#include "platform/render/Trail.h"

REGISTER(SwipeTracker)

namespace
{
	struct Trails
	{
		Ref<SwipeTracker> mInstance;
		bool mRunUpdate = true;
		bool mIsRendering = false;
	};

	constexpr float cTrailDepth = 5.0f;								// metres in front of the camera
}

Ref<SwipeTracker> SwipeTracker::Instance()			{ return State<Trails>().mInstance; }
bool SwipeTracker::pIsTrailRendering()				{ return State<Trails>().mIsRendering; }
bool SwipeTracker::pRunUpdate()						{ return State<Trails>().mRunUpdate; }
void SwipeTracker::pRunUpdate(bool inRun)			{ State<Trails>().mRunUpdate = inRun; }
bool SwipeTracker::pShowTrail()						{ return Instance() && Instance()->mShowTrail; }

void SwipeTracker::pShowTrail(bool inShow)
{
	if (const Ref<SwipeTracker> tracker = Instance())
	{
		tracker->mShowTrail = inShow;
		if (inShow)
			tracker->mTrailWasCleared = false;
	}
}

Ref<FlickInterpreter> SwipeTracker::pFlickInterpreter()
{
	return Instance() ? Instance()->mFlickInterpreter : Ref<FlickInterpreter>();
}

void SwipeTracker::DisableTrail()
{
	State<Trails>().mIsRendering = false;
	if (const Ref<SwipeTracker> tracker = Instance())
	{
		tracker->mTrailWasCleared = true;
		tracker->swipeIntial = true;
		if (tracker->mTrailRenderer)
			tracker->mTrailRenderer->Clear();
	}
}

void SwipeTracker::Created()
{
	State<Trails>().mInstance = *this;
	mTrailRenderer = Get<Trail>();
	mFlickInterpreter = Above<FlickInterpreter>();
}

void SwipeTracker::Frame()
{
	if (!Camera::pMain() || !pRunUpdate() || !mFlickInterpreter)
		return;
	if (!mShowTrail)
	{
		if (!mTrailWasCleared)
			DisableTrail();
		return;
	}
	if (mFlickInterpreter->IsTracking() && mFlickInterpreter->pCurrentFlickState() != FlickInterpState::Idle)
		FollowFinger();
	else if (!mFlickInterpreter->pHasValidViewportHeading())
		DisableTrail();
}

void SwipeTracker::FollowFinger()
{
	mTrailWasCleared = false;
	if (mFlickInterpreter->pCurrentFlickState() == FlickInterpState::PreKickImpact)
	{
		const Vec2 finger = mFlickInterpreter->pFlickTracker()->LastTouchPos();
		const bool first = std::exchange(swipeIntial, false);
		if (first && mTrailRenderer)								// or the ribbon streaks from where the last swipe ended
			mTrailRenderer->pEnabled(false);
		pTransform().pPosition(Camera::pMain()->ScreenToWorld({finger.x, finger.y, cTrailDepth}));
		if (first && mTrailRenderer)
			mTrailRenderer->pEnabled(true);
	}
	State<Trails>().mIsRendering = true;
}
