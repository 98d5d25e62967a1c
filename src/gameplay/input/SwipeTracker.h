#pragma once

#include "platform/scene/Component.h"

class FlickInterpreter;
class Trail;

/// Draws a trail under the finger while a kick is aimed, and clears it when the swipe is over.
class SwipeTracker : public Component
{
public:
	static Ref<SwipeTracker> Instance();

	static bool	pShowTrail();										// whether a trail is wanted
	static void	pShowTrail(bool inShow);
	static bool	pIsTrailRendering();								// it follows the finger, or stands after a valid aim
	static bool	pRunUpdate();
	static void	pRunUpdate(bool inRun);
	static Ref<FlickInterpreter> pFlickInterpreter();
	static void	DisableTrail();

protected:
	void Created() override;
	void Frame() override;

private:
	void FollowFinger();

	Ref<Trail> mTrailRenderer;
	Ref<FlickInterpreter> mFlickInterpreter;						// on an object above
	bool mShowTrail = false;
	bool mTrailWasCleared = false;
	bool swipeIntial = true;										// the next movement is the first of a swipe

	DESCRIBE(SwipeTracker)
};
