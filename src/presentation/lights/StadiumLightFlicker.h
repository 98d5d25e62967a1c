#pragma once

#include "platform/animation/Tween.h"

/// Lets the lamps of a stadium flicker: changes a colour of its renderer's own material, over and over unless told otherwise.
class StadiumLightFlicker : public TweenOf<Color>
{
public:
	StadiumLightFlicker()											{ _Style = TweenStyle::PingPong; }

	Color	pValue() const override;
	void	pValue(const Color& inColor) override;

	std::string shaderColorName = "_TintColor";

	DESCRIBE(StadiumLightFlicker, BASE(Tween), _From, _To, shaderColorName)
};
