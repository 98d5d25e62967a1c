#pragma once

#include "ui/panels/InfoOverlay.h"

/// For tuning: what the wind does to the ball.
class UiWindInfo : public InfoOverlay
{
protected:
	std::string Compose() const override;

	DESCRIBE(UiWindInfo, BASE(InfoOverlay))
};
