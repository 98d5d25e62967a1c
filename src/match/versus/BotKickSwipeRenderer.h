#pragma once

#include "gameplay/scenario/BotKickData.h"
#include "platform/scene/Component.h"

class Camera;
class Trail;

/// Draws the swipe of a bot's shot: from the ball to where it aims, bent when the shot has curl.
class BotKickSwipeRenderer : public Component
{
public:
	/// The callback comes once the swipe is complete.
	void	IntializeSwipe(const BotKickData::ShotData& inShotData, Vec3 inGhostBallPosition, Callback<> inCallback);
	void	Clear();												// the ball has gone
	void	UpdateStepData();										// chooses for how many frames the next one is drawn

	/// What a curled swipe bends towards, to the side of its middle.
	Vec3	GetCurvePoint(Vec3 inMidPoint, Vec3 inEndPoint, float inScaler) const;

	Callback<> OnTrailDrawn;

	DESCRIBE(BotKickSwipeRenderer, minSteps, maxSteps, curveIntesity)

private:
	static constexpr float DEPTH_OFFSET = 5.0f;						// metres in front of the camera

	Routine	DrawSwipe();
	Vec3	OnScreen(const Camera& inEye, Vec3 inPoint) const;

	int minSteps = 10, maxSteps = 20;								// frames; the upper end is never drawn
	float curveIntesity = 3.0f;										// metres of bend with the least curl
	Ref<Trail> mTrailRenderer;
	BotKickData::ShotData shotData;
	Vec3 initialPosition;
	float normalizedStep = 0.0f;
	int stepCount = 0;
};
