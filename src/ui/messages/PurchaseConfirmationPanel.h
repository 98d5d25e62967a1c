#pragma once

#include "ui/panels/GuiPanel.h"

class Label;

/// Asks before something is bought: `GuiManager::Instance().ShowPurchaseConfirmation(...)`.
class PurchaseConfirmationPanel : public GuiPanel
{
public:
	/// `inYOffset`: units above its place in the layout.
	void ShowPanel(const std::string& inItemName, int inCost, Callback<> inOkCallback, Callback<> inCancelCallback, int inYOffset);
	void Okay();
	void Cancel();

	DESCRIBE(PurchaseConfirmationPanel, BASE(GuiPanel), btnOkay, btnCancel, lblOkayText, lblItemName, METHOD(Okay), METHOD(Cancel))

protected:
	void Created() override;
	void Frame() override;

private:
	void MoveBy(int inUnits);

	Ref<SceneObject> btnOkay, btnCancel;
	Ref<Label> lblOkayText;											// the price
	Ref<Label> lblItemName;
	Callback<> _okCallback, _cancelCallback;
	int _yOffset = 0;
};
