#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/input/FlickData.h"

class Camera;

/// Samples the finger once a frame while a shot accepts swipes, and tells when a swipe begins, goes on and ends.
/// A swipe begins only with a finger that went down in a band just below the ball.
class FlickTracker : public BaseBehaviour
{
public:
	enum class TouchState { None, Touching };

	Event<> OnSwipeStart;
	Event<const std::shared_ptr<FlickData>&> OnSwipeContinue;		// each frame, first in that of the start
	Event<const std::shared_ptr<FlickData>&> OnSwipeComplete;
	Event<> OnSwipeCanceled;

	static float DPI();												// 72 when the screen doesn't know

	/// Without a camera the main one is taken.
	void Initialize(Ref<Camera> inCamera, Vec3 inBallKickPos);
	/// A swipe that is under way ends without a word.
	void Deinitialize();

	bool IsTracking() const											{ return touchState == TouchState::Touching && flickStarted; }
	Vec2 LastTouchPos() const										{ return _lastTouchPos; }
	void LastTouchPos(Vec2 inPosition)								{ _lastTouchPos = inPosition; }
	Vec3 GetBallViewPortPos() const;

	/// Also for a camera whose picture has another size than the screen.
	static Vec3 DeviceScreenToCameraViewport(const Camera& inCamera, Vec3 inScreen);

	float minDataPointDistance = 0.0625f;							// inches between kept samples
	/// Parts of the view. x: half-width of the box around the ball that counts as crossing it; y and z: how far below the
	/// ball a finger may be, least and most.
	Vec3 mFlickStartPadding;

protected:
	void Frame() override;
	void AppFocused(bool inFocused) override;

private:
	const struct Touch* FindFinger() const;
	void UpdateTouchData();
	void Track();
	void Drop();
	void AddSample(Vec3 inViewport);
	bool IsInBand(Vec3 inOffset) const								{ return inOffset.y >= mFlickStartPadding.y && inOffset.y <= mFlickStartPadding.z; }

	std::shared_ptr<FlickData> currentFlickData;
	bool initialized = false;
	bool mSwpiedThroughBall = false;								// stays until the next shot
	bool flickStarted = false;
	TouchState touchState = TouchState::None;
	Vec3 ballKickPos;
	Ref<Camera> cam;
	int mTouchId = 0;
	Vec2 mInitialTouchPos;											// where the touch went down
	Vec2 _lastTouchPos;

	DESCRIBE(FlickTracker, BASE(BaseBehaviour), minDataPointDistance, mFlickStartPadding)
};
