#pragma once

#include "ui/GuiPanel.h"

/// The black that the screen fades to and from.
class UiFadeInOutTransition : public GuiPanel
{
public:
	void AnimateBackground(bool inAnimateIn, Callback<> inCallback = {})	{ inCallback(); }		// doesn't fade yet

	DESCRIBE(UiFadeInOutTransition, BASE(GuiPanel))
};
