#pragma once

#include "framework/core/BaseBehaviour.h"

/// The base of every screen.
class GuiPanel : public BaseBehaviour
{
public:
	virtual void Show(bool inAnimate)								{ pObject().pActive(true); }
	virtual void Hide(bool inAnimate)								{ pObject().pActive(false); }

	bool isInteractive = true;										// takes touches

	DESCRIBE(GuiPanel, BASE(BaseBehaviour), isInteractive)
};
