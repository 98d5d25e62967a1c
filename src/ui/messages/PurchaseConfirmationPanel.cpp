#include "ui/messages/PurchaseConfirmationPanel.h"

#include "platform/input/Input.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiListener.h"

REGISTER(PurchaseConfirmationPanel)

void PurchaseConfirmationPanel::Created()
{
	GuiPanel::Created();
	if (btnOkay)
		UiListener::Of(*btnOkay).OnClick.Add(*this, [this](SceneObject&) { Okay(); });
	if (btnCancel)
		UiListener::Of(*btnCancel).OnClick.Add(*this, [this](SceneObject&) { Cancel(); });
}

void PurchaseConfirmationPanel::MoveBy(int inUnits)
{
	const Vec3 position = pTransform().pLocalPosition();
	pTransform().pLocalPosition({position.x, position.y + static_cast<float>(inUnits), position.z});
}

void PurchaseConfirmationPanel::ShowPanel(const std::string& inItemName, int inCost, Callback<> inOkCallback, Callback<> inCancelCallback, int inYOffset)
{
	MoveBy(-_yOffset);
	Show(true);
	_okCallback = std::move(inOkCallback);
	_cancelCallback = std::move(inCancelCallback);
	lblItemName->pText(inItemName);
	lblOkayText->pText(std::to_string(inCost));
	_yOffset = inYOffset;
	MoveBy(_yOffset);
}

void PurchaseConfirmationPanel::Okay()
{
	_okCallback();
	if (isShown)
		Hide(true);
}

void PurchaseConfirmationPanel::Cancel()
{
	_cancelCallback();
	Hide(true);
}

void PurchaseConfirmationPanel::Frame()
{
	GuiPanel::Frame();
	if (isShown && Input::KeyDown(Key::Escape))
		Cancel();
}
