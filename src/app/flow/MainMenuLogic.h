#pragma once

#include "ui/panels/StateBase.h"

class UiMainMenu;

/// The state "MainMenu": opens the menu. What leads elsewhere closes it.
class MainMenuLogic : public StateBase
{
public:
	void Init() override;
	void DeInit() override;

	DESCRIBE(MainMenuLogic, BASE(StateBase), _MainMenu)

private:
	Ref<UiMainMenu> _MainMenu;
};
