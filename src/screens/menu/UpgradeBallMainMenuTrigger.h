#pragma once

#include "screens/menu/UiMainMenu.h"

/// Offers a better ball in the main menu to whoever loses too many live matches, a few times a day at most.
class UpgradeBallMainMenuTrigger
{
public:
	static void	Init();												// once in a run
	static void	OnPostMatchScreen();								// after each live match
	static void	CountResult(bool inIsWon);							// of the match that has just ended
	static void	OnMainMenuShown(MainScreenType inScreenType);
	static void	ShowPopUp();
};
