#pragma once

#include "platform/scene/Component.h"

/// Lets its renderer light up once whenever it is switched on, also in slow motion.
class GoalVisualizerAnimation : public Component
{
protected:
	void Enabled() override;
	void Frame() override;

private:
	float Alpha(float inTime) const;								// seconds since it was switched on

	double timeEnabled = 0.0;										// real seconds
	float delayTime = 0.0f, fadeInTime = 0.3f, holdTime = 0.4f, fadeOutTime = 0.3f;

	DESCRIBE(GoalVisualizerAnimation, delayTime, fadeInTime, holdTime, fadeOutTime)
};
