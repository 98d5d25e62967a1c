#include "career/map/CareerMap.h"
#include "career/map/CareerMapAudioManager.h"
#include "career/map/MapSlot.h"
#include "framework/core/TarrowFSM.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/TweenPosition.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiScreen.h"
#include "ui/motion/Anim3D.h"

#include <numeric>

// How the career map moves: under the finger, to a level, and its tiles -----------------------------------------------

static constexpr float cCentreTime = 0.5f;							// seconds
static constexpr float cArrived = 0.01f;							// metres
static constexpr float cStill = 0.1f;								// of the finger's speed
static constexpr float cUsualFrame = 1.0f / 60.0f;					// seconds; in which the finger's speed is measured

/// Of the finger that went down last: a thumb may rest there.
float CareerMap::FingerX() const
{
	for (const Touch& touch : Input::pTouches())
		if (touch.mId == mFinger)
			return touch.mPosition.x / UiScreen::pPixelsPerUnit();
	return mLastPosition;
}

void CareerMap::HandleOnPressEvent()
{
	mFinger = Ui::pTouchId();
	mLastPosition = FingerX();
	mDeltaPosition = 0.0f;
	mCanDoSmoothLerp = false;
	mTouching = true;
	if (mMapCamera)
	{
		for (const Ref<Tween>& tween : Tween::On(*mMapCamera))		// the finger stops the way to a level
			tween->pEnabled(false);
		mPosition.z = mMapCamera->pTransform().pLocalPosition().z;
	}
}

void CareerMap::HandleOnReleaseEvent()
{
	mCanDoSmoothLerp = std::exchange(mTouching, false);
}

void CareerMap::CheckCameraPositionRangeOnLerp()					{ mPosition.z = std::clamp(mPosition.z, _MinCamPositionOnLerp, _MaxCamPositionOnLerp); }
void CareerMap::CheckCameraPositionRangeOnDrag()					{ mPosition.z = std::clamp(mPosition.z, _MinCamPositionOnDrag, _MaxCamPositionOnDrag); }

void CareerMap::PlaceCamera(Vec3 inPosition)
{
	if (mMapCamera)
		mMapCamera->pTransform().pLocalPosition(inPosition);
}

void CareerMap::AfterFrame()
{
	const float step = Time::pRealStep();
	if (!mMapCamera || step <= 0.0f)
		return;
	if (mTouching)
	{
		const float x = FingerX(), moved = x - std::exchange(mLastPosition, x);
		mDeltaPosition = Blend(mDeltaPosition, moved * cUsualFrame / step, 0.5f);		// some frames bring no new place of the finger
		if (moved == 0.0f)
			return;
		FadeMusic();
		mPosition.z -= moved * _ScrollSpeedFactor * cUsualFrame;
		CheckCameraPositionRangeOnDrag();
		PlaceCamera(mPosition);
	}
	else if (mCanDoSmoothLerp)
	{
		const Vec3 way{0.0f, 0.0f, -mDeltaPosition * _ScrollSpeedFactor * step};
		mPosition += way;
		CheckCameraPositionRangeOnLerp();
		Vec3 next = Blend(mMapCamera->pTransform().pLocalPosition() + way, mPosition, _LerpDecayRate * step);		// eases back from beyond the end
		next.z = std::clamp(next.z, _MinCamPositionOnDrag, _MaxCamPositionOnDrag);
		PlaceCamera(next);
		mDeltaPosition *= std::max(1.0f - _LerpDecayRate * step, 0.0f);
		mCanDoSmoothLerp = std::abs(mDeltaPosition) > cStill || Distance(next, mPosition) > cArrived;
	}
}

// To a level ---------------------------------------------------------------------------------------------------------

void CareerMap::CenterOnMap(int inLevelIndex)
{
	if (!mMapCamera || MapSlots().empty())
		return;
	mTouching = mCanDoSmoothLerp = false;
	const int last = static_cast<int>(std::ssize(MapSlots())) - 1;
	const Ref<MapSlot> slot = MapSlots()[static_cast<size_t>(std::clamp(inLevelIndex, 0, last))];
	if (!slot)
		return;
	mPosition.z = slot->pTransform().pPosition().z;
	CheckCameraPositionRangeOnLerp();
	auto& tween = Tween::Begin<TweenPosition>(*mMapCamera, cCentreTime, mPosition);
	tween._Easing = Easing::EaseInOut;
	tween.OnFinishedOnce.AddOnce(*this, &CareerMap::OnCentered);
	if (_CameraAnim && std::exchange(mPlayCamInAnim, false))		// meanwhile it flies in
		_CameraAnim->Play("In");
}

void CareerMap::OnCentered()										{ FadeMusic(); }

void CareerMap::FadeMusic() const
{
	if (mAudioManager && _MapCamera)
		for (size_t steps = 0; steps <= mCareerStages.size(); ++steps)		// each goes on by one section at most
			mAudioManager->FadeBGMusic(mCareerStages, *_MapCamera);
}

void CareerMap::OnBackClickWithNoDelay()
{
	if (_CameraAnim && !_CameraAnim->IsPlaying("Out"))
		_CameraAnim->Play("Out");
}

// The tiles ----------------------------------------------------------------------------------------------------------

/// They appear one after the other in any order, when the player comes from the main menu; then a wave runs along the row.
Routine CareerMap::PlayWaveOnTiles()
{
	const TarrowFiniteState* previous = TarrowFSM::pInstance() ? TarrowFSM::pInstance()->pPreviousState() : nullptr;
	const std::string appear = previous && previous->name() == States::MainMenu ? "InAnim" : "Freeze";
	const std::vector<Ref<MapSlot>> slots = MapSlots();
	const auto moves = [](const Ref<MapSlot>& inSlot) { return inSlot && inSlot->pAnimator() && !inSlot->pCurrentLevelStanding(); };
	const auto play = [&](const Ref<MapSlot>& inSlot, float inSpeed) {
		if (!moves(inSlot))
			return;
		inSlot->pAnimator()->PlayState(appear);
		inSlot->pAnimator()->pSpeed(inSpeed);
	};
	if (!mDoneWithInAnimations)
	{
		for (const Ref<MapSlot>& slot : slots)
			play(slot, 0.0f);										// held at its first moment
		std::vector<size_t> order(slots.size());
		std::iota(order.begin(), order.end(), size_t{0});
		Random::Shuffle(order);
		for (const size_t tile : order)
		{
			play(slots[tile], 1.0f);
			co_await PhysicsStep{};
			if (slots[tile])
				slots[tile]->UpdateBaseColor();
		}
		mDoneWithInAnimations = true;
	}
	for (const Ref<MapSlot>& slot : slots)
	{
		co_await Seconds{1.0f};
		if (!moves(slot))
			continue;
		const StateInfo state = slot->pAnimator()->State();
		if ((state.mName != "InAnim" && state.mName != "Freeze") || state.mNormalisedTime >= 1.0f)
			slot->PlayAnimation("Wave");
	}
}
