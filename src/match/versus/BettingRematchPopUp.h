#pragma once

#include "ui/panels/GuiPanel.h"

class Button;

/// Offers another match after one against an opponent, for a while.
class BettingRematchPopUp : public GuiPanel
{
public:
	static void	Load(Callback<> inOnAccept, Callback<> inOnDecline);

	// Of the one on show, if any
	static void	HidePopUp();
	static void	DisableOkayButton();
	static void	HandleStateChange();								// it hides in the main menu

	DESCRIBE(BettingRematchPopUp, BASE(GuiPanel), mOkayButton, mCancelButton)

protected:
	void	OnShown() override;
	void	OnHidden() override;

private:
	Ref<Button> mOkayButton, mCancelButton;
	CallHandle timeOut;
};
