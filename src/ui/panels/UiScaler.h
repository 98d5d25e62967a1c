#pragma once

#include "framework/core/BaseBehaviour.h"

/// Fits its object to the width of the screen, once.
class UiScaler : public BaseBehaviour
{
public:
	float _Width = 768.0f, _Height = 1024.0f;						// units for which it was laid out; the height is free

	DESCRIBE(UiScaler, BASE(BaseBehaviour), _Width, _Height)

protected:
	void Frame() override;
};
