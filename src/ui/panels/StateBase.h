#pragma once

#include "framework/core/TarrowFSM.h"
#include "ui/panels/GuiPanel.h"

/// The base of what a state of the app does. Its object stands below the state machine's and is named after the state:
/// "HomeLogic" serves "Home".
class StateBase : public Component
{
public:
	virtual void Init();											// the state is entered
	virtual void DeInit()											{ isRunning = false; }		// left; the screens stay as they are

	// Screens that the state has opened.
	void AddPanel(GuiPanel& inPanel, bool inAnimate = false);
	void RemovePanel(GuiPanel& inPanel, bool inAnimate = false);
	void RemoveLastPanel(bool inAnimate = false);
	void RemoveAllPanels(bool inAnimate = false);
	void DeactivateAllPanels()										{ SetInteractive(false); }
	void ActivateAllPanels()										{ SetInteractive(true); }

	Ref<TarrowFSM> fsm;												// the one above unless the scene sets it
	std::string stateID;											// the state's name, if it isn't the object's
	bool isRunning = false;
	std::vector<Ref<GuiPanel>> activePanels;
	Ref<GuiPanel> lastPanel;

	DESCRIBE(StateBase, fsm, stateID, _MatchHud)

protected:
	void Created() override;
	virtual void OnAwake()											{ }

	// For states that cover the pitch.
	void HideMatchHud();
	void ShowMatchHud();											// what was on before

private:
	void SetInteractive(bool inInteractive);

	std::vector<Ref<SceneObject>> _MatchHud;
	std::vector<Ref<SceneObject>> mHidden;							// of these, what was on
};
