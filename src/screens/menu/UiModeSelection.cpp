#include "screens/menu/UiModeSelection.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "ui/panels/GuiManager.h"

REGISTER(UiModeSelection)

Event<const std::string&>& UiModeSelection::OnModeSelection()
{
	struct Choices { Event<const std::string&> mEvent; };
	return State<Choices>().mEvent;
}

void UiModeSelection::ShowModeSelection()
{
	if (const Ref<UiModeSelection> panel = Instance())
	{
		panel->Show(true);
		return GuiManager::HideTransitionPanel();
	}
	ResourceManager::Load("modeselectionui/Panel-ModelTiles", ResourceCallback::Free(&UiModeSelection::HandleLoaded));
}

void UiModeSelection::HandleLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const Ref<UiModeSelection> panel = inPanel ? Utilities::Instantiate<UiModeSelection>(inPanel, "ModeSelection", GuiManager::Instance()._Root) : Ref<UiModeSelection>();
	if (!panel)
		return TDDebug::LogError("Failed to load : " + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
	panel->Show(true);
	GuiManager::HideTransitionPanel();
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
