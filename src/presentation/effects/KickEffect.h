#pragma once

#include "platform/scene/Component.h"

/// Turf flies where the foot strikes a ball on the ground.
class KickEffect : public Component
{
protected:
	void Created() override;

private:
	void HandleOnKickImpact();

	Ref<SceneObject> _Effect;

	DESCRIBE(KickEffect, _Effect)
};
