#pragma once

#include "ui/GuiPanel.h"

/// The base of screens on which a stage is chosen.
class UiStageSelectionBase : public GuiPanel
{
	DESCRIBE(UiStageSelectionBase, BASE(GuiPanel))
};
