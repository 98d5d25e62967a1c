#include "match/hud/LevelCompletePanel.h"

#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(LevelCompletePanel)

void LevelCompletePanel::Created()
{
	GuiPanel::Created();
	ShowWidgets(false);
	mLabelAnims = AllBelow<Anim3D>(true);
	if (_LevelCompleteTextPanel)
		_LevelCompleteTextPanel->pActive(false);
}

void LevelCompletePanel::ShowWidgets(bool inShow)
{
	for (const Ref<TDWidget>& widget : _Widgets)
		widget->pObject().pActive(inShow);
}

void LevelCompletePanel::UpdateText(const std::string& inText)
{
	pObject().pActive(true);
	if (_LevelCompleteTextPanel)
		_LevelCompleteTextPanel->pActive(true);
	ShowWidgets(true);
	for (const Ref<TDWidget>& widget : _Widgets)
		widget->SetText(inText, true);
	for (const Ref<Anim3D>& anim : mLabelAnims)
		anim->Play(anim->_DefaultAnim);
}

void LevelCompletePanel::OnAnimDone(UiAnim& inAnim, const std::string& inAnimName)
{
	GuiPanel::OnAnimDone(inAnim, inAnimName);
	if (inAnimName == "Pop")
		ShowWidgets(false);
	if (_LevelCompleteTextPanel)
		_LevelCompleteTextPanel->pActive(false);
}
