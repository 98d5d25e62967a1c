#pragma once

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

#include <functional>

/// Loads a screen, places it below `inParent` (`GuiManager::Instance()._Root`, `_StatePanels`, …) under the last part of its
/// path, and hands it over. "Loading" covers the game until then, so that a second tap can't open it twice. A screen that
/// can't be had is told of, with the offer of another try, unless `inFailed` does something else.
template <class T>
void OpenScreen(const std::string& inPath, Ref<SceneObject> inParent, std::function<void(T&)> inUse, Callback<> inFailed = {})
{
	UiLoadingCursor::Show(true);
	ResourceManager::Load(inPath, ResourceCallback::Free([=, use = std::move(inUse)](ResourceEvent inEvent, const std::string&, const Asset& inAsset) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		UiLoadingCursor::Show(false);
		if (const Ref<T> screen = inAsset ? Utilities::Instantiate<T>(inAsset, inPath.substr(inPath.rfind('/') + 1), inParent) : Ref<T>())
			return use(*screen);
		TDDebug::LogError("The screen \"" + inPath + "\" can't be opened");
		inFailed ? inFailed() : TellOfMissingFile(Callback<>::Free([=] { OpenScreen<T>(inPath, inParent, use); }), true);
	}));
}
