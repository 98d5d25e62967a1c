#pragma once

#include "framework/core/BaseBehaviour.h"

/// The match camera as a free kick knows it: it is told how far the shot has come, and the player waits while it flies over the
/// stage. `FieldCameraController` is it.
class MatchCamera : public BaseBehaviour
{
public:
	enum class State { Invalid, MatchIntro, ScenarioIntro, PreKickUnlocked, PreKickLocked, PostKick };

	Event<State> OnFieldCamStateChange;								// the state that was asked for

	virtual void SetState(State inState) = 0;
	State GetState() const											{ return mState; }

protected:
	State mState = State::Invalid;

	DESCRIBE(MatchCamera, BASE(BaseBehaviour))
};
