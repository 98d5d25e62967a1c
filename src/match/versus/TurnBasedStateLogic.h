#pragma once

#include "match/versus/TurnBasedMatch.h"
#include "ui/panels/StateBase.h"

/// The state of the app in which a match against another player is played.
class TurnBasedStateLogic : public StateBase
{
public:
	void Init() override											{ StateBase::Init(); mMatch->Init(); }
	void DeInit() override											{ StateBase::DeInit(); mMatch->DeInit(); }

	Ref<TurnBasedMatch> mMatch;

	DESCRIBE(TurnBasedStateLogic, BASE(StateBase), mMatch)
};
