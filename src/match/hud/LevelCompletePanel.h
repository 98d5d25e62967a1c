#pragma once

#include "ui/panels/GuiPanel.h"

class Anim3D;
class TDWidget;

/// A short banner that shows one text in several letterings.
class LevelCompletePanel : public GuiPanel
{
public:
	void UpdateText(const std::string& inText);						// and plays

	DESCRIBE(LevelCompletePanel, BASE(GuiPanel), _Widgets, _LevelCompleteTextPanel)

protected:
	void Created() override;
	void OnAnimDone(UiAnim& inAnim, const std::string& inAnimName) override;

private:
	void ShowWidgets(bool inShow);

	std::vector<Ref<TDWidget>> _Widgets;
	std::vector<Ref<Anim3D>> mLabelAnims;
	Ref<SceneObject> _LevelCompleteTextPanel;
};
