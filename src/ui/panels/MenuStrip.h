#pragma once

#include "player/configuration/records/StoreType.h"
#include "ui/panels/GuiPanel.h"

/// The screens of the main menu, in the order of its strip.
enum class MainScreenType { STORE, INVENTORY, MAINMENU, LOCKERROOM, EVENTSCREEN, NONE };

/// The main menu, as all rooms know it: a strip of screens, of which one is on show. `UiMainMenu` is the one that there is.
class MenuStrip : public GuiSingleton<MenuStrip>
{
public:
	/// Called once: at once while the menu is on show, otherwise when it comes, or with the next scene, over whose pitch the
	/// first screen stands.
	static void		AddListener(const Callback<>& inCall);
	static void		RemoveListener(const Callback<>& inCall);

	virtual void	ShowScreenType(MainScreenType inType, StoreType = StoreType::NONE) = 0;
	virtual void	OnVersusClicked() = 0;							// from anywhere: to the arenas
	MainScreenType	pStartScreenType() const						{ return mStartScreenType; }	// that is being left
	MainScreenType	pEndScreenType() const							{ return mEndScreenType; }		// that is being entered
	MainScreenType	pBeforeStore() const							{ return mBeforeStore; }		// where the store leads back to
	Event<MainScreenType> OnScreenChanged;							// the way there begins
	Event<MainScreenType> OnScreenLoaded;							// and has ended

protected:
	static void		TellWaiting();

	MainScreenType mStartScreenType = MainScreenType::NONE, mEndScreenType = MainScreenType::NONE, mBeforeStore = MainScreenType::MAINMENU;
};
