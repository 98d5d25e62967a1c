#pragma once

#include "app/StateBase.h"

class UiMainMenu;

/// The state "MainMenu": opens the menu. What leads elsewhere closes it.
class MainMenuLogic : public StateBase
{
public:
	void Init() override;
	void DeInit() override;

	DESCRIBE(MainMenuLogic, BASE(StateBase), _MainMenu, _MatchHud)

private:
	Ref<UiMainMenu> _MainMenu;
	std::vector<Ref<SceneObject>> _MatchHud;						// off while the menu is open
	std::vector<Ref<SceneObject>> mHidden;							// of these, what was on
};
