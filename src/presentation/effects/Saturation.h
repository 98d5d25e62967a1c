#pragma once

#include "platform/render/Renderer.h"

/// Takes the colour out of materials, or gives it back, within a moment. The materials count the other way round: 0 is full colour.
class Saturation : public Component
{
public:
	static constexpr float duration = 0.25f;						// real seconds

	float	saturationAmount() const;								// as the materials have it
	void	saturationAmount(float inAmount);						// 1: full colour

	const std::vector<AssetOf<Material>>& saturationMaterial() const	{ return _materials; }
	Ref<Renderer> objRenderer() const								{ return _renderer; }

	DESCRIBE(Saturation, _saturationAmount, _renderer, _materials)

private:
	Routine	AnimateSaturation(float inTarget);

	float _saturationAmount = 0.0f;									// last written
	Ref<Renderer> _renderer;
	std::vector<AssetOf<Material>> _materials;						// with the property "_Saturation"
	RoutineHandle mAnimation;
};
