#include "career/map/EffectsPanel.h"

REGISTER(EffectsPanel)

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
