#pragma once

#include "ui/GuiPanel.h"

/// All arenas, and which of them is the player's. It has no list yet.
class UITierDetail : public GuiPanel
{
public:
	void ShowAtTier(int inTier)										{ Show(true); }

	DESCRIBE(UITierDetail, BASE(GuiPanel))
};
