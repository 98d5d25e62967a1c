#pragma once

#include "ui/panels/GuiPanel.h"

class Grid;
class UIStage;

/// The chapters of the career to choose from, the last one first.
class UIStageSelect : public GuiPanel
{
public:
	static void	Initialize();
	static bool& _IsStageSelectionVisible();						// until the player goes back

	void		OnBackButtonClicked();

	DESCRIBE(UIStageSelect, BASE(GuiPanel), mGridStage, mStagePrefab, METHOD(OnBackButtonClicked))

protected:
	void		OnShown() override;

private:
	void		SetData();

	Ref<Grid> mGridStage;
	Ref<UIStage> mStagePrefab;										// the others are copies of it
};
