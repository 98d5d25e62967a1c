#pragma once

#include "platform/scene/Component.h"

/// Beside each button that costs something. It hears no touch at first, as it may have come under a finger that meant
/// something else: for a whole second where he has just clicked. And no second one right after the first. A finger that
/// stops a list buys nothing either.
class Price : public Component
{
	void	Enabled() override;
	void	OnClick() override;
	bool	HearsTouches() const override;

	double mCame = 0.0, mHearsFrom = 0.0;							// real time

	DESCRIBE(Price)
};
