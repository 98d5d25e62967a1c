#pragma once

#include "ui/panels/InfoOverlay.h"

/// Frame rate, exceptions so far and quality of the drawing. "dbg fr on" shows it.
class UiDebugInfo : public InfoOverlay
{
protected:
	std::string Compose() const override;

	DESCRIBE(UiDebugInfo, BASE(InfoOverlay))
};
