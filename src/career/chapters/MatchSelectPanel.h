#pragma once

#include "ui/panels/GuiPanel.h"

class Button;
class MatchSlot;
class Table;
class TextureWidget;

/// Lists the matches of the current stage.
class MatchSelectPanel : public GuiPanel
{
public:
	Event<int>	OnMatchButtonPressed;								// index of an open match
	Event<>		OnBackButtonPressed;

	void		InitMatchSlots();									// a button for each match

	DESCRIBE(MatchSelectPanel, BASE(GuiPanel), table, matchSlot, backButton, stageTexture)

protected:
	void		OnShown() override;
	void		OnHidden() override;

private:
	void		HandleMatchSlotPress(bool inLoadMatch, int inMatchIndex);

	Ref<Table> table;
	Ref<MatchSlot> matchSlot;										// the others are copies of it
	Ref<Button> backButton;
	Ref<TextureWidget> stageTexture;
	std::vector<Ref<MatchSlot>> _matchSlotList;						// in the order of the matches
};
