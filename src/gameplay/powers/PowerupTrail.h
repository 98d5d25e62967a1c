#pragma once

#include "platform/render/Trail.h"

/// A trail that a power draws from one moment of the shot to another.
struct PowerupTrail
{
	enum class TriggerTime { Never, Init, Kick, Goal };

	Ref<Trail> renderer;
	TriggerTime start = TriggerTime::Never;
	TriggerTime end = TriggerTime::Never;							// begins to fade
	float disapearTime = 0.5f;										// seconds that it fades
	float lengthTime = 0.5f;										// seconds until a piece of it is gone

	std::optional<float> mFading;									// since so many seconds

	DESCRIBE(PowerupTrail, renderer, AS_NAME(start), AS_NAME(end), disapearTime, lengthTime)
};
