#pragma once

#include "framework/core/BaseBehaviour.h"

class ScenarioLogic;

/// The hub of a match.
class MatchLogic : public BaseBehaviour
{
public:
	static Event<>& StageLoaded();
	static Event<>& OnMatchEnded();
	static Event<>& OnDeinit();

	Ref<ScenarioLogic> scenarioLogic;								// of the current scenario

	DESCRIBE(MatchLogic, BASE(BaseBehaviour), scenarioLogic)
};
