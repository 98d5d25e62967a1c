#pragma once

#include "framework/core/BaseBehaviour.h"
#include "modes/levels/LevelRoad.h"

class MainScreen;

/// There is no play button: the next level stands ready behind the menus, and the first kick hides them. Others ask it by
/// `NextLevel`.
class NoPlayFlowManager : public BaseBehaviour
{
public:
	void	GetMainScreen(MainScreen& inMainScreen);				// it has been created
	void	OnPlayerReady();										// the player's figure is there: play may begin
	void	LoadGamePlay();											// chooses the next level and shows the menus
	void	ShowAllMenu(bool inShow);

	void	OnHomeClick();											// to the next level
	void	OnRestartLevel();										// the same again

	DESCRIBE(NoPlayFlowManager, BASE(BaseBehaviour))

protected:
	void	Created() override;

private:
	void	Prepare(LevelRoad::Level inLevel);
	void	CheckPlayerInput();										// the first kick

	Ref<MainScreen> cacheMainScreen;
};
