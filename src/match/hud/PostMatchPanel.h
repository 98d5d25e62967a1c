#pragma once

#include "ui/panels/GuiPanel.h"

class EffectsPanel;
class Label;
class LevelCompletePanel;
class Table;

/// What a won match of the career has brought: points, stars, balls, cash and experience.
class PostMatchPanel : public GuiPanel
{
public:
	void	OnContinue();											// back to the map

	DESCRIBE(PostMatchPanel, BASE(GuiPanel), _Banner, _Effects, _Numbers, _Score, _Stars, _StarsPart, _Best, _Balls, _Cash, _Experience, _NewLevel, METHOD(OnContinue))

protected:
	void	OnShown() override;

private:
	Ref<LevelCompletePanel> _Banner;
	Ref<EffectsPanel> _Effects;
	Ref<Label> _Score, _Stars, _Cash, _Experience;
	Ref<Table> _Numbers;											// points and stars, side by side
	Ref<SceneObject> _StarsPart;									// when a round asked for them
	Ref<SceneObject> _Best;											// better than ever
	Ref<SceneObject> _NewLevel;
	std::vector<Ref<SceneObject>> _Balls;							// those that are won by now
};
