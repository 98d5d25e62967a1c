#pragma once

#include "ui/GuiPanel.h"

/// Asks before something is bought.
class PurchaseConfirmationPanel : public GuiPanel
{
public:
	void ShowPanel(const std::string& inItemName, int inCost, Callback<> inOkCallback, Callback<> inCancelCallback, int inYOffset)	{ inOkCallback(); }		// doesn't ask yet
	void Cancel()													{ Hide(true); }

	DESCRIBE(PurchaseConfirmationPanel, BASE(GuiPanel))
};
