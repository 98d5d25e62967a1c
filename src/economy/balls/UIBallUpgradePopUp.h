#pragma once

#include "ui/panels/GuiPanel.h"

/// Offers to improve a ball.
class UIBallUpgradePopUp : public GuiPanel
{
public:
	static void	ShowPopUp();										// one at a time

	void		OnOkayClicked();									// to the inventory
	void		OnCancelClicked();

	DESCRIBE(UIBallUpgradePopUp, BASE(GuiPanel), METHOD(OnOkayClicked), METHOD(OnCancelClicked))
};
