#pragma once

#include "framework/core/Singleton.h"

/// The message box.
class PopupPanel : public BaseBehaviour
{
	DESCRIBE(PopupPanel, BASE(BaseBehaviour))
};

/// The hub of all screens.
class GuiManager : public Singleton<GuiManager>
{
public:
	Ref<PopupPanel> popupPanel;

protected:
	void Created() override											{ BaseBehaviour::Created(); RegisterSingleton(*this); }
	DESCRIBE(GuiManager, BASE(BaseBehaviour), popupPanel)
};
