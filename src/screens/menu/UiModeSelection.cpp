#include "screens/menu/UiModeSelection.h"

#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UiModeSelection)

Event<const std::string&>& UiModeSelection::OnModeSelection()
{
	struct Choices { Event<const std::string&> mEvent; };
	return State<Choices>().mEvent;
}

void UiModeSelection::ShowModeSelection()
{
	const auto show = [](UiModeSelection& inPanel) {
		inPanel.Show(true);
		GuiManager::HideTransitionPanel();
	};
	if (const Ref<UiModeSelection> panel = Instance())
		return show(*panel);
	OpenScreen<UiModeSelection>("modeselectionui/Panel-ModelTiles", GuiManager::Instance()._Root, show);
}

void UiModeSelection::HideModeSelection()
{
	if (const Ref<UiModeSelection> panel = Instance())
		panel->Hide(true);
}

void UiModeSelection::OnSelectingMode(Ref<SceneObject> inTile)
{
	if (inTile)
		OnModeSelection()(inTile->pName());
}

void UiModeSelection::OnTileClicked()
{
	if (const Ref<Button> tile = Button::pCurrent())
		OnSelectingMode(tile->pObject());
}
