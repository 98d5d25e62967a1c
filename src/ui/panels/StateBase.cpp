#include "ui/panels/StateBase.h"

#include "framework/log/TDDebug.h"

void StateBase::Created()
{
	if (stateID.empty())
	{
		const std::string& name = pObject().pName();
		const size_t logic = name.find("Logic");
		stateID = logic == 0 ? name : name.substr(0, logic);
	}
	if (!fsm && pObject().pParent())
		fsm = pObject().pParent()->Get<TarrowFSM>();

	if (!fsm)
		TDDebug::LogWarning("No controlling FSM was set.");
	else if (TarrowFiniteState* state = (*fsm)[stateID])
		state->Subscribe(CallbackTo<&StateBase::Init>(*this), CallbackTo<&StateBase::DeInit>(*this));
	OnAwake();
}

void StateBase::Init()
{
	isRunning = true;
	activePanels.clear();
}

void StateBase::AddPanel(GuiPanel& inPanel, bool inAnimate)
{
	lastPanel = inPanel;
	activePanels.push_back(inPanel);
	inPanel.Show(inAnimate);
}

void StateBase::RemovePanel(GuiPanel& inPanel, bool inAnimate)
{
	const auto found = std::find(activePanels.begin(), activePanels.end(), &inPanel);
	if (found == activePanels.end())
		return;
	activePanels.erase(found);
	inPanel.Hide(inAnimate);
}

void StateBase::RemoveLastPanel(bool inAnimate)
{
	const Ref<GuiPanel> panel = std::exchange(lastPanel, {});
	if (!panel)
		return;
	std::erase(activePanels, panel);
	panel->Hide(inAnimate);
}

void StateBase::RemoveAllPanels(bool inAnimate)
{
	for (const Ref<GuiPanel>& panel : std::exchange(activePanels, {}))
		if (panel)
			panel->Hide(inAnimate);
}

void StateBase::SetInteractive(bool inInteractive)
{
	for (const Ref<GuiPanel>& panel : activePanels)
		if (panel)
			panel->isInteractive = inInteractive;
}

void StateBase::HideMatchHud()
{
	for (const Ref<SceneObject>& part : _MatchHud)
		if (part && part->pActive())
		{
			part->pActive(false);
			mHidden.push_back(part);
		}
}

void StateBase::ShowMatchHud()
{
	for (const Ref<SceneObject>& part : std::exchange(mHidden, {}))
		if (part)
			part->pActive(true);
}
