#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/input/KickData.h"

class FlickTracker;

enum class FlickInterpState
{
	Idle,
	PreKickImpact,													// a swipe is under way
	PostKickImpact													// it was released, and the kick has been tried
};

/// Turns a swipe into a kick: a heading as soon as the finger has risen far enough, a curl from how it then strays from
/// that line, and a target at the release.
class FlickInterpreter : public BaseBehaviour
{
public:
	Event<> OnFlickStart;
	Event<const FlickData&> OnKickFlickContinue;
	Event<CurlData> OnCurlDataUpdated;								// before each of the two around it
	Event<> OnFlickEnd;
	Event<const KickData&> OnKick;

	void Initialize(Vec3 inPlayerForward, Vec3 inBallKickPos, bool inBallInAir, Vec3 inGoalBottomCenterPosition);
	void Deinitialize();

	FlickInterpState pCurrentFlickState() const						{ return flickInterpState; }
	bool IsTracking() const;
	bool pHasValidViewportHeading() const							{ return hasValidKickViewportHeading; }
	std::shared_ptr<const FlickData> LatestFlickData() const		{ return latestFlickData; }
	Ref<FlickTracker> pFlickTracker() const							{ return flickTracker; }
	static bool pTriggerKickAfterFlick();
	static void pTriggerKickAfterFlick(bool inTrigger);

	// Tuning. Distances are parts of the view's height.
	float aimSwipeVerticalDistance = 0.25f;							// the rise at which the heading is taken; above 0
	float maxSwipeDistance = 0.7f;									// the rise of a full swipe
	float preKickSwipeDuration = 0.22f;								// seconds
	float goalHeight = 2.6f;										// metres: the highest aim
	float maxKickScreenAngle = 45.0f;								// degrees from straight up
	bool curlEnabled = true;
	float baseCurlRate = 1.0f;
	float upwardBallCurlRate = 0.125f;
	float downwardBallCurlRate = 0.7f;

protected:
	void Created() override;
	void Frame() override;

private:
	void HandleOnSwipeStart();
	void HandleOnSwipeContinue(const std::shared_ptr<FlickData>& inData);
	void HandleOnSwipeComplete(const std::shared_ptr<FlickData>& inData);
	void HandleOnSwipeCanceled();
	void Swipe(const std::shared_ptr<FlickData>& inData, bool inEndOfFlick);
	void UpdateKickViewportHeading(bool inEndOfFlick);
	void TryKick(bool inIgnoreMinDuration);
	KickData ComputeKickData() const;
	void UpdateCurl();
	static bool IsHeldUp();

	Ref<FlickTracker> flickTracker;
	bool initialized = false;
	FlickInterpState flickInterpState = FlickInterpState::Idle;
	std::shared_ptr<FlickData> latestFlickData;
	Vec3 ballKickPos;
	bool hasValidKickViewportHeading = false;
	Vec2 kickViewportHeading;
	CurlData currentCurl;

	DESCRIBE(FlickInterpreter, BASE(BaseBehaviour), aimSwipeVerticalDistance, maxSwipeDistance, preKickSwipeDuration, goalHeight,
			 maxKickScreenAngle, curlEnabled, baseCurlRate, upwardBallCurlRate, downwardBallCurlRate)
};
