#pragma once

#include "platform/scene/Component.h"

class AnimationController;

/// Moves a training dummy, the livelier the harder it is.
class TrainingDummyAnimation : public Component
{
public:
	void	Initialize(float inDelay, int inDifficulty);			// with a delay it moves and rests in turn, so many seconds each
	void	StartAnimation();
	void	StopAnimation();
	void	Freeze();
	void	Thaw();

protected:
	void	Disabled() override;

private:
	void	Play(int inMotion);
	Routine	MoveAndRest();

	Ref<AnimationController> dummyAnimator;
	float dummyDelay = 0.0f;										// seconds
	int obstacleDifficulty = 0;

	DESCRIBE(TrainingDummyAnimation)
};
