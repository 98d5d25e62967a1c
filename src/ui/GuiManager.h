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

	/// The panel over a screen that waits. It hides when as many have asked for that as have shown it.
	enum class TextPriority { Overridable };
	static void ShowTransitionPanel(const std::string& inTextKey, TextPriority)		{ ++Instance().mTransitionCallRefCount; }
	static void HideTransitionPanel()								{ Instance().mTransitionCallRefCount = std::max(0, Instance().mTransitionCallRefCount - 1); }
	static bool IsTransitionPanelActive()							{ return HasInstance() && Instance().mTransitionCallRefCount > 0; }

protected:
	void Created() override											{ BaseBehaviour::Created(); RegisterSingleton(*this); }
	DESCRIBE(GuiManager, BASE(BaseBehaviour), popupPanel)

private:
	int mTransitionCallRefCount = 0;
};
