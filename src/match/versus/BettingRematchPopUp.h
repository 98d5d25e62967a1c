#pragma once

#include "ui/panels/GuiPanel.h"

class Button;
class Label;

/// Offers another match after one against an opponent, for a while.
class BettingRematchPopUp : public GuiPanel
{
public:
	static void	Load(int inStake, Callback<> inOnAccept, Callback<> inOnDecline);

	// Of the one on show, if any
	static void	HidePopUp();
	static void	DisableOkayButton();
	static void	HandleStateChange();								// it hides in the main menu

	DESCRIBE(BettingRematchPopUp, BASE(GuiPanel), mOkayButton, mCancelButton, _Label, _Cash)

protected:
	void	OnShown() override;
	void	OnHidden() override;

private:
	Ref<Button> mOkayButton, mCancelButton;
	Ref<Label> _Label;												// of the okay button
	Ref<SceneObject> _Cash;											// beside a stake
	CallHandle timeOut;
};
