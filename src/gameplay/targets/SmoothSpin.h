#pragma once

#include "framework/core/BaseBehaviour.h"

/// Turns its object without end.
class SmoothSpin : public BaseBehaviour
{
public:
	float angularVelocity = 1.0f;									// degrees per second
	Vec3 rotationAxis;
	Space space = Space::Own;
	bool ignoreTimeScale = false;									// also turns while the game stands still

	DESCRIBE(SmoothSpin, BASE(BaseBehaviour), angularVelocity, rotationAxis, AS_NAME(space), ignoreTimeScale)

protected:
	void Frame() override;
};
