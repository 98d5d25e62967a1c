#pragma once

#include "platform/scene/Component.h"

/// What is to be read where a ball went in, below an object that stands there. It turns to who watches, and is as large from near
/// by as from afar.
class GoalSign : public Component
{
public:
	DESCRIBE(GoalSign, _Size, _InMiddle)

protected:
	void	AfterFrame() override;

private:
	float _Size = 0.08f;											// a metre of it, as a part of the picture's height
	bool _InMiddle = false;											// of the picture, wherever the camera looks
};
