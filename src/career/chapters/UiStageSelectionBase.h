#pragma once

#include "ui/panels/GuiPanel.h"

/// The base of screens on which a stage is chosen.
class UiStageSelectionBase : public GuiPanel
{
	DESCRIBE(UiStageSelectionBase, BASE(GuiPanel))
};
