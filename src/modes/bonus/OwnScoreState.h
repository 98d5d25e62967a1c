#pragma once

#include "ui/panels/StateBase.h"

/// A state whose free kicks have a score of their own, or none: that of the levels is hidden.
class OwnScoreState : public StateBase
{
public:
	void	Init() override;
	void	DeInit() override;

	DESCRIBE(OwnScoreState, BASE(StateBase))
};
