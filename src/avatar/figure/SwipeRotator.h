#pragma once

#include "framework/core/BaseBehaviour.h"

/// Lets the player turn a figure with a finger. It coasts on when he lets go.
class SwipeRotator : public BaseBehaviour
{
public:
	enum class SwipeState { None, Tracking, Throwing };

	void Init();													// begins to listen to the finger
	void DeInit();
	SwipeState pState() const										{ return _currentState; }

	float friction = 0.85f;											// part of the speed that is left after each frame
	Vec2 dragMultiplier{0.45f, 0.45f};								// degrees for each pixel
	bool InitOnAwake = false;

protected:
	void Created() override;
	void Destroyed() override										{ Listen(false); }

private:
	void Listen(bool inListens);
	void HandleOnDrag(Vec2 inPixels);
	void HandleOnRelease();
	void Enter(SwipeState inState, Routine inRoutine);
	Routine Tracking();
	Routine Throwing();
	void Turn(float inPixels);

	SwipeState _currentState = SwipeState::None;
	RoutineHandle mRoutine;											// of the state
	Vec2 previousTouchPosition;
	Vec2 velocity;													// pixels for each frame; only y turns
	float velocityMultiplier = 0.5f;

	DESCRIBE(SwipeRotator, BASE(BaseBehaviour), friction, dragMultiplier, InitOnAwake, velocityMultiplier)
};
