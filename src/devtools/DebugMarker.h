#pragma once

#include "platform/scene/Component.h"

/// Marks a point for whoever builds the scene. It does nothing in the game.
class DebugMarker : public Component
{
public:
	Color _Color{1.0f, 0.92f, 0.016f}, _SelectedColor{1.0f, 0.0f, 0.0f};
	float _Radius = 25.0f;

	DESCRIBE(DebugMarker, _Color, _SelectedColor, _Radius)

protected:
	void Started() override											{ pEnabled(false); }
};
