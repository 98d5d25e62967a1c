#pragma once

#include "ui/panels/GuiPanel.h"

class Anim3D;

/// The black that the screen fades to and from.
class UiFadeInOutTransition : public GuiPanel
{
public:
	/// To black, or from it. The call comes once, when the fade is over.
	void AnimateBackground(bool inAnimateIn, Callback<> inCallback = {});

	DESCRIBE(UiFadeInOutTransition, BASE(GuiPanel), _FadeInOutBG)

private:
	Ref<Anim3D> _FadeInOutBG;										// plays "FadeIn" and "FadeOut"
};
