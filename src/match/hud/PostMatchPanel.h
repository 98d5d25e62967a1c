#pragma once

#include "ui/panels/GuiPanel.h"

class Label;

/// What a won match of the career has brought: points, stars and balls.
class PostMatchPanel : public GuiPanel
{
public:
	void	OnContinue();											// back to the map

	DESCRIBE(PostMatchPanel, BASE(GuiPanel), _Level, _Score, _Stars, _Best, _Balls, METHOD(OnContinue))

protected:
	void	OnShown() override;

private:
	Ref<Label> _Level, _Score, _Stars;
	Ref<SceneObject> _Best;											// better than ever
	std::vector<Ref<SceneObject>> _Balls;							// those that are won by now
};
