#pragma once

#include "ui/panels/GuiPanel.h"

class Label;

/// Announces a new level and what it brings.
class UILevelUpPopup : public GuiPanel
{
public:
	void ShowPopUp(const Callback<>& inOnOkClicked, int inReward /* hard currency */);
	void OnClickCollect();

	DESCRIBE(UILevelUpPopup, BASE(GuiPanel), rewardText, levelText, METHOD(OnClickCollect))

private:
	Event<> OnCollectReward;
	Ref<Label> rewardText, levelText;
};
