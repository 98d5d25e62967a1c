#pragma once

#include "ui/GuiPanel.h"

/// The ball store. No scene has one yet.
class UiPurchaseBalls : public GuiPanel
{
	DESCRIBE(UiPurchaseBalls, BASE(GuiPanel))
};
