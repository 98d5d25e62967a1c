#pragma once

#include "platform/core/Maths.h"
#include "platform/scene/Component.h"

/// Gives the scene another light from all sides for as long as its object lives.
class AmbientLightSetter : public Component
{
public:
	Color OriginalLight() const										{ return originalLight; }	// as it was before

	bool changeOnStart = true, changeBackOnDestroy = true;
	Color ambientLight{0.5f, 0.5f, 0.5f, 1.0f};

	DESCRIBE(AmbientLightSetter, changeOnStart, changeBackOnDestroy, ambientLight)

protected:
	void Started() override;
	void Destroyed() override;

private:
	bool mHasStarted = false;
	Color originalLight;
};
