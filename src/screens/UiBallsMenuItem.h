#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;

/// A ball in the ball store's list.
class UiBallsMenuItem : public BaseBehaviour
{
public:
	void SetInUseStatus();											// the player has it on the pitch

	DESCRIBE(UiBallsMenuItem, BASE(BaseBehaviour), _CardCount)

private:
	Ref<Label> _CardCount;											// says whether it is owned or in use
	bool mInUse = false;
};
