#include "presentation/lights/TrackingShadow.h"

REGISTER(TrackingShadow)

void TrackingShadow::Frame()
{
	if (trackingTarget && !trackingTarget->pSleeping())
		pTransform().pPosition(trackingTarget->pShownPosition() + Vec3{0.0f, height, 0.0f});
}
