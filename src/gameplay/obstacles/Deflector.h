#pragma once

#include "platform/scene/Component.h"

/// A wall off which the ball comes faster.
class Deflector : public Component
{
public:
	float velocityMultiplier = 2.0f;

	DESCRIBE(Deflector, velocityMultiplier)

protected:
	void ContactBegan(const Contact& inContact) override;
};
