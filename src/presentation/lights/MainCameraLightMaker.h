#pragma once

#include "platform/scene/Component.h"

/// Lets the main camera carry a light: what it looks at is never dark.
class MainCameraLightMaker : public Component
{
public:
	void ApplyLight();
	void DestroyLight();

	bool applyLightOnStart = true;
	Ref<SceneObject> sourceLight;									// that is copied

	DESCRIBE(MainCameraLightMaker, applyLightOnStart, sourceLight, METHOD(ApplyLight), METHOD(DestroyLight))

protected:
	void Started() override;
	void Destroyed() override										{ DestroyLight(); }

private:
	Ref<SceneObject> lightInstance;
};
