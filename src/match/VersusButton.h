#pragma once

#include "platform/scene/Component.h"

/// Enters a match against another player, from the main screen.
class VersusButton : public Component
{
public:
	void	OnClicked();

	DESCRIBE(VersusButton, METHOD(OnClicked))
};
