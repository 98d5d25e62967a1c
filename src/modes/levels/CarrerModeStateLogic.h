#pragma once

#include "modes/levels/CareerModeMatch.h"
#include "ui/panels/StateBase.h"

/// The state of the app in which a career level is played.
class CarrerModeStateLogic : public StateBase
{
public:
	void Init() override;
	void DeInit() override;

	Ref<CareerModeMatch> mCareerModeMatch;

	DESCRIBE(CarrerModeStateLogic, BASE(StateBase), mCareerModeMatch)

protected:
	void OnAwake() override;
};
