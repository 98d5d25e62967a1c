#pragma once

#include "ui/GuiPanel.h"

/// What stands over the live pitch until the first kick.
class MainScreen : public GuiPanel
{
public:
	void OnCareerButtonClicked();									// plays the next level

	DESCRIBE(MainScreen, BASE(GuiPanel), METHOD(OnCareerButtonClicked))

protected:
	void Created() override;
};
