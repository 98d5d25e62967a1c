#pragma once

#include "ui/panels/GuiPanel.h"

class EffectsPanel;
class Label;
class LevelCompletePanel;

/// What a won match of the career has brought: points, stars and balls.
class PostMatchPanel : public GuiPanel
{
public:
	void	OnContinue();											// back to the map

	DESCRIBE(PostMatchPanel, BASE(GuiPanel), _Banner, _Effects, _Score, _Stars, _Best, _Balls, METHOD(OnContinue))

protected:
	void	OnShown() override;

private:
	Ref<LevelCompletePanel> _Banner;
	Ref<EffectsPanel> _Effects;
	Ref<Label> _Score, _Stars;
	Ref<SceneObject> _Best;											// better than ever
	std::vector<Ref<SceneObject>> _Balls;							// those that are won by now
};
