#pragma once

#include "platform/physics/Body.h"

/// Hovers above a rolling body, until that comes to rest.
class TrackingShadow : public Component
{
public:
	Ref<Body> trackingTarget;
	float height = 5.0f;											// metres

	DESCRIBE(TrackingShadow, trackingTarget, height)

protected:
	void Frame() override;
};
