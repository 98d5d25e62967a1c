#pragma once

#include "framework/core/BaseBehaviour.h"

/// In the small scene between two large ones: frees what nobody needs, then loads the wanted scene.
class Transition : public BaseBehaviour
{
	void	Started() override;
	void	Frame() override;

	float _WaitTime = 0.5f;											// game seconds
	float mElapsedTime = 0.0f;

	DESCRIBE(Transition, BASE(BaseBehaviour), _WaitTime)
};
