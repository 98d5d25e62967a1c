#pragma once

#include "ui/panels/GuiPanel.h"

/// Celebrates over the whole screen: a level won, a gate opened.
class EffectsPanel : public GuiPanel
{
public:
	void ShowLevelWonEffects()										{ Choose(_LevelWon); }
	void ShowUnlockGateEffects()									{ Choose(_UnlockGate); }
	/// One of the two, on the game's own panel, and it goes by itself.
	static void Celebrate(void (EffectsPanel::* inWhat)());

	DESCRIBE(EffectsPanel, BASE(GuiPanel), _LevelWon, _UnlockGate, METHOD(ShowLevelWonEffects), METHOD(ShowUnlockGateEffects))

protected:
	void OnHidden() override;

private:
	void Choose(const Ref<SceneObject>& inEffect);

	Ref<SceneObject> _LevelWon, _UnlockGate;
};
