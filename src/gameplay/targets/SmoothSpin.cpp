#include "gameplay/targets/SmoothSpin.h"

#include "platform/core/Time.h"

REGISTER(SmoothSpin)

void SmoothSpin::Frame()
{
	pTransform().Turn(rotationAxis, angularVelocity * (ignoreTimeScale ? Time::pRealStep() : Time::pStep()), space);
}
