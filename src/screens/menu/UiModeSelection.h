#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/panels/GuiPanel.h"

/// Tiles of all modes, over the main menu.
class UiModeSelection : public GuiSingleton<UiModeSelection>
{
public:
	static Event<const std::string&>& OnModeSelection();			// the name of the tile

	static void		ShowModeSelection();							// loads it the first time
	static void		HideModeSelection();
	void			OnSelectingMode(Ref<SceneObject> inTile);
	void			OnTileClicked();								// the button that is pressed
	void			OnCloseBtnClicked()								{ Hide(true); }

	DESCRIBE(UiModeSelection, BASE(GuiPanel), METHOD(OnSelectingMode), METHOD(OnTileClicked), METHOD(OnCloseBtnClicked))

private:
};
