#include "match/hud/EffectsPanel.h"

#include "ui/panels/GuiManager.h"

REGISTER(EffectsPanel)

static constexpr float cTime = 3.0f;								// seconds, until the last confetti has come down

void EffectsPanel::Celebrate(void (EffectsPanel::* inWhat)())
{
	auto* panel = GuiManager::HasInstance() ? dynamic_cast<EffectsPanel*>(GuiManager::Instance()._EffectsPanel.Get()) : nullptr;
	if (!panel)
		return;
	panel->Show(false);
	(panel->*inWhat)();
	panel->CancelCalls();											// the end of the last one
	panel->CallLater(cTime, {*panel, [panel] { panel->Hide(false); }});
}

void EffectsPanel::Choose(const Ref<SceneObject>& inEffect)
{
	for (const Ref<SceneObject>& effect : {_LevelWon, _UnlockGate})
		if (effect)
			effect->pActive(effect == inEffect);
}

void EffectsPanel::OnHidden()
{
	GuiPanel::OnHidden();
	Choose(nullptr);
}
