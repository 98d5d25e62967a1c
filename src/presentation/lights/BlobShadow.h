#pragma once

#include "platform/scene/Component.h"

class Renderer;

/// A flat soft shadow that stays on the ground below another object. Stands on the shadow's own object.
class BlobShadow : public Component
{
public:
	/// Follows the target from now on, at its own first height or at the given one.
	void Initialize(Vec3 inScale, Ref<SceneObject> inTarget, bool inUseInitialPosition, float inManualGroundHeight);
	void Deinitialize()												{ initialized = false; }

protected:
	void Created() override;
	void AfterFrame() override;

private:
	bool useInitialPosition = true, initializeOnAwake = true;
	Ref<SceneObject> target;
	float manualGroundHeight = 0.0f;
	bool initialized = true;
	float _initialY = 0.0f;

	DESCRIBE(BlobShadow, useInitialPosition, target, manualGroundHeight, initializeOnAwake)
};
