#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/panels/GuiPanel.h"

class Label;
class Spring;
class Table;
class TextureWidget;
class UIContainerTier;

/// All arenas from top to bottom with the balls that each unlocks. Opens at one of them.
class UITierDetail : public GuiPanel
{
public:
	static void	Open();												// at the player's arena
	static void	Open(int inTier);
	void	ShowAtTier(int inTier);									// counted from 0
	void	OnCloseBtnClicked();

	DESCRIBE(UITierDetail, BASE(GuiPanel), mPfUIContainerTier, mMainContainerTable, mTargetPosition, mSpringPanel, METHOD(OnCloseBtnClicked))

protected:
	void	OnHidden() override;

private:
	void	PopulateTiers();
	void	AddCardsAndReposition(int inNumberOfStadiums);
	void	OnTablePositioned();
	Routine	ShowSelectedArena(int inSelectedArena);

	Ref<UIContainerTier> mPfUIContainerTier;						// each arena is a copy of it
	Ref<Table> mMainContainerTable;
	Ref<SceneObject> mTargetPosition;								// where the chosen arena comes to stand
	Ref<Spring> mSpringPanel;										// of the list
	int mPlayersCurrentArena = 0;
	std::vector<Ref<UIContainerTier>> mStadiumTables;
};

/// Announces the arena that the player has reached.
class UiArenaUnlockPopup : public GuiPanel
{
public:
	static void	Announce();											// in the menu, to who hasn't seen it after his duel
	static void	ShowNewArena();										// at once, if there is one

	void	ShowArenaUnlock();
	void	OnClose();

	DESCRIBE(UiArenaUnlockPopup, BASE(GuiPanel), arenaName, arenaTexture, _Picture, _Prize, _Medals, METHOD(OnClose))

protected:
	void	OnShown() override;

private:
	void	OnArenaIconLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inIcon);

	Ref<Label> arenaName;
	Ref<TextureWidget> arenaTexture;
	Ref<TextureWidget> _Picture;									// of the stadium
	Ref<Label> _Prize, _Medals;										// that a victory brings there
};
