#pragma once

#include "ui/panels/StateBase.h"

/// The state "CareerModeMap": the levels of the current chapter to choose from.
class CareerMapStateLogic : public StateBase
{
public:
	void Init() override;
	void DeInit() override											{ StateBase::DeInit(); }

	DESCRIBE(CareerMapStateLogic, BASE(StateBase))
};
