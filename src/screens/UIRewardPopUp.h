#pragma once

#include "ui/GuiPanel.h"

/// Offers an item of the level mode for a video. Its closing asks for the league. There is no layout yet.
class UIRewardPopUp : public GuiPanel
{
public:
	void Init(const std::string& inRewardeItemId)					{ }		// a ball's id or a costume's name

	DESCRIBE(UIRewardPopUp, BASE(GuiPanel))
};
