#pragma once

#include "framework/assets/ResourceManager.h"
#include "ui/GuiPanel.h"

/// The main menu. No scene has one yet.
class UiMainMenu : public GuiSingleton<UiMainMenu>
{
public:
	/// Called when the menu is shown; while there is none yet, when a scene has loaded.
	static void AddListener(const Callback<>& inCall)
	{
		ResourceManager::OnSceneLoadedEvent().Add(Callback<const std::string&>::Free([inCall](const std::string&) { inCall(); }));
	}

	DESCRIBE(UiMainMenu, BASE(GuiPanel))
};
