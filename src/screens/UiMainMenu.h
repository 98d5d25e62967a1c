#pragma once

#include "economy/StoreType.h"
#include "framework/assets/ResourceManager.h"
#include "ui/GuiPanel.h"

/// The screens of the main menu.
enum class MainScreenType { STORE, INVENTORY, MAINMENU, LOCKERROOM, EVENTSCREEN, NONE };

/// The main menu. No scene has one yet.
class UiMainMenu : public GuiSingleton<UiMainMenu>
{
public:
	/// Called when the menu is shown; while there is none yet, when a scene has loaded.
	static void AddListener(const Callback<>& inCall)
	{
		ResourceManager::OnSceneLoadedEvent().Add(Callback<const std::string&>::Free([inCall](const std::string&) { inCall(); }));
	}

	void ShowScreenType(MainScreenType inType, StoreType = StoreType::NONE)		{ mEndScreenType = inType; OnScreenChanged(inType); OnScreenLoaded(inType); }

	Event<MainScreenType> OnScreenChanged;							// the way there begins
	Event<MainScreenType> OnScreenLoaded;							// and has ended

	MainScreenType mEndScreenType = MainScreenType::NONE;			// on which it is

	DESCRIBE(UiMainMenu, BASE(GuiPanel))
};
