#include "economy/stores/ConfirmSharePanel.h"

#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "platform/ui/UiScreen.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(ConfirmSharePanel)

void ConfirmSharePanel::Created()
{
	GuiPanel::Created();
	if (closeButton)
		UiListener::Of(*closeButton).OnClick.Add(*this, [this](SceneObject&) { Hide(true); });
}

void ConfirmSharePanel::Init(const std::string&, const AssetOf<Texture>& inTexture, int)
{
	Show(true);
	if (previewMaterial)
		previewMaterial->pMainTexture(inTexture);
	if (previewTransform)
		previewTransform->pTransform().pLocalScale({static_cast<float>(UiScreen::pWidth()) / 2.0f, static_cast<float>(UiScreen::pHeight()) / 2.0f, 1.0f});
}

void ConfirmSharePanel::HandleOnShareFinished(bool inStatus)
{
	UiLoadingCursor::Show(false);
	PopupData message;
	message.message = Localization::Text(inStatus ? "image_successfully_posted" : "ran_into_problem");
	message.okayText = Localization::Text("ok");
	message.showOk = true;
	if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel)
		popup->ShowPanel(message, false);
	Hide(true);
}
